namespace Gloamvale.Game.Contracts.Damage;

/// <summary>How much slower somebody is for the bullets that stick to him. Each takes the same share of his full speed.</summary>
public sealed class Slowing
{
    public float SpeedDebuffStep { get; set; }

    public int DebuffCount { get; private set; }

    public float SpeedMultiplier => Maths.Clamp01(1 - DebuffCount * SpeedDebuffStep);

    public void HandleBulletHit(BulletAttribute attributes)
    {
        if (attributes.HasAttribute(BulletAttribute.SlowDown))
            DebuffCount++;
    }

    public void HandleBulletStop(BulletAttribute attributes)
    {
        if (attributes.HasAttribute(BulletAttribute.SlowDown) && DebuffCount > 0)
            DebuffCount--;
    }

    public void Clear() => DebuffCount = 0;
}
