/*
 * Swings the barrel towards the player's chest in each update while he is near and within view,
 * and tries a shot once the wait is over and the aim is close enough. Shoot casts a ray to learn
 * whether he is the first thing hit, and Launch then pushes a pooled bullet along that same ray.
 * Hits on the turret arrive through the relays that OnWake hooks up to Stun and UnStun. OnWake
 * also loads the settings that the other methods read, so it has to come first.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Damage;

namespace Gloamvale.Game.World.Hazards;

/// <summary>Follows the player with its barrel, also through walls, and fires a freezing shot whenever the line is free.</summary>
public sealed class Turret(SceneObject barrel, SceneObject firePoint, SceneObject electricStunEffect) : Component, IStunnable, IUpdate
{
    public const string CryoBullet = "ScorpionBullet";

    private const float BulletSpeed = 20;
    private const float Range = 30;
    private static readonly LayerMask StopsShots = Layers.ToMask(Layers.Player, Layers.Default);

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    [Inject] private readonly ISceneController _scenes = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly ViewPool _viewPool = null!;

    /// <summary>
    /// Fed by Stun and UnStun. It scales how fast the barrel follows, not how often it fires.
    /// </summary>
    private readonly Slowing _slowing = new();
    private TurretSettings _settings;
    /// <summary>
    /// In Clock.Time. It is pushed on both by a shot and by the player being overcome.
    /// </summary>
    private double _nextFireTime;

    public IReadOnlyList<Drawable> MeshRenderers { get; init; } = [];

    /// <summary>Of eyes and muzzle, which are dark while it sleeps or is stunned.</summary>
    public Material? Lights { get; init; }

    public IReadOnlyList<BulletTriggerInvoker> CollisionInvokers { get; init; } = [];
    public string CryoBulletTemplate { get; init; } = CryoBullet;

    /// <summary>It fires only while the barrel points nearer to the player than so many degrees.</summary>
    public float AngleToShoot { get; init; } = 10;

    public bool IsWork { get; private set; } = true;
    public bool IsStunned { get; private set; }

    public void SetState(bool isWork)
    {
        IsWork = isWork;
        ShowLights();
    }

    public void Stun(StunType stunType)
    {
        // Slowing has no duration here: it lasts until UnStun, so it is handled apart from the
        // timed stuns and even while one of them runs.
        if (stunType == StunType.SlowDown)
            _slowing.HandleBulletHit(BulletAttribute.SlowDown);
        // Zero means no timed stun. A turret that is switched off still reacts to Freeze, Shocked
        // and Hit, but the remaining kinds need it to be working.
        var seconds = stunType switch
        {
            StunType.None or StunType.SlowDown or StunType.Catch => 0,
            StunType.Freeze => _settings.frozenTime,
            StunType.Shocked => _settings.shockedTime,
            _ => IsWork || stunType == StunType.Hit ? _settings.stunnedTime : 0,
        };
        // A stun during another one is dropped, so it neither prolongs the first nor starts a
        // second routine that would end out of step with it.
        if (IsStunned || seconds == 0)
            return;
        if (IsWork)
            MachineStuns.Announce(stunType, seconds, Object, _windows, _audio);
        if (!IsWork || stunType != StunType.Shocked)
            _audio.PlaySound3DAtPosition(MachineStuns.ShockSound, Object.Position);
        Routines.Start(BeStunned(seconds, stunType == StunType.Freeze));
    }

    public void UnStun(StunType stunType)
    {
        if (stunType == StunType.SlowDown)
            _slowing.HandleBulletStop(BulletAttribute.SlowDown);
    }

    public void Update()
    {
        // Switched off, it hangs its head, so that one sees from the door that it sleeps.
        if (!IsWork)
            TurnBarrel(Rotations.FromAngles(35, barrel.Angles.Y), 3);
        // Repeated in each update while he is overcome, so the delay counts from his release: with
        // a delay of 2, freed at time 10, he is not shot at before 12. Max keeps a later time that
        // was already set.
        if (_player.IsOvercome)
            _nextFireTime = Math.Max(_nextFireTime, Clock.Time + _settings.afterFreezeDelay);
        if (_player.IsOvercome || !CanSeePlayer())
            return;

        var chest = _player.Object.Position + Vector3.UnitY;
        // Slowed bullets of aim, not of fire: the multiplier touches the turning speed alone, yet
        // a lagging barrel may miss the angle needed to shoot.
        TurnBarrel(Rotations.Looking(chest - barrel.Position), _settings.rotationBarrelSpeed * _slowing.SpeedMultiplier);
        if (Clock.Time > _nextFireTime && Rotations.Between(barrel.Forward, chest - barrel.Position) < AngleToShoot)
            Shoot(chest);
    }

    protected override void OnWake()
    {
        // The debuff is a percentage in the settings and a fraction here, so 40 becomes 0.4.
        var tuning = _difficulty.GetCurrentDifficultySettings;
        (_settings, _slowing.SpeedDebuffStep) = (tuning.turretSettings, tuning.speedDebuff / 100f);
        electricStunEffect.IsActive = false;
        foreach (var relay in CollisionInvokers)
        {
            relay.CollisionEnterEvent += Stun;
            relay.CollisionExitEvent += UnStun;
        }
    }

    private bool CanSeePlayer()
    {
        // Walls are not tested here, which lets the barrel follow him behind them. The angle is
        // taken from the turret's own forward, not the barrel's, and to either side, so a
        // viewAngle of 60 spans 120 degrees.
        var way = _player.Object.Position - Object.Position;
        return IsWork && !IsStunned && !_settings.isIgnorePlayer && way.Length() < _settings.distanceToDetect
            && Rotations.Between(Object.Forward, way) < _settings.viewAngle;
    }

    /// <summary>
    /// Covers a share of the remaining turn, so it slows as it nears its goal: a Delta of 0.02 at
    /// speed 3 gives 6 percent. The clamp stops a long frame from going past the goal.
    /// </summary>
    private void TurnBarrel(Quaternion to, float speed) =>
        barrel.Rotation = Quaternion.Slerp(barrel.Rotation, to, Maths.Clamp01(Clock.Delta * speed));

    private void Shoot(Vector3 target)
    {
        // Set before the ray is cast, so a blocked line costs the full wait too. The value is a
        // pause between attempts: a greater fireRate means fewer shots.
        _nextFireTime = Clock.Time + _settings.fireRate;
        var ray = new Ray(firePoint.Position, Vector3.Normalize(target - firePoint.Position));
        if (Runtime.Physics.Raycast(ray, Range, StopsShots, out var hit) && hit.Collider.Object.IsPlayer())
            Launch(ray).Forget(Log);
    }

    private async Task Launch(Ray ray)
    {
        var bullet = await _viewPool.PopAsync<View>(CryoBulletTemplate, ray.Origin, Rotations.Looking(ray.Direction));
        var body = bullet!.Object.Require<Body>();
        // Multiplying by the mass makes the change of speed the same for any bullet: a mass of 0.5
        // gets an impulse of 10 and still gains 20.
        body.AddImpulse(ray.Direction * BulletSpeed * body.Mass);
        _audio.PlaySound3DAtPosition("event:/General/TurretShot", ray.Origin);
        _analytics.GetEvent<ICaughtEnemyDesignAe>().Publish(SubEventId.MainGame, _scenes.ActiveLevelName ?? "", _settings.id ?? "");
    }

    private IEnumerator<Wait> BeStunned(float seconds, bool isFrozen)
    {
        (IsStunned, electricStunEffect.IsActive) = (true, !isFrozen);
        ShowLights();
        var ice = isFrozen ? new Ice(MeshRenderers) : null;
        ice?.Freeze();
        yield return Wait.Seconds(seconds);
        ice?.Thaw();
        IsStunned = electricStunEffect.IsActive = false;
        ShowLights();
    }

    /// <summary>
    /// Reads both flags, so switching it on during a stun leaves the lights dark until BeStunned
    /// ends.
    /// </summary>
    private void ShowLights() => Lights?.Color = IsWork && !IsStunned ? Color.White : SignalLamp.Off;
}
