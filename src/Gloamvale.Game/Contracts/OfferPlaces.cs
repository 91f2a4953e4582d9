/*
 * Numbers the places for an offer; an unset value reads as None.
 */
namespace Gloamvale.Game.Contracts;

public enum OfferPlaces
{
    None = 0,
    FirstStartMainMenu = 1,
    StartMainMenu = 2,
    AfterLoadLevel = 3,
    AfterReborn = 4,
    LoadingScreen = 5,
    Notification = 6,
}
