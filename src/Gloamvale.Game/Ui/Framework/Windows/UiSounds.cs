/*
 * Holds the event paths of interface sounds; ViewUi plays Button before a click's action runs.
 */
namespace Gloamvale.Game.Ui.Framework.Windows;

public static class UiSounds
{
    public const string Button = "event:/UI/Button";
    public const string Coins = "event:/UI/AddCoins";
    public const string Slider = "event:/UI/ButtonSlider";
    public const string Show = "event:/UI/InventoryUI/ShowInventory";
}
