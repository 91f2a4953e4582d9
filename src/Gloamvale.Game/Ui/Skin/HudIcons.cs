/*
 * Holds signs for the controls and things of the game, each made once and then shared. Sign and
 * Painted come from Icons, so the grid of 24 and the rules for colour are the same: a sign is
 * white until its image colours it, while the trophy brings its own colours.
 */
using static Gloamvale.Game.Ui.Skin.Icons;

namespace Gloamvale.Game.Ui.Skin;

public static class HudIcons
{
    public static readonly Artwork Hand = Sign(
        "M7.5 13V5.5M11 11V3.2M14.5 11V4.2M18 13V7M7.5 16 3.8 11.8", "M7 11.5H18.5V16Q18 21 13 21T7 16.5Z");

    public static readonly Artwork Press =
        Sign("M10.5 13V4M8 18 4.8 14.5M5.5 4.5 4 3.5M15.5 4.5 17 3.5", "M9.5 11H18Q19.5 11 19.5 13V16Q19 21 14 21T8 17.5Z");
    /// <summary>
    /// An arc that ends just where it starts draws nothing. Circles therefore stop 0.1 short, here
    /// at 15.6 after starting at 15.5, and Z closes them.
    /// </summary>
    public static readonly Artwork Key = Sign("M3 15.5A4.6 4.6 0 1 1 3 15.6ZM11 12 20 3.5M17 6.5 20.3 9.8M14 9.5 16.3 11.8");
    public static readonly Artwork Valve = Sign("M3.5 12A8.5 8.5 0 1 1 3.5 12.1ZM12 4V12L5.3 16.3M12 12 18.7 16.3");
    /// <summary>
    /// The arc stays open at the upper right, where the filled head of the arrow goes.
    /// </summary>
    public static readonly Artwork Reload = Sign("M19 15A7.6 7.6 0 1 1 17.5 6.8", "M20.5 3.5V10H14Z");
    public static readonly Artwork Aim = Sign("M5 12A7 7 0 1 1 5 12.1ZM12 2V8M12 16V22M2 12H8M16 12H22", width: 2.2f);
    public static readonly Artwork Basket = Sign("M2.5 10H21.5M7 10 10 3.5M17 10 14 3.5", "M4.8 12.5H19.2L17.5 20H6.5Z");
    public static readonly Artwork Binocular =
        Sign("M2.5 15A4 4 0 1 1 2.5 15.1ZM13.5 15A4 4 0 1 1 13.5 15.1ZM3.5 12 7 5H9.5V11H14.5V5H17L20.5 12", width: 2.2f);
    public static readonly Artwork Swing = Sign("M4 20 10 14M5 9Q7 4.5 12 3.5", "M9.5 13.5 17 4.5Q21 3 19.8 7.3L10.5 14.5Z");
    public static readonly Artwork Throw = Sign("M3 20Q5 10 12 7.5M8 20Q9.5 14.5 13.5 12.5", "M15 7A3 3 0 1 1 15 7.1Z");
    public static readonly Artwork Snow =
        Sign("M12 2.5V21.5M3.8 7.2 20.2 16.8M3.8 16.8 20.2 7.2M9 4 12 6.5 15 4M9 20 12 17.5 15 20", width: 2);
    public static readonly Artwork Jump = Sign("M5 11.5 12 4.5 19 11.5M12 5V16M6 21H18");
    public static readonly Artwork Crouch = Sign("M5 9 12 16 19 9M12 3.5V15.5M6 21H18");
    public static readonly Artwork Backpack =
        Sign("M9 5.5V3H15V5.5M5 21V10.5Q5 6 9.5 6H14.5Q19 6 19 10.5V21Z", "M8.8 14H15.2V17.5H8.8Z", 2.3f);

    public static readonly Artwork Up = Sign("M5 15.5 12.2 8 19 15.8", width: 3.8f);
    /// <summary>A golden apple on a plinth.</summary>
    public static readonly Artwork Trophy = Painted(
        ("M5 23 6.4 17.6H17.4L19 23Z", SkinColors.Violet),
        ("M12 6.4C8.4 4.2 4.8 6.7 5.2 11C5.7 15.2 8.8 18.4 12 17C15.4 18.4 18.5 14.9 18.8 10.7C19.1 6.6 15.6 4.4 12 6.4Z",
            SkinColors.Amber),
        ("M12.1 5.9C12 3.2 14.2 1.7 17.3 2.1C17 4.6 15 6 12.1 5.9Z", SkinColors.Moss.Lighter(0.2f)));

    /// <summary>
    /// A radius of 10 and half the width of 2.4 reach 11.2 from the middle, so the ring fits the
    /// grid, from 0.8 to 23.2.
    /// </summary>
    public static readonly Artwork Ring = Sign("M2 12A10 10 0 1 1 2 12.1Z", width: 2.4f);
}
