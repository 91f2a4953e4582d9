/*
 * Builds and updates the card of a second chance: a ring with a countdown, the words of the offer,
 * and buttons for giving up, an ad and apples. The constructor lays everything out once and hands
 * each button with its BtnType to the caller's bind, so what a press does is decided outside.
 * After that the owner feeds the card through ShowPrice and, on each frame of its countdown,
 * ShowTime.
 */
using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Reborn;

public interface IRebornView
{
    RebornCard Card { get; }
}

/// <summary>What both offers show. It keeps to the bottom of the screen, so that the catcher's face stays in view.</summary>
public sealed class RebornCard
{
    private const float Hurry = 0.3f;

    private static readonly Artwork Ring = Icons.Sign("M2.5 12A9.5 9.5 0 1 1 2.5 12.1Z", width: 3);

    private readonly Image _fill;
    private readonly Label _timer;
    private readonly Button _apples;
    /// <summary>
    /// No running countdown rounds up to minus one, so the first ShowTime writes the label.
    /// </summary>
    private int _shownSeconds = -1;

    public RebornCard(Element root, Action<Button, BtnType> bind, string terms = "REBORN")
    {
        // The prefix picks the title, the text and the give-up caption: "MORE_TIME" gives
        // MORE_TIME_TITLE. The ad button and its warning keep their REBORN terms whatever the
        // prefix.
        var dialog = root.AddDialog($"{terms}_TITLE", width: 1240);
        dialog.Tint.Color = SkinColors.Tint with { A = 0.2f };
        dialog.Panel.At(Anchor.Bottom, 0, -30).LaidOut(new Column(20)).Padded(new Insets(76, 76, 76, 40));
        dialog.CloseButton.Shown = false;

        var row = dialog.Body.Add("Offer").LaidOut(new Row(36));
        var clock = row.AddIcon(Ring, 130, SkinColors.Night);
        _fill = clock.AddImage("Fill", Ring).Filling().With(fill => fill.FillDirection = FillDirection.Clockwise);
        _timer = clock.AddStyled("Timer", null, SkinText.Strong, 52, SkinColors.Cream).At(Anchor.Center);
        var words = row.Add("Words").LaidOut(new Column(6)).Sized(860, null);
        words.AddText($"{terms}_TEXT");
        AdsWarning = words.AddNote("REBORN_AD_WARNING").With(note => note.Shown = false);

        bind(dialog.Buttons.AddButton("GiveUp", $"{terms}_GIVE_UP").Larger(), BtnType.Close);
        AdsButton = dialog.Buttons.AddButton("RebornForAds", "REBORN_FOR_AD", ButtonKind.Secondary, Icons.Video).Smaller();
        bind(AdsButton, BtnType.ForAds);
        bind(_apples = dialog.Buttons.AddButton("RebornForApples", null, ButtonKind.Secondary).Smaller(), BtnType.Apples);
        _apples.AddIcon(Icons.Apple, 40);
    }

    public Button AdsButton { get; }

    public Label AdsWarning { get; }

    public void ShowPrice(int price) => _apples.Caption!.Text = $"{price}";

    public void ShowTime(float left, float whole)
    {
        // With 4.2 of 10 seconds left the share is 0.42, so the ring is 0.58 full and amber; above
        // 0.7 it is moss, and from 0.3 down berry. A whole of zero gives a share of 0 instead of a
        // division by zero.
        var share = whole > 0 ? left / whole : 0;
        _fill.Fill = 1 - share;
        _fill.Color = share > 1 - Hurry ? SkinColors.Moss : share > Hurry ? SkinColors.Amber : SkinColors.Berry;
        // Rounding up shows 5 for 4.2 seconds, so 0 appears only once the time has run out. The
        // text is rewritten only when that number changes.
        if (_shownSeconds != (int)MathF.Ceiling(left))
            _timer.Text = (_shownSeconds = (int)MathF.Ceiling(left)).ToString(CultureInfo.InvariantCulture);
    }
}
