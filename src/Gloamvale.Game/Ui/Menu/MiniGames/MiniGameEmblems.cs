/*
 * Holds the vector pictures for the mini-game cards as shared, ready-made artworks. They are built
 * once, when the class is initialised, from pairs of an outline in SVG path notation and a colour.
 * The panel's view hands these same objects to the cards it builds.
 */
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Menu.MiniGames;

public static class MiniGameEmblems
{
    /// <summary>
    /// Static fields are set in the order they are written, so these two colours must stay above
    /// the artworks. Further down they would still hold default values when the artworks read them.
    /// </summary>
    private static readonly Color Wood = Color.Hex(0xA8683C);
    private static readonly Color Steel = Color.Hex(0x9FB0CC);

    public static readonly Artwork Tree = Icons.Painted(
        ("M8.5 15.5 3 13.5 2.5 15.8 8.5 18ZM15.5 15.5 20 12.5 21.4 14.4 15.5 18Z", Wood),
        ("M7.5 9H16.5L16.3 19.5 19 23H14L12 21.3 10 23H5L7.7 19.5Z", Wood),
        ("M6.5 11A3.6 3.6 0 0 1 6.2 4A6.6 6.6 0 0 1 17.6 3.8A3.7 3.7 0 0 1 17.5 11Q12 9 6.5 11Z", Moss),
        ("M8.3 12.2 11.6 13.8Q9 17.6 8.3 12.2ZM15.7 12.2 12.4 13.8Q15 17.6 15.7 12.2Z", Amber),
        ("M10 18.8Q12 17 14 18.8Z", Ink));

    public static readonly Artwork Cat = Icons.Painted(
        ("M3 10 3.5 2 10 6.5ZM21 10 20.5 2 14 6.5Z", Berry),
        ("M7 6H17Q22 6 22 12V15Q22 21 16 21H8Q2 21 2 15V12Q2 6 7 6Z", Steel),
        ("M4.5 10 11 11.8Q10 15.4 7 14.8T4.5 10ZM19.5 10 13 11.8Q14 15.4 17 14.8T19.5 10Z", Amber),
        ("M7.8 12V13.6ZM16.2 12V13.6ZM11 16H13L12 17.2ZM12 17.2 9.8 18.8ZM12 17.2 14.2 18.8Z", Ink));

    /// <summary>
    /// A round shape here is one large arc that ends 0.1 from its start, as from 7,8 to 7,8.1, and
    /// Z closes the gap. In SVG an arc that ends just where it starts is left out.
    /// </summary>
    public static readonly Artwork Bug = Icons.Painted(
        ("M6 12 2 9.5ZM5 15.5H1.2ZM6 19 2.5 22ZM18 12 22 9.5ZM19 15.5H22.8ZM18 19 21.5 22ZM10 4 8 1ZM14 4 16 1Z", Ink),
        ("M7 8A5 5 0 1 1 7 8.1Z", Blue),
        ("M12 9.5Q4.5 8 4.5 15T11 22.6ZM12 9.5Q19.5 8 19.5 15T13 22.6Z", Berry),
        ("M8.3 6.3A1.7 1.7 0 1 1 8.3 6.4ZM12.3 6.3A1.7 1.7 0 1 1 12.3 6.4Z", Cream),
        ("M7.5 14H8.3V14.8H7.5ZM15.7 14H16.5V14.8H15.7ZM8.3 18H9V18.7H8.3ZM15 18H15.7V18.7H15Z", Ink));

    public static readonly Artwork Slingshot = Icons.Painted(
        ("M10 23V15.5Q2.5 13 2.5 2.5H6Q6 12 12 12T18 2.5H21.5Q21.5 13 14 15.5V23Z", Wood),
        ("M2.3 4 12 6.5 21.7 4V6.4L12 9 2.3 6.4Z", Berry),
        ("M8.7 6.5A3.3 3.3 0 1 1 8.7 6.6Z", Steel),
        ("M9.5 17.5H14.5V21H9.5Z", Amber));

    public static readonly Artwork Lever = Icons.Painted(
        ("M8 17 15 6 17.2 7.4 10.4 18.4Z", Steel),
        ("M13.4 5.2A3.7 3.7 0 1 1 13.4 5.3Z", Berry),
        ("M4.5 19A5.5 5.5 0 0 1 15.5 19Z", Blue),
        ("M1.5 18.5H21V22.8H1.5Z", Steel),
        ("M7.5 1 2 8H5.3L3.8 13 10.3 5.6H6.9Z", Amber));
}
