/*
 * Keeps the names of animator parameters as constants in two sets, one for the body and one for
 * the hands, so that the code that declares a parameter and the code that sets it can share one
 * spelling.
 */
namespace Gloamvale.Game.Player.Hands;

public static class BodyParameter
{
    public const string Carry = "Carry";
    /// <summary>
    /// Begins with a small letter, unlike MoveSpeed of the hands, so the two constants cannot stand
    /// in for each other.
    /// </summary>
    public const string MoveSpeed = "moveSpeed";
    public const string XAxis = "xAxis";
    public const string YAxis = "yAxis";
    public const string Jump = "Jump";
    public const string Sit = "Sit";
    public const string Swim = "Swim";
    public const string TakeTablet = "TakeTablet";
    public const string HideTablet = "HideTablet";
}

public static class HandsParameter
{
    public const string Throw = "Throw";
    public const string Take = "Take";
    public const string ForceCarry = "ForceCarry";
    public const string TakeInventory = "TakeInventory";
    public const string Hide = "Hide";
    public const string DropWithoutAnimation = "DropWithoutAnimation";
    public const string CarryInteract = "CarryInteract";
    public const string MagnetInteract = "MagnetInteract";
    public const string DefaultInteract = "DefaultInteract";
    /// <summary>
    /// The same text as the body's Carry, but a separate constant: renaming one leaves the other as
    /// it was.
    /// </summary>
    public const string Carry = "Carry";
    public const string Use = "Use";
    public const string UseIndex = "UseIndex";
    public const string WindUp = "WindUp";
    public const string BigItem = "BigItem";
    public const string MiddleItem = "MiddleItem";
    public const string SmallItem = "SmallItem";
    public const string PistolItem = "PistolItem";
    public const string MoveSpeed = "MoveSpeed";
}
