/*
 * Fills a bar over three seconds and offers a skip button, while NoAdvertising polls IsWatched and
 * IsSkipped to learn how the wait ended.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Services.Ads;

/// <summary>A short wait in place of a rewarded video. Who skips it gets no reward.</summary>
public sealed class RewardedAdPanel : Component, IUpdate
{
    private const float Seconds = 3;

    private ProgressBar _bar = null!;

    public bool IsWatched => _bar.Value >= 1;

    public bool IsSkipped { get; private set; }

    /// <summary>
    /// A frame of 0.03 seconds adds 0.01. The time is unscaled because the game is paused while the
    /// panel is up.
    /// </summary>
    public void Update() => _bar.Value += Clock.UnscaledDelta / Seconds;

    protected override void OnAttach()
    {
        var canvas = Object.Add(new Canvas { Order = short.MaxValue, NeedsPointer = true });
        // Covers the whole canvas and catches the pointer, so clicks do not reach what lies below.
        var cover = canvas.AddImage("Cover", SkinArt.Dusk).Filling().With(image => image.CatchesPointer = true);
        var column = cover.AddColumn(spacing: 48).At(Anchor.Center);
        column.AddIcon(Icons.Gift, 200);
        column.AddTitle().Term = "AD_PANEL_WAIT";
        _bar = column.AddProgressBar().Sized(720, 40).With(bar => bar.Value = 0);

        var skip = column.AddButton("Skip", "AD_PANEL_SKIP", ButtonKind.Secondary);
        skip.Keys = [Key.Escape, Key.PadEast, Key.PadStart];
        skip.Clicked += () => IsSkipped = true;
    }
}
