/*
 * Reads bullet and target flags. A bullet with several stun flags gives one stun, by the order of
 * the tests: Freeze | Exploded (129) gives Freeze, and SlowDown alone gives None.
 */
namespace Gloamvale.Game.Contracts.Damage;

public static class BulletHelper
{
    /// <summary>How the bullet stuns whom it hits.</summary>
    public static StunType StunOf(this BulletAttribute attributes) =>
        attributes.HasAttribute(BulletAttribute.Freeze) ? StunType.Freeze
        : attributes.HasAttribute(BulletAttribute.Shock) ? StunType.Shocked
        : attributes.HasAttribute(BulletAttribute.Exploded) ? StunType.Exploded
        : StunType.None;

    /// <summary>True when every given flag is set.</summary>
    public static bool HasAttribute(this BulletAttribute attributes, BulletAttribute flags) => (attributes & flags) == flags;

    /// <summary>
    /// Asking for None gives true for any value.
    /// </summary>
    public static bool HasAttribute(this DamageableAttribute attributes, DamageableAttribute flags) => (attributes & flags) == flags;
}
