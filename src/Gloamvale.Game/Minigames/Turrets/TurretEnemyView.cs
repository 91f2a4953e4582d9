/*
 * Takes one enemy from its entrance to its return to the pool. A behaviour tree built in OnAttach
 * waits, appears and fights while Health is above 0, then dies. Attacks are timed by the puppet's
 * cues: WindUp puts a projectile in the hand and starts the throw, and the cue passes it to the
 * callback from Init. Stun lowers Health, and the cue at the end of the death clip pushes the
 * view. Init has to follow each pop, since it brings the wave, the turret and the callback.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>It appears, attacks the turret at its own pace, and goes back to the pool when its death has been played.</summary>
public abstract class TurretEnemyView(Puppet puppet) : View, IWaveEnemy, IBulletDamageable, IStunnable
{
    private const float HiddenSeconds = 0.6f;
    private const float AppearSeconds = 1.3f;

    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private Action<ProjectileView?>? _attack;
    private ProjectileView? _projectile;

    public int Health { get; private set; }

    /// <summary>
    /// The cast comes before the division, so 1 of 4 gives 0.25. It is exactly 0 at no health,
    /// which ShooterPanel takes as the sign of a dying enemy.
    /// </summary>
    public float HealthShare => (float)Health / Wave.Health;

    public abstract DamageableAttribute DamageableAttribute { get; }

    protected Puppet Puppet => puppet;

    protected Wave Wave { get; private set; }

    protected GunView Turret { get; private set; } = null!;

    /// <param name="attack">Gets what has left its hand, or null for a blow.</param>
    public void Init(Wave wave, GunView turret, Action<ProjectileView?> attack)
    {
        Wave = wave;
        Health = wave.Health;
        Turret = turret;
        _attack = attack;
        FaceTurret();
        OnAppearing();
    }

    public abstract void HandleBulletHit(BulletAttribute attributes);

    public void Stun(StunType stunType)
    {
        // Keeps Health from going below 0 and the death clip from being interrupted by a flinch.
        if (Health < 1)
            return;

        Health--;
        puppet.Flinch();
        OnHurt();
    }

    public override void OnPop()
    {
        // Holds the place until Init sets the real value; at 0 the tree would take its dying
        // branch.
        Health = 1;
        puppet.Reset();
        puppet.SetShown(false);
        base.OnPop();
    }

    public override void OnPush()
    {
        DropProjectile();
        _attack = null;
        base.OnPush();
    }

    protected override void OnAttach()
    {
        puppet.Cue += OnCue;
        Object.Layer = Layers.Enemy;
        Object.Add(new Body { IsKinematic = true, HasGravity = false });
        // The selector tries the living branch first and comes to Die when Health is used up. The
        // first attack comes no sooner than 1.9 s (0.6 hidden, 1.3 appearing) plus one pause: with
        // a pause of 2, after 3.9 s.
        Object.Add(new GraphOwner(new BehaviourTree(GetType().Name, _ => new SelectorTask(
            new WhileTask(new(() => Health > 0), new SequenceTask(
                new WaitTask(HiddenSeconds), new DoTask(Appear), new WaitTask(AppearSeconds), Fight())),
            new DoTask(Die)))));
    }

    /// <summary>Never ends.</summary>
    protected virtual BehaviourTask Fight() => new RepeatTask(new SequenceTask(
        new WaitTask(new(() => Runtime.Random.Between(Wave.AttackPause.Least, Wave.AttackPause.Most))), new DoTask(AttackPlayer)));

    protected abstract void AttackPlayer();

    protected abstract void OnAppearing();

    protected abstract void OnHurt();

    protected abstract void OnDying();

    protected abstract void OnDead();

    protected virtual void OnCue(string cue)
    {
        if (cue == Puppet.DieEndCue)
        {
            // Runs before Push, while the enemy still stands where it died. Push then lets
            // WaveLoop free its spawn point and count it.
            OnDead();
            Push();
        }
        else if (cue == Puppet.AttackCue && Health > 0)
        {
            _attack?.Invoke(null);
        }
        else if (cue == Puppet.ThrowCue && _projectile is { } thrown)
        {
            // Let go of before it flies, so that the enemy's own death or return to the pool can't
            // take it out of the air.
            _projectile = null;
            // The world pose is kept, so the flight starts at the hand but no longer moves with
            // it.
            thrown.Object.SetParent(Object.Parent, keepWorldPose: true);
            _attack?.Invoke(thrown);
        }
    }

    protected void WindUp(string projectile, string sound)
    {
        if (_projectile is null)
            TakeInHand(projectile, sound).Forget(Log);
    }

    protected void FaceTurret() => Object.Rotation = Rotations.Looking((Turret.Object.Position - Object.Position).Flat());

    protected void Sound(string sound) => _audio.PlaySound3DAtPosition(sound, Object.Position + Vector3.UnitY);

    protected void Show(string effect, float height = 0) =>
        _viewPool.PopAsync<View>(effect, Object.Position + Vector3.UnitY * height, Quaternion.Identity).Forget(Log);

    protected void Present(string sound, string effect, float height)
    {
        Sound(sound);
        Show(effect, height);
    }

    private async Task TakeInHand(string template, string sound)
    {
        var projectile = await _viewPool.PopFor<ProjectileView>(template, puppet.Hand.Position, puppet.Hand.Rotation, Token);
        // Two wind-ups can overlap during the await; the projectile that came first goes back, and
        // only one is ever held.
        DropProjectile();
        _projectile = projectile;
        // The enemy may have been beaten during the await, and its token needn't be cancelled
        // while the death plays.
        if (Health < 1)
        {
            DropProjectile();
            return;
        }

        projectile.Object.SetParent(puppet.Hand, keepWorldPose: true);
        projectile.Object.LocalPosition = Vector3.Zero;
        // Starts only with the projectile in hand, so the throw cue finds something to release.
        puppet.Play(Puppet.Throw);
        Sound(sound);
    }

    private void DropProjectile()
    {
        (var held, _projectile) = (_projectile, null);
        held?.Push();
    }

    private void Appear()
    {
        puppet.SetShown(true);
        puppet.Play(Puppet.Appear);
    }

    private void Die()
    {
        DropProjectile();
        // Death can come in the first 0.6 s, before Appear has shown the figure.
        puppet.SetShown(true);
        puppet.Play(Puppet.Die);
        OnDying();
    }
}
