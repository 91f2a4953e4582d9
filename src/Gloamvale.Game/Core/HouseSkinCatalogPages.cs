/*
 * Tells the pages of a catalogue apart; zero, the default, is no page.
 */
namespace Gloamvale.Game.Core;

public enum HouseSkinCatalogPages
{
    None = 0,
    Skins = 1,
    Modes = 2,
    Offers = 3,
}
