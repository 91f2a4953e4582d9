namespace Gloamvale.Game.Contracts.Damage;

public static class BulletHelper
{
    /// <summary>True when every given flag is set.</summary>
    public static bool HasAttribute(this BulletAttribute attributes, BulletAttribute flags) => (attributes & flags) == flags;

    public static bool HasAttribute(this DamageableAttribute attributes, DamageableAttribute flags) => (attributes & flags) == flags;
}
