/*
 * Builds a banner from a commercial's last picture, its shop name and its slogan, and runs the
 * given action on a click. The canvas hangs under the runtime's Survivors and is kept nowhere
 * here, so taking it down is up to the caller.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ads.Local;

/// <summary>A commercial's last scene as a strip at the edge of the screen.</summary>
public static class AdBanner
{
    public static Canvas Show(Runtime runtime, Commercial commercial, AdPosition position, Action clicked)
    {
        var place = position switch
        {
            AdPosition.Top => Anchor.Top,
            AdPosition.TopLeft => Anchor.TopLeft,
            AdPosition.TopRight => Anchor.TopRight,
            AdPosition.BottomLeft => Anchor.BottomLeft,
            AdPosition.BottomRight => Anchor.BottomRight,
            _ => Anchor.Bottom,
        };
        // Two below the order of CommercialScreen, which leaves the banner beneath a full-screen
        // commercial.
        var canvas = runtime.Survivors.AddChild(nameof(AdBanner)).Add(new Canvas { Order = short.MaxValue - 2 });
        var strip = canvas.AddCardButton("Banner").At(place).LaidOut(new Row(20)).Padded(new Insets(28, 8));
        strip.Focusable = false;
        strip.Clicked += clicked;
        strip.AddIcon(commercial.PictureOf(commercial.Pictures.Length - 1, runtime.Content), 84);
        strip.AddHeading(commercial.Lines[^1]).Wraps = false;
        strip.AddNote(commercial.Slogan).Wraps = false;
        return canvas;
    }
}
