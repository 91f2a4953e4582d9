/*
 * Draws the screen of the bug round: the shooter's panel, a clock, a recording plate and a banner
 * for the result. The view only builds these elements, and the presenter copies the time and the
 * outcome of the round into them when it paints. The clock is written at every paint, the banner
 * and the plate only when the outcome has changed.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Bugs;

[WindowTemplate(WindowType.HudMinigameBugs, WindowAttribute.IgnoreSort)]
public sealed class HudMinigameBugsView : ShooterHudView<HudMinigameBugs>
{
    public ClockPlate Timer { get; private set; } = null!;

    /// <summary>The recording lamp of a security camera.</summary>
    public Element RecGroup { get; private set; } = null!;

    public ResultBanner Result { get; private set; } = null!;

    protected override void Build(Element root)
    {
        Panel = ShooterPanel.AddTo(root, "BUGS_GOAL", "BUGS_SCORE");
        Timer = root.AddClock();
        Timer.HasHours = true;
        RecGroup = root.AddHudPlate("Rec").At(Anchor.TopLeft, HudLayout.Margin, 140).LaidOut(new Row(8));
        RecGroup.AddIcon(Icons.Sign("", "M4 12A8 8 0 1 1 4 12.1Z"), 36, SkinColors.Berry);
        RecGroup.AddHudText("BUGS_RECORDING").With(label => (label.Wraps, label.FontSize) = (false, 30));
        Result = root.AddResultBanner();
    }
}

public sealed class HudMinigameBugs(
    HudMinigameBugsView view, IWindowHandler windows, MinigameBugsFacade facade, MinigameBugsDataHolder data, MinigameBugsTimeHandler time)
    : ShooterHud<HudMinigameBugsView>(view, view.Panel, windows)
{
    /// <summary>
    /// Null equals no outcome, so the first paint sets the banner and the plate even while the
    /// reason is still None.
    /// </summary>
    private EndGameReason? _shownOutcome;

    protected override void Paint()
    {
        // The cast drops the fraction: 12.9 seconds show as 12, and a last step to -0.01 shows as
        // 0.
        ConcreteView.Timer.ShowTime((long)time.TimeLeft);
        if (_shownOutcome == data.State.Reason)
            return;

        _shownOutcome = data.State.Reason;
        ConcreteView.Result.Show(data.State.Reason, "MINIGAME_WIN", "MINIGAME_LEVER_LOSE");
        // Read after Show, which settles whether the banner is visible for this reason.
        ConcreteView.RecGroup.Shown = !ConcreteView.Result.Shown;
    }

    protected override void CloseGame() => facade.CloseGame();
}
