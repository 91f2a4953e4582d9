using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Hud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames;

/// <summary>What the windows of all mini-games show in the same places.</summary>
public static class MinigameWidgets
{
    /// <summary>The line at the bottom that tells the goal and, after it, each key with what it does.</summary>
    public static Element AddBrief(this Element root, string goalTerm, params (string Term, Key[] Keys)[] controls)
    {
        var line = root.AddHudPlate("Brief").At(Anchor.Bottom, 0, -HudLayout.Margin).LaidOut(new Row(36));
        line.AddHudText(goalTerm).With(goal => (goal.Wraps, goal.FontSize, goal.Color) = (false, 34, SkinColors.Amber));
        foreach (var (term, keys) in controls)
        {
            var control = line.AddRow(12);
            control.AddKeyCap(keys);
            control.AddHudText(term).With(label => (label.Wraps, label.FontSize) = (false, 30));
        }
        return line;
    }

    public static Button AddKeyButton(this Element parent, string name, string term, params Key[] keys) =>
        parent.AddHudButton(name, keys).With(button => button.AddHudText(term).With(label => (label.Wraps, label.FontSize) = (false, 30)));

    /// <summary>In the top right corner. It takes the back key.</summary>
    public static Button AddLeaveButton(this Element root) =>
        root.AddKeyButton("Leave", "MINIGAME_LEAVE", [.. AndroidBackButtonHandler.BackKeys])
            .At(Anchor.TopRight, -HudLayout.Margin, HudLayout.Margin);

    /// <summary>Below the way out.</summary>
    public static Button AddPauseButton(this Element root) =>
        root.AddKeyButton("Pause", "MINIGAME_PAUSE", Key.P, Key.PadBack).At(Anchor.TopRight, -HudLayout.Margin, HudLayout.Margin + 96);

    /// <summary>At the top, in the middle.</summary>
    public static ClockPlate AddClock(this Element root) => root.Add<ClockPlate>("Clock").At(Anchor.Top, 0, HudLayout.Margin);

    public static ResultBanner AddResultBanner(this Element root) => root.Add<ResultBanner>("Result").At(Anchor.Center, 0, -140).Hidden();
}

/// <summary>Minutes and seconds, or a short text. It makes a new text only when the second changes.</summary>
public sealed class ClockPlate : Image
{
    private Image _icon = null!;
    private Label _label = null!;
    private long? _shown;

    public static string Format(long seconds) => $"{seconds / 60 % 60:00}:{seconds % 60:00}";

    public void ShowTime(long seconds, long lowBelow = 10)
    {
        if (_shown == seconds)
            return;

        (_shown, _icon.Shown, _label.Text) = (seconds, true, Format(Math.Max(seconds, 0)));
        _label.Color = seconds < lowBelow ? SkinColors.Berry.Lighter(0.2f) : SkinColors.Cream;
    }

    public void ShowText(string text) => (_shown, _icon.Shown, _label.Text, _label.Color) = (null, false, text, SkinColors.Cream);

    protected override void OnAttach()
    {
        (Artwork, MinSize) = (SkinArt.HudPlate, new Vector2(270, 0));
        this.LaidOut(new Row(16)).Padded(new Insets(24, 8));
        _icon = this.AddIcon(Icons.Clock, 48, SkinColors.Lilac);
        _label = this.AddHudText().With(label => (label.Wraps, label.FontSize) = (false, 56));
    }
}

/// <summary>The ribbon that springs up when a round is decided.</summary>
public sealed class ResultBanner : Image
{
    private Label _title = null!;

    /// <summary>Any reason but a win or a loss hides it.</summary>
    public void Show(EndGameReason reason, string winTerm = "MINIGAME_WON", string loseTerm = "MINIGAME_LOST")
    {
        Shown = reason is EndGameReason.Win or EndGameReason.Lose;
        if (!Shown)
            return;

        (_title.Term, _title.Color) = reason == EndGameReason.Win ? (winTerm, SkinColors.Amber) : (loseTerm, SkinColors.Lilac);
        Object.LocalScale = new Vector3(0.4f);
        Object.ScaleTo(1, 0.3f).Eased(Ease.OutBack).Unscaled();
    }

    protected override void OnAttach()
    {
        (Artwork, MinSize) = (SkinArt.Ribbon, new Vector2(560, 0));
        this.Sized(null, 150).Turned(-2).LaidOut(new Row()).Padded(new Insets(70, 8));
        _title = this.AddStyled("Title", null, SkinText.Title, 84, SkinColors.Amber).With(title => title.Wraps = false);
    }
}
