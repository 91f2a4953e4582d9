/*
 * Names three audio events as constants, two under Level3 and one under General.
 */
namespace Gloamvale.Game.Story.Mars;

internal static class MarsSounds
{
    public const string CanNotTake = "event:/Level3/CanNotTake";
    public const string Freeze = "event:/General/MechanicFreezeEffect";
    public const string WaterNormal = "event:/Level3/WaterNormal";
}
