/*
 * The places on the screen that ShowBanner accepts for a banner.
 */
namespace Gloamvale.Game.Contracts.Ads;

public enum AdPosition
{
    Top = 0,
    Bottom = 1,
    TopLeft = 2,
    TopRight = 3,
    BottomLeft = 4,
    BottomRight = 5,
    Center = 6,
}
