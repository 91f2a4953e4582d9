/*
 * Gives the dendroid game's two enemies their behaviour on top of shared base classes, along with
 * the names of their sounds. The thrower is a turret enemy: it supplies the sound and effect for
 * each moment that its base reports. The runner roams and goes after the player, depending on the
 * safe zone, and answers a bullet with no more than a spoken line.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;

namespace Gloamvale.Game.Minigames.Dendroid;

public static class DendroidSounds
{
    public const string Spawn = "event:/MiniGames/Dendroids/DendroidSpawn";
    public const string Attack = "event:/MiniGames/Dendroids/DendroidAttack";
    public const string Hit = "event:/MiniGames/Dendroids/DendroidHit";
    public const string Death = "event:/MiniGames/Dendroids/DendroidDeath";
    public const string Explosion = "event:/MiniGames/Dendroids/DendroidExplosion";
    public const string Step = "event:/MiniGames/Dendroids/DendroidStep";
}

public sealed class MiniDendroidThrowerView(Puppet puppet) : TurretEnemyView(puppet)
{
    public override DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    /// <summary>
    /// Only a bullet with DendroidDamage, such as the crab gun's, stuns the thrower. Other bullets
    /// do nothing to it.
    /// </summary>
    public override void HandleBulletHit(BulletAttribute attributes)
    {
        if (attributes.HasAttribute(BulletAttribute.DendroidDamage))
            Stun(StunType.Hit);
    }

    protected override void AttackPlayer() => WindUp(DendroidTemplates.Projectile, DendroidSounds.Attack);

    protected override void OnAppearing() => Present(DendroidSounds.Spawn, DendroidTemplates.Soil, 0.2f);

    protected override void OnHurt() => Present(DendroidSounds.Hit, DendroidTemplates.Leaves, 2.6f);

    /// <summary>
    /// Dying and being dead show the same effect and differ in their sound.
    /// </summary>
    protected override void OnDying() => Present(DendroidSounds.Death, DendroidTemplates.Explosion, 2);

    protected override void OnDead() => Present(DendroidSounds.Explosion, DendroidTemplates.Explosion, 0.5f);
}

/// <summary>It always knows where the player is, and no weapon stops it. While the player is in his safe home, it paces about it.</summary>
public sealed class MiniDendroidRunnerView(Puppet puppet) : RoamingUnitView(puppet), IBulletDamageable, IStunnable
{
    /// <summary>
    /// The instance that MiniDendroidInstaller binds for the level.
    /// </summary>
    [Inject] private readonly MiniDendroidData _data = null!;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    protected override float WalkSpeed => 1.3f;

    protected override float RunSpeed => 2.6f;

    protected override string SoundStep => DendroidSounds.Step;

    protected override string SoundAttack => DendroidSounds.Attack;

    /// <summary>
    /// One of the two flags is enough, whatever else the bullet carries. A bullet with neither
    /// passes without a word.
    /// </summary>
    public void HandleBulletHit(BulletAttribute attributes)
    {
        if ((attributes & (BulletAttribute.Freeze | BulletAttribute.Shock)) != 0)
            Stun(StunType.Hit);
    }

    /// <summary>
    /// The stun type is ignored and no movement is stopped. The player only hears that this was the
    /// wrong means.
    /// </summary>
    public void Stun(StunType stunType) => Say("MINI_DENDROID_HIT_WRONG");

    /// <summary>
    /// The zone is read at each call, so the runner's aim changes as soon as the player crosses the
    /// border.
    /// </summary>
    protected override bool IsAfterPlayer() => !_data.SafeZone.IsPlayerInside;

    protected override void CatchPlayer() => OfferReborn(default);
}
