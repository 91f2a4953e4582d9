/*
 * Shows a card that points at the journal's button and goes away by itself. Opening blocks the
 * prompts and starts a timer; the view polls the mouse and raises its one event. Timer and click
 * both end in Close, and OnClose lifts the block.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;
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
        // Without this, a second Open would leave the first timer running: opened at 0 and again
        // at 4 seconds, the card would close at 6 instead of 10.
        _closing?.Stop();
        _closing = ConcreteView.Routines.Start(CloseLater());
    }

    /// <summary>
    /// Must name the same owner as the Block in Open, or the prompts stay held back.
    /// </summary>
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
    // Any click closes it. It has no button and no shade, so that the player can go on walking.
    void IUpdate.Update()
    {
        if (Runtime.Input.WasPressed(Key.MouseLeft))
            this.Event1();
    }

    protected override void Build(Element root)
    {
        var pointer = root.AddCard("Pointer").At(Anchor.TopRight, -HudLayout.Margin - 172, DetectiveHudView.Top - 8);
        pointer.LaidOut(new Row(18)).Padded(new Insets(30, 10));
        pointer.AddHudText("JOURNAL_TUTORIAL").With(label => label.Wraps = false);
        pointer.AddIcon(Icons.Right, 64, SkinColors.Amber);
    }
}
