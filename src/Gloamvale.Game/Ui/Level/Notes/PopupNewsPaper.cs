/*
 * Shows a written note on a sheet of paper and pauses the game while it is read. A click on the
 * background and the close button raise the same event, which closes the window. OnClose then
 * resumes the game and runs what the opener handed over.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Notes;

public interface IBtnClick : IEvent<IBtnClick>;

/// <summary>A note that the player reads. Its open data is a pair: a term, and what is to run when it has been closed.</summary>
public sealed class PopupNewsPaper(
    PopupNewsPaperView view, IWindowHandler windows, AnalyticProvider analytics, TimeManager time, Departure departure)
    : Controller<PopupNewsPaperView>(view, windows), IBtnClick
{
    private Action? _newspaperClosed;

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        (var term, _newspaperClosed) = openData as (string?, Action?)? ?? default;
        // Open data of another kind unpacks to two nulls, so it ends here as well, with nothing to
        // run afterwards.
        ConcreteView.Text.Term = string.IsNullOrEmpty(term) ? "NOTE_SMUDGED" : term;
        time.PauseGame(this);
    }

    public override void OnClose()
    {
        time.ResumeGame(this);
        (var closed, _newspaperClosed) = (_newspaperClosed, null);
        // The game already runs again and the field is empty by now, so the callback may open
        // another note, whose own callback isn't overwritten. Once a departure has begun, it is
        // dropped.
        if (!departure.HasBegun)
            closed?.Invoke();
    }

    public void OnEvent() => Close();
}

[WindowTemplate(WindowType.PopupNewspaper, WindowAttribute.Modal)]
public sealed class PopupNewsPaperView : ViewUi<PopupNewsPaper, IBtnClick>
{
    public Label Text { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var sheet = root.AddLeaf(940, out var background, out var close).With(leaf => leaf.MinSize = new Vector2(0, 520));
        Text = sheet.AddInk(size: 44)
            .With(label => (label.Style, label.MaxSize) = (SkinText.Handwritten, new Vector2(800)));
        OnClick(background, this.Event1);
        OnClick(close, this.Event1);
    }
}
