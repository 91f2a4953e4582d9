/*
 * Names the event paths of the hands' sounds in one place; the backpack's path lies under UI, the
 * others under Hands.
 */
namespace Gloamvale.Game.Player.Hands;

public static class HandSounds
{
    public const string Backpack = "event:/UI/InventoryUI/HangUpOfBackpack";
    public const string Take = "event:/Hands/Take";
    public const string Pocket = "event:/Hands/Pocket";
    public const string Refused = "event:/Hands/Refused";
    public const string WindUp = "event:/Hands/WindUp";
    public const string Throw = "event:/Hands/Throw";
    public const string Drop = "event:/Hands/Drop";
}
