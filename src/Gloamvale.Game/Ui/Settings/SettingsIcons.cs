/*
 * Holds the line icons shown beside the captions of the settings rows.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Settings;

internal static class SettingsIcons
{
    public static readonly Artwork Hand =
        Icons.Sign("M5.5 13V7M9.3 12V4M13.1 12V3.4M16.8 17.5 20.8 12", "M5.5 13H15.4L16.6 17.8Q14.6 21 10.6 21Q5.6 20.6 5.5 15Z");

    /// <summary>
    /// The arc ends 0.1 away from its start, because an SVG arc between equal points draws nothing.
    /// </summary>
    public static readonly Artwork Eye = Icons.Sign("M2.5 12Q12 1.5 21.5 12Q12 22.5 2.5 12ZM14.4 12A2.4 2.4 0 1 1 14.4 11.9Z", width: 2.3f);
    /// <summary>
    /// Strokes 0.1 long and 6.4 wide appear as four dots.
    /// </summary>
    public static readonly Artwork Buttons = Icons.Sign("M12 4.6V4.7M12 19.3V19.4M4.6 12H4.7M19.3 12H19.4", width: 6.4f);
    public static readonly Artwork Map = Icons.Sign("M3 6.4 9 4 15 6.4 21 4V17.6L15 20 9 17.6 3 20ZM9 4V17.6M15 6.4V20", width: 2.2f);
    public static readonly Artwork Crosshair = Icons.Sign("M5 12A7 7 0 1 1 5 12.1ZM12 2V7M12 17V22M2 12H7M17 12H22", width: 2.3f);
}
