/*
 * Gives the enemy cats of the robot cat game their behaviour, sounds and effects. The shared base
 * view answers the turns of a cat's life: appearing, being hit, dying and being dead. The ranged
 * cat attacks from its place with a projectile, while the melee cat first runs to the target in
 * the scene and then goes over to the common fight. TurretEnemyView holds that common fight, and
 * these classes fill in its hooks.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;

namespace Gloamvale.Game.Minigames.Robocat;

public static class RobocatSounds
{
    public const string HitLaser = "event:/MiniGames/Robocat/RoboCatHitLaser";
    public const string Reaction = "event:/MiniGames/Robocat/RoboCatReaction";
    public const string Shock = "event:/MiniGames/Robocat/RoboCatShock";
    public const string Hide = "event:/MiniGames/Robocat/RoboCatHide";
    public const string Shot = "event:/MiniGames/Robocat/RoboCatShot";
    public const string Damage = "event:/MiniGames/Robocat/RoboCatDamage";
    public const string Step = "event:/MiniGames/Robocat/RoboCatStep";

    /// <summary>Steps towards the turret, to be heard from far away and over its music.</summary>
    public const string Run = "event:/MiniGames/Robocat/RoboCatRun";

    public const string Meow = "event:/MiniGames/Robocat/RoboCatHandMeow";
}

/// <summary>Any bullet costs it a point.</summary>
public abstract class MinigameRobocatBaseView(Puppet puppet) : TurretEnemyView(puppet)
{
    public override DamageableAttribute DamageableAttribute => DamageableAttribute.TriggerDamage;

    /// <summary>
    /// The bullet's attributes are not read, so a stronger bullet stuns no differently from a weak
    /// one.
    /// </summary>
    public override void HandleBulletHit(BulletAttribute attributes) => Stun(StunType.Hit);

    protected override void OnAppearing() => Show(RobocatTemplates.Appear, 0.3f);

    protected override void OnHurt()
    {
        Present(RobocatSounds.HitLaser, RobocatTemplates.Sparks, 1.2f);
        Sound(RobocatSounds.Reaction);
    }

    /// <summary>
    /// Dying brings only the sound; the explosion waits for OnDead.
    /// </summary>
    protected override void OnDying() => Sound(RobocatSounds.Shock);

    protected override void OnDead() => Present(RobocatSounds.Hide, RobocatTemplates.Explosion, 0.5f);
}

public sealed class MinigameRobocatRangedView(Puppet puppet) : MinigameRobocatBaseView(puppet)
{
    protected override void AttackPlayer() => WindUp(RobocatTemplates.Projectile, RobocatSounds.Shot);
}

/// <summary>
/// Fight is a sequence: run, then the common fight. If MoveToTask fails, the selector falls through
/// to a wait of zero, which succeeds, so the sequence still reaches base.Fight.
/// </summary>
public sealed class MinigameRobocatMeleeView(Puppet puppet, NavAgent navAgent) : MinigameRobocatBaseView(puppet), IUpdate
{
    /// <summary>
    /// Fight reads this and the wave's run speed through lambdas, so the values are fetched when
    /// the move task asks for them and not when the tasks are built.
    /// </summary>
    [Inject] private readonly MinigameRobocatData _data = null!;

    /// <summary>
    /// Taken from the agent's actual velocity and not from the wave's run speed, so the legs stop
    /// when the cat does.
    /// </summary>
    public void Update() => Puppet.SetSpeed(navAgent.Velocity.Length());

    // A cat that finds no way fights from where it stands: a failure would be taken for its death.
    protected override BehaviourTask Fight() => new SequenceTask(
        new SelectorTask(
            new MoveToTask { Target = new(() => _data.MeleeAttackTarget), Speed = new(() => Wave.RunSpeed), KeepDistance = 1.2f },
            new WaitTask(0)),
        base.Fight());

    protected override void AttackPlayer()
    {
        // The run may have left the cat facing along its path, so it turns before it strikes.
        // Unlike the ranged cat, it launches nothing.
        FaceTurret();
        Puppet.Play(Puppet.Strike);
        Sound(RobocatSounds.Damage);
    }

    protected override void OnAppearing()
    {
        // Puts the agent where the cat has just been placed, before anything makes it move;
        // otherwise it could start out from another spot.
        navAgent.Warp(Object.Position);
        base.OnAppearing();
    }

    protected override void OnCue(string cue)
    {
        // A step sounds as running and an idle cue as a meow. Other cues make no sound here, but
        // each cue goes on to the base class.
        if (cue is Puppet.StepCue or Puppet.IdleCue)
            Sound(cue == Puppet.StepCue ? RobocatSounds.Run : RobocatSounds.Meow);
        base.OnCue(cue);
    }
}
