using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames;

/// <summary>What the windows of all mini-games show in the same places.</summary>
public static class MinigameWidgets
{
    /// <summary>The line at the bottom that tells the goal.</summary>
    public static Element AddBrief(this Element root, string goalTerm) =>
        root.Add<Brief>("Brief").At(Anchor.Bottom, 0, -HudLayout.Margin).With(line => line.AddHudText(goalTerm)
            .With(goal => (goal.Wraps, goal.FontSize, goal.Color) = (false, 34, SkinColors.Amber)));

    public static Button AddKeyButton(this Element parent, string name, string term, params Key[] keys) =>
        parent.AddHudButton(name, keys).With(button => button.AddHudText(term).With(label => (label.Wraps, label.FontSize) = (false, 30)));

    /// <summary>In the top right corner. The back key pauses, too, and doesn't leave the game.</summary>
    public static Button AddPauseButton(this Element root) =>
        root.AddKeyButton("Pause", "MINIGAME_PAUSE", [.. AndroidBackButtonHandler.BackKeys, Key.P])
            .At(Anchor.TopRight, -HudLayout.Margin, HudLayout.Margin);

    /// <summary>Below the pause.</summary>
    public static Button AddLeaveButton(this Element root) =>
        root.AddKeyButton("Leave", "MINIGAME_LEAVE", Key.L, Key.PadBack).At(Anchor.TopRight, -HudLayout.Margin, HudLayout.Margin + 96);

    /// <summary>Its key lies beside those that fight.</summary>
    public static void AskToLeave(this IWindowHandler windows, Action leave)
    {
        windows.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
            "MINIGAME_LEAVE_TITLE", "MINIGAME_LEAVE_TEXT", "MINIGAME_LEAVE",
            "MINIGAME_STAY", OnAnswer, closeButtonEnabled: true, destroys: true));

        void OnAnswer(bool leaves)
        {
            if (leaves)
                leave();
        }
    }

    /// <summary>At the top, in the middle.</summary>
    public static ClockPlate AddClock(this Element root) => root.Add<ClockPlate>("Clock").At(Anchor.Top, 0, HudLayout.Margin);

    public static ResultBanner AddResultBanner(this Element root) => root.Add<ResultBanner>("Result").At(Anchor.Center, 0, -140).Hidden();
}

/// <summary>It goes when it has been read, because the player's hands and feet are behind it.</summary>
public sealed class Brief : Image
{
    private const float Seconds = 9;

    protected override void OnEnable()
    {
        Runtime.Tweens.StopFor(this);
        Opacity = 1;
        this.FadeTo(0, 0.8f).Delayed(Seconds);
    }

    protected override void OnAttach()
    {
        Artwork = SkinArt.HudPlate;
        this.LaidOut(new Row()).Padded(new Insets(26, 14));
    }
}

/// <summary>A time, or a short text. It makes a new text only when the second changes.</summary>
public sealed class ClockPlate : Image
{
    private Image _icon = null!;
    private Label _label = null!;
    private long? _shown;

    /// <summary>Whether they stand before the minutes and seconds.</summary>
    public bool HasHours { get; set; }

    public static string Format(long seconds) => $"{seconds / 60 % 60:00}:{seconds % 60:00}";

    public void ShowTime(long seconds, long lowBelow = 10)
    {
        if (_shown == seconds)
            return;

        var left = Math.Max(seconds, 0);
        (_shown, _icon.Shown, _label.Text) = (seconds, true, HasHours ? $"{left / 3600:00}:{Format(left)}" : Format(left));
        _label.Color = seconds < lowBelow ? SkinColors.Berry.Lighter(0.2f) : SkinColors.Cream;
    }

    public void ShowText(string text)
    {
        _shown = null;
        _icon.Shown = false;
        _label.Text = text;
        _label.Color = SkinColors.Cream;
    }

    protected override void OnAttach()
    {
        (Artwork, MinSize) = (SkinArt.HudPlate, new Vector2(270, 0));
        this.LaidOut(new Row(16)).Padded(new Insets(24, 8));
        _icon = this.AddIcon(Icons.Clock, 48, SkinColors.Lilac);
        _label = this.AddHudText().With(label => (label.Wraps, label.FontSize) = (false, 56));
    }
}

/// <summary>The ribbon that springs up when a round is decided. It leaves time to see the last enemy fall, before any popup.</summary>
public sealed class ResultBanner : Image
{
    public const float Seconds = 2;

    private Label _title = null!;

    /// <summary>Any reason but a win or a loss hides it.</summary>
    public void Show(EndGameReason reason, string winTerm, string? loseTerm = null, float seconds = Seconds)
    {
        Runtime.Tweens.StopFor(Object);
        Shown = reason is EndGameReason.Win or EndGameReason.Lose;
        if (!Shown)
            return;

        (_title.Term, _title.Color) = reason == EndGameReason.Win ? (winTerm, SkinColors.Amber) : (loseTerm, SkinColors.Lilac);
        Object.LocalScale = new Vector3(0.4f);
        Object.ScaleTo(1, 0.3f).Eased(Ease.OutBack).Unscaled();
        Runtime.Tweens.Sequence(Object).Pause(seconds).Call(() => Shown = false);
    }

    protected override void OnAttach()
    {
        (Artwork, MinSize) = (SkinArt.Ribbon, new Vector2(560, 0));
        this.Sized(null, 150).Turned(-2).LaidOut(new Row()).Padded(new Insets(70, 8));
        _title = this.AddStyled("Title", null, SkinText.Title, 84, SkinColors.Amber).With(title => title.Wraps = false);
    }
}
