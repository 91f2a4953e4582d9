using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Queue;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Journal;

public interface IBackgroundClick : IEvent<IBackgroundClick>;

/// <summary>Points at the journal's button for a few seconds, while the player plays on.</summary>
public sealed class DetectiveTutorialWindow(DetectiveTutorialWindowView view, IWindowHandler windows, PromptMessageWindowValidator prompts)
    : Controller<DetectiveTutorialWindowView>(view, windows), IBackgroundClick
{
    private const float ShownSeconds = 6;

    private Routine? _closing;

    public override void Open(object? openData)
    {
        prompts.Block(this);
        _closing?.Stop();
        _closing = ConcreteView.Routines.Start(CloseLater());
    }

    public override void OnClose() => prompts.Unblock(this);

    public void OnEvent() => Close();

    private IEnumerator<Wait> CloseLater()
    {
        yield return Wait.Seconds(ShownSeconds);
        Close();
    }
}

[WindowTemplate(WindowType.DetectiveTutorialWindow)]
public sealed class DetectiveTutorialWindowView : ViewUi<DetectiveTutorialWindow, IBackgroundClick>, IUpdate
{
    // The background is no button, since that would cover the HUD and so take the player's keys away.
    void IUpdate.Update()
    {
        if (Runtime.Input.WasPressed(Key.MouseLeft))
            this.Event1();
    }

    protected override void Build(Element root)
    {
        root.AddImage("Background", color: SkinColors.Tint with { A = 0.45f }).Filling();
        var pointer = root.AddRow(18).At(Anchor.TopRight, -HudLayout.Margin - 190, DetectiveHudView.Top);
        pointer.AddHudText("JOURNAL_TUTORIAL").With(label => label.Wraps = false);
        pointer.AddIcon(Icons.Right, 64, SkinColors.Amber);
    }
}
