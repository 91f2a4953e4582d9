using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Framework.Menu;

/// <summary>The signs on the plank at the bottom right, from the screen's edge inwards.</summary>
public enum PlankPlace
{
    Calendar,
    Wheel,
    Television,
    Badge,
}

/// <summary>Where the main menu's parts stand. Any feature's bar hangs its own button into it.</summary>
public static class MenuLayout
{
    public const float Margin = 90;
    public const float ButtonWidth = 440;
    public const float Gap = 28;

    /// <summary>The rows of buttons below "Play".</summary>
    public const float ColumnHeight = 4 * (96 + Gap) - Gap;

    /// <summary>What stands at the right edge keeps so far above the bottom.</summary>
    public const float AbovePlank = PlankBottom + PlankSign.FullHeight + Gap;

    public static readonly WindowCanvasConfig SideBar = new() { OrderRange = -1 };

    private const float PlankBottom = 66;

    /// <summary>"Play" stands alone below the title, and moves left for the button beside it.</summary>
    public static Button AtPlay(this Button button) => button.InPlayRow(Margin + PvPMenuLayout.HalfDistance);

    /// <summary>The gap is wider than others, since "Play" is large and usually in focus.</summary>
    public static Button BesidePlay(this Button button) => button.InPlayRow(Margin + ButtonWidth + Gap + 14);

    /// <summary>A sign shows only while its bar is open, and brings its own piece of the plank.</summary>
    public static PlankSign AddPlankSign(this Element root, PlankPlace place, string name, string term, Artwork icon) =>
        root.Add<PlankSign>($"{place}")
            .At(Anchor.BottomRight, -48 - (int)place * PlankSign.PlaceWidth, -PlankBottom).Showing(name, term, icon);

    private static Button InPlayRow(this Button button, float x)
    {
        button.At(Anchor.BottomLeft, x, -Margin - ColumnHeight - Gap).Sized(ButtonWidth, 140).Caption!.FontSize = 64;
        return button;
    }
}

public static class PvPMenuLayout
{
    /// <summary>How far "Play" moves left for "Battle".</summary>
    public const float HalfDistance = 286;
}
