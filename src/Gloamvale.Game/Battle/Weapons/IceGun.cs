using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Battle.Weapons;

/// <summary>
/// What a player does with the thing in his hand. His own computer shows a shot at once; the host
/// decides whether it counts, and what it hits.
/// </summary>
public sealed class IceGun : NetComponent, IUpdate
{
    /// <summary>Of a throw with full power, in metres a second.</summary>
    public const float ThrowSpeed = 30;

    private const float OriginSlack = 2;
    private const float OriginLagSeconds = 0.5f;
    private const float MuzzleOffset = 0.6f;
    private const float MuzzleRoom = 0.15f;
    private const float MaxThrowPower = 1.2f;
    private const float MeleeChestHeight = 1;
    private const string EmptySound = "event:/InventoryItems/Empty";
    private const string OthersThrowSound = "event:/Battle/Throw";
    private const string SaberHitSound = "event:/InventoryItems/MeleeAttack/Lightsabre/LightsabreMeleeAttackHit";

    private readonly List<Hit> _sight = [];
    private readonly FireRateValidator _ownShots = new();
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPControls _controls = null!;
    [Inject] private readonly PvPObjects _objects = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private NetPlayerState _state = null!;
    private NetPlayerController _controller = null!;
    private double _ownWeaponReadyAt;

    /// <summary>The player swings or fires, to be shown.</summary>
    public event Action<PvPWeaponId>? Shown;

    /// <summary>The host has refused this player's shot: without a sign it would seem to have missed.</summary>
    public event Action<FireReject>? Rejected;

    private PvPMatch? Match => Network.Only<PvPMatch>();

    private PvPMatchConfig Config => Match?.Config ?? PvPMatchConfig.Defaults;

    private Vector3 HeadPosition => _controller.Head.Position;

    /// <summary>The delay with which the host hears what the player does.</summary>
    private float CallSeconds => NetPlayerTrail.CallSeconds(Network, Owner);

    public static float MaxOriginDistance(float moveSpeed) => moveSpeed * OriginLagSeconds + OriginSlack;

    /// <summary>Whether a client's aim can be right: near the player's head, and made of finite numbers.</summary>
    public static bool IsValidShot(Vector3 origin, Vector3 direction, Vector3 head, float maxDistance) =>
        direction.LengthSquared() is >= 1e-4f and < float.PositiveInfinity
        && Vector3.DistanceSquared(origin, head) <= maxDistance * maxDistance;

    public void Update()
    {
        if (!IsOwner)
            return;

        if (_controls.ConsumeItem() is { } item)
            Hold(item);

        var (fires, power) = (_controls.ConsumeFire(), _controls.ConsumeThrow());

        // A player who is out was just put elsewhere. The host might not know that place yet, and take the shot for cheating.
        if (PlayerStates.IsDisabled(_state.State))
            return;

        if (fires)
            Fire();
        if (power is { } strength)
            Throw(strength);
    }

    protected override void OnWake() =>
        (_state, _controller) = (Object.Require<NetPlayerState>(), Object.Require<NetPlayerController>());

    protected override void OnSpawned() =>
        _state.WeaponChanged += _ => _ownWeaponReadyAt = Clock.Time + Config.WeaponSwitchSeconds;

    private void Hold(PvPItemId item)
    {
        if (item == _state.Held)
            return;

        _log.Info($"rpc: send HoldServerRpc {_state.Held}->{item}");
        Call(HoldServerRpc, item);
    }

    private void Fire()
    {
        var aim = _controller.AimRay;
        if (_controller.Mount is { } catapult)
        {
            catapult.Fire(aim);
            return;
        }

        ShowOwnShot();
        _log.Info($"rpc: send FireServerRpc weapon={_state.Weapon} ammo={_state.Ammo} state={_state.State}");
        Call(FireServerRpc, aim.Origin, aim.Direction);
    }

    private void Throw(float power)
    {
        if (!PvPInventoryRules.IsThrowable(_state.Held))
            return;

        if (Match is not { CanShoot: false })
            _audio.PlaySound(HandSounds.Throw);
        var aim = _controller.AimRay;
        _log.Info(string.Create(CultureInfo.InvariantCulture, $"rpc: send ThrowServerRpc item={_state.Held} power={power:F2}"));
        Call(ThrowServerRpc, aim.Origin, aim.Direction, power);
    }

    /// <summary>Judged by the host's rules, so that what is shown nearly always agrees with what the host decides.</summary>
    private void ShowOwnShot()
    {
        if (!PvPInventoryRules.IsWeapon(_state.Held) || Match is { CanShoot: false } || Object.Require<GunLoading>().Share is not null)
            return;

        // A gun that loads in no time fires with the same press.
        var (config, weapon) = (Config, _state.Weapon);
        var stats = config.Weapon(weapon);
        var isLoading = stats.ReloadSeconds <= 0 && PvPInventoryRules.CanReload(_state.Inventory, weapon);
        var reject = _ownShots.TryFire(
            Clock.Time, stats.FireInterval, isLoading ? 1 : _state.Ammo, _state.State, _state.HasApple, config.CarrierCanShoot,
            _ownWeaponReadyAt);
        if (reject == FireReject.None)
            Show(weapon, place: null);
    }

    private void Show(PvPWeaponId weapon, Vector3? place)
    {
        if (PvPShot.Of(weapon) is not { } shot)
            return;

        if (place is { } there)
            _audio.PlaySound3DAtPosition(shot.Sound, there);
        else
            _audio.PlaySound(shot.Sound);
        Shown?.Invoke(weapon);
    }

    [HostCall]
    private void HoldServerRpc(PvPItemId item)
    {
        var reason = _state.TryHoldOnHost(item);
        _log.Info(reason == SwitchReject.None
            ? $"held: accepted owner={Owner} item={item}"
            : $"held: rejected owner={Owner} item={item} reason={reason}");
    }

    [HostCall]
    private void ThrowServerRpc(Vector3 origin, Vector3 direction, float power)
    {
        if (!IsHisAim("throw: rejected thrower", ref origin, direction))
            return;
        if (Match is { CanShoot: false } match)
        {
            _log.Info($"throw: rejected thrower={Owner} reason=match_{match.State}");
            return;
        }
        if (!_state.TryTakeThrownOnHost(out var item))
        {
            _log.Info($"throw: rejected thrower={Owner} held={_state.Held}");
            return;
        }

        var speed = Math.Clamp(power, 0, MaxThrowPower) * ThrowSpeed;
        Throw(item, origin, direction.Normalized(), speed);
        Call(ThrownClientRpc);
        _log.Info(string.Create(
            CultureInfo.InvariantCulture, $"throw: accepted thrower={Owner} item={item} power={power:F2} speed={speed:F1}"));
    }

    [HostCall]
    private void FireServerRpc(Vector3 origin, Vector3 direction)
    {
        var config = Config;
        if (!IsHisAim("fire: rejected shooter", ref origin, direction))
            return;
        if (Match is { CanShoot: false } match)
        {
            _log.Info($"fire: rejected shooter={Owner} reason=match_{match.State}");
            return;
        }
        if (_state.TryUseShotOnHost() is not FireReject.None and var reject)
        {
            _log.Info($"fire: rejected shooter={Owner} reason={reject}");
            if (reject == FireReject.NoAmmo)
                CallTo(Owner, FireRejectedClientRpc, reject);
            return;
        }

        direction = direction.Normalized();
        var weapon = _state.Weapon;
        var stats = config.Weapon(weapon);
        _log.Info($"fire: accepted shooter={Owner} weapon={weapon} ammo_left={_state.Ammo} origin={origin} dir={direction}");
        Call(ShotClientRpc, weapon);
        if (PvPWeapons.IsMelee(weapon))
            SwingOnHost(_controller.HeadNearOnHost(origin), direction, config);
        else if (weapon == PvPWeaponId.StickyGun)
            Throw(PvPItemId.StickyDart, origin, direction, stats.BulletSpeed);
        else
            Shoot(origin, direction, weapon, stats).Forget(Log);
    }

    [ClientCall]
    private void ShotClientRpc(PvPWeaponId weapon)
    {
        // The shooter has seen his own already.
        if (!IsOwner)
            Show(weapon, HeadPosition);
    }

    [ClientCall]
    private void SwingHitClientRpc(Vector3 at) => _audio.PlaySound3DAtPosition(SaberHitSound, at);

    [ClientCall]
    private void ThrownClientRpc()
    {
        if (!IsOwner)
            _audio.PlaySound3DAtPosition(OthersThrowSound, HeadPosition);
    }

    [ClientCall]
    private void FireRejectedClientRpc(FireReject reject)
    {
        _audio.PlaySound(EmptySound);
        Rejected?.Invoke(reject);
    }

    /// <summary>
    /// False is logged as cheating, except when the host has just moved the player: he may still have shot from where he was.
    /// </summary>
    private bool IsHisAim(string refusal, ref Vector3 origin, Vector3 direction)
    {
        var head = _controller.HeadNearOnHost(origin);
        if (IsValidShot(origin, direction, head, MaxOriginDistance(Config.MoveSpeed)) && _controller.CanAimFromOnHost(ref origin))
            return true;

        if (_controller.WasJustMovedOnHost)
            _log.Info($"{refusal}={Owner} reason=moved");
        else
            _log.Warn($"{refusal}={Owner} reason=bad_aim origin={origin} dir={direction} head={head}");
        return false;
    }

    private void Throw(PvPItemId item, Vector3 origin, Vector3 direction, float speed)
    {
        var (velocity, fall) = (direction * speed, Runtime.Physics.Gravity * CallSeconds);
        var hand = Ahead(MuzzleOf(origin, direction), (velocity + fall / 2) * CallSeconds, PvPItemPickup.Radius);
        var thrown = _objects.Make<PvPItemPickup>(PvPItemPickup.TemplateKey, hand, Rotations.Looking(direction));
        thrown.InitThrownOnHost(item, _state, velocity + fall);
        Network.Spawn(thrown.Object);
    }

    /// <summary>The rest of a burst leaves from where the shooter is by then, in the first direction.</summary>
    private async Task Shoot(Vector3 origin, Vector3 direction, PvPWeaponId weapon, WeaponStats stats)
    {
        var fromHead = origin - HeadPosition;
        var count = BurstRules.CountOf(stats);
        for (var i = 0; i < count; i++)
        {
            if (i > 0)
            {
                await Scheduler.Delay(stats.BurstInterval, Token);
                if (!IsSpawned || PlayerStates.IsDisabled(_state.State))
                    return;
            }

            // The shooter may have run up to a wall meanwhile, and must not shoot from behind it.
            var spread = BurstRules.SpreadOf(i, count, stats.SpreadDegrees);
            var way = Vector3.Transform(direction, Rotations.FromAngles(0, spread));
            var start = HeadPosition + fromHead;
            if (i > 0 && !HasLineOfSight(HeadPosition, start))
                start = HeadPosition;
            var muzzle = Ahead(MuzzleOf(start, way), way * stats.BulletSpeed * CallSeconds, IceBullet.Radius);
            var bullet = _objects.Make<IceBullet>(IceBullet.TemplateKey, muzzle, Rotations.Looking(way));
            bullet.InitOnHost(_state, weapon, way, stats);
            Network.Spawn(bullet.Object);
        }
    }

    private void SwingOnHost(Vector3 head, Vector3 direction, PvPMatchConfig config)
    {
        var hits = 0;
        foreach (var target in Network.All<NetPlayerState>())
        {
            var chest = target.Object.Require<NetPlayerTrail>().SeenBy(Owner) + Vector3.UnitY * MeleeChestHeight;
            if (target == _state || !TeamRules.IsEnemy(_state.Base, target.Base)
                || !MeleeRules.InReach(head, direction, chest, config.LightsaberRange, config.LightsaberAngle)
                || !HasLineOfSight(head, chest) || !target.TryHitOnHost(Owner, PvPWeaponId.Lightsaber))
                continue;

            hits++;
            Call(SwingHitClientRpc, chest);
        }

        _log.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"melee: swing owner={Owner} hits={hits} range={config.LightsaberRange} angle={config.LightsaberAngle}"));
    }

    /// <summary>In front of the shooter, but before a wall at which he stands.</summary>
    private Vector3 MuzzleOf(Vector3 origin, Vector3 direction) =>
        origin + direction * (FreeWay(origin, direction, MuzzleOffset + MuzzleRoom) - MuzzleRoom);

    /// <summary>
    /// A guest's shot begins as far ahead as it has flown before the host heard of it, or before the first thing in its way.
    /// </summary>
    private Vector3 Ahead(Vector3 muzzle, Vector3 way, float radius) =>
        new ShotPath(Runtime, radius, (Owner, _state.Base)).TryHit(muzzle, way, out var hit)
            ? muzzle + way.Normalized() * MathF.Max(0, hit.Distance - MuzzleRoom)
            : muzzle + way;

    private bool HasLineOfSight(Vector3 from, Vector3 to)
    {
        var distance = Vector3.Distance(from, to);
        return FreeWay(from, (to - from).Normalized(), distance) >= distance;
    }

    /// <summary>How much of the way nothing blocks. Players never do.</summary>
    private float FreeWay(Vector3 from, Vector3 direction, float length)
    {
        Runtime.Physics.RaycastAll(new Ray(from, direction), length, LayerMask.All, _sight);
        foreach (var hit in _sight)
        {
            if (hit.Collider.Object.GetInParents<NetPlayerState>() is null)
                length = MathF.Min(length, hit.Distance);
        }
        return length;
    }
}
