/*
 * Lets one player at a time ride a catapult, with rider, team, reach, shield and reload held in
 * replicated values. The rider's calls only ask; the host checks them and changes the values.
 * OnRiderChanged follows each change of rider and connects or releases the local player's
 * controller. Update turns the turret after the rider and moves the shield on every computer,
 * while the host also sends off riders who are out or off the seat. A shot is accepted at once,
 * but ReleaseOnHost makes the stone after a short wind-up. InitOnHost must come before the spawn.
 */
using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Weapons.Bullets;

namespace Gloamvale.Game.Battle.Catapults;

/// <summary>A catapult of the siege. Its rider turns it by looking around; the host decides who gets on, and throws the stones.</summary>
public sealed class CatapultNet(CatapultParts parts) : NetComponent, IUpdate
{
    public const string TemplateKey = "Battle/Catapult";

    /// <summary>Of the aim while somebody stands there whom it would hit.</summary>
    public static readonly Color OnEnemyColor = Color.Hex(0xEEBE00);

    /// <summary>
    /// Between the start of the shot's animation and the moment the host makes the stone.
    /// </summary>
    private const float WindUpSeconds = 0.257f;
    /// <summary>
    /// For so long after mounting the distance to the seat isn't checked, which gives the teleport
    /// time to bring the rider there.
    /// </summary>
    private const float SeatGraceSeconds = 2;
    private const float SeatRadius = 1.5f;
    private const float ShakeSeconds = 0.4f;
    private const int ArcPoints = 24;
    private const string Sounds = "event:/MiniGames/Catapult/";

    private readonly Replicated<bool> _shieldUp = new();
    private readonly Replicated<ulong> _rider = new(NetworkWorld.Nobody);
    private readonly Replicated<PvPBase> _team = new();
    private readonly Replicated<float> _maxRange = new(CatapultRules.DefaultReach);
    /// <summary>
    /// In the network's server time, not the local clock, so that host and clients work out the
    /// same reload.
    /// </summary>
    private readonly Replicated<double> _readyAt = new();
    /// <summary>
    /// One list for all raycasts; TryRaycast copies out what it needs before the next one uses it.
    /// </summary>
    private readonly List<Hit> _hits = [];
    private readonly Quaternion _slingRest = parts.Sling.LocalRotation;
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPObjects _objects = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly ViewPool _pool = null!;
    /// <summary>
    /// Kept until OnSpawned writes it into the replicated values on the host.
    /// </summary>
    private (PvPBase Team, float Reach) _pending;
    /// <summary>
    /// The catapult's own yaw at the spawn, around which the rider's turning is limited.
    /// </summary>
    private float _facing;
    /// <summary>
    /// From 0, down, to 1, up. Not replicated: each computer moves it towards _shieldUp by itself.
    /// </summary>
    private float _shieldLift;
    private double _seatCheckFrom;
    /// <summary>
    /// Starts at minus infinity so that the time since the last hit is infinite and the camera
    /// doesn't shake before the first one.
    /// </summary>
    private double _shakeFrom = double.NegativeInfinity;

    public ulong Rider => _rider.Value;

    public PvPBase Team => _team.Value;

    public bool IsFree => Rider == NetworkWorld.Nobody;

    public Vector3 Seat => Object.Position;

    /// <summary>
    /// Depends on the wanted position and on how far the shield has really moved.
    /// </summary>
    public bool IsShieldActive => CatapultRules.ShieldActive(_shieldUp.Value, _shieldLift);

    public float MaxRange => CatapultRules.ReachOrDefault(_maxRange.Value);

    public float ReloadLeft => CatapultRules.ReloadLeft(Network.ServerTime, _readyAt.Value);

    /// <summary>Where the rider's next stone comes down, and whether on an enemy. Known only on his own computer.</summary>
    public (Vector3 Point, bool IsOnEnemy) Target { get; private set; }

    /// <summary>
    /// Without a match in the network the defaults apply, so callers needn't check for null.
    /// </summary>
    private PvPMatchConfig Config => Network.Only<PvPMatch>()?.Config ?? PvPMatchConfig.Defaults;

    /// <summary>
    /// The client must be a real one: for Nobody this would return a catapult that is free.
    /// </summary>
    public static CatapultNet? RiddenBy(NetworkWorld network, ulong client)
    {
        foreach (var catapult in network.All<CatapultNet>())
        {
            if (catapult.Rider == client)
                return catapult;
        }
        return null;
    }

    /// <summary>The team's nearest catapult without a rider, within reach.</summary>
    public static CatapultNet? NearestFree(NetworkWorld network, Vector3 position, PvPBase team)
    {
        // The best distance starts at the mounting limit, so one comparison does both jobs. With a
        // limit of 3, a catapult at 4 is passed over, one at 2 is taken, and after that only one
        // at 2 or nearer can replace it.
        var (nearest, distance) = ((CatapultNet?)null, CatapultRules.MountDistance);
        foreach (var catapult in network.All<CatapultNet>())
        {
            if (catapult.IsFree && catapult.Team == team && Vector3.Distance(position, catapult.Seat) is var way && way <= distance)
                (nearest, distance) = (catapult, way);
        }
        return nearest;
    }

    /// <summary>Whether the player stands where he could get on, if the catapult weren't the enemy's.</summary>
    public static bool IsTheirsNear(NetworkWorld network, Vector3 position, PvPBase team)
    {
        // A rider makes no difference here, as an enemy's catapult can't be mounted either way.
        foreach (var catapult in network.All<CatapultNet>())
        {
            if (catapult.Team != team && Vector3.Distance(position, catapult.Seat) <= CatapultRules.MountDistance)
                return true;
        }
        return false;
    }

    /// <summary>Before it is spawned.</summary>
    public void InitOnHost(PvPBase team, float reach) => _pending = (team, CatapultRules.ReachOrDefault(reach));

    /// <summary>
    /// One request for both: the host takes it as leaving if the caller is the rider, and otherwise
    /// as mounting.
    /// </summary>
    public void RequestMountOrLeave() => Call(MountOrLeaveServerRpc);

    /// <summary>For the rider.</summary>
    public void RaiseShield(bool up)
    {
        _log.Info($"rpc: send catapult ShieldServerRpc up={up}");
        Call(ShieldServerRpc, up);
    }

    /// <summary>For the rider: throws a stone to where he aims, if the catapult is ready.</summary>
    public void Fire(Ray aim)
    {
        // These checks only spare a useless call and log the reason; the host makes its own in
        // FireServerRpc.
        if (IsShieldActive)
        {
            _log.Info(string.Create(CultureInfo.InvariantCulture, $"catapult: fire pressed with the shield up lift={_shieldLift:F2}"));
        }
        else if (ReloadLeft > 0)
        {
            _log.Info(string.Create(CultureInfo.InvariantCulture, $"catapult: fire pressed during reload left={ReloadLeft:F1}s"));
        }
        else
        {
            var target = AimPoint(aim, out _);
            _log.Info($"rpc: send catapult FireServerRpc target={target}");
            Call(FireServerRpc, target);
        }
    }

    public float ClampRiderYaw(float yaw) => CatapultRules.ClampYaw(_facing, yaw, Config.CatapultTurnAngle);

    public float ClampRiderPitch(float pitch) => CatapultRules.ClampRiderPitch(pitch, Config.CatapultTiltUp, Config.CatapultTiltDown);

    /// <summary>Where the rider sees from while he looks so far down. It tilts the sling as well.</summary>
    public void RiderCamera(float pitch, out Vector3 position, out Quaternion rotation)
    {
        // The sling is really turned here, so the call changes the scene too. The camera gets the
        // turret's rotation with the sling at rest, and the tilt separately, so that the tilt
        // isn't counted twice.
        var tilt = CatapultRules.TiltForPitch(pitch, Config.CatapultTiltUp, Config.CatapultTiltDown);
        parts.Sling.LocalRotation = _slingRest * Rotations.FromAngles(tilt, 0);
        CatapultRules.RiderCamera(parts.Sling.Position, parts.Turret.Rotation * _slingRest, tilt, out position, out rotation);

        // Two swings of different speed that fade out evenly. After 0.1 s a quarter of the time is
        // over, so their limits have gone from 3 and 2 down to 2.25 and 1.5; at 0.4 s they are
        // gone.
        var shaken = (float)(Clock.Time - _shakeFrom) / ShakeSeconds;
        if (shaken is >= 0 and < 1)
            rotation *= Rotations.FromAngles(3 * (1 - shaken) * MathF.Sin(shaken * 40), 2 * (1 - shaken) * MathF.Cos(shaken * 33));
    }

    /// <summary>From the rider's eye, which looks over the sling.</summary>
    public Ray RiderAimRay(float pitch)
    {
        RiderCamera(pitch, out var eye, out var rotation);
        return new Ray(eye, Vector3.Transform(Vector3.UnitZ, rotation));
    }

    /// <summary>Where a stone that is aimed along the ray comes down, which is never outside the catapult's range and angle.</summary>
    public Vector3 AimPoint(Ray ray, out bool isOnEnemy)
    {
        // If the ray meets nothing within 300, a point at full range along it is taken, and no
        // enemy.
        if (!TryRaycast(ray, 300, out var aimed, out isOnEnemy))
            aimed = ray.At(MaxRange);

        // The range is measured from the muzzle, but the angle below from the seat.
        var point = BallisticRules.ClampRange(parts.Muzzle.Position, aimed, CatapultRules.MinRange, MaxRange);
        var way = point - Seat;
        // Yaw as seen from above: 0 along +Z and 90 along +X, so a way of (1, 0, 1) gives 45.
        var bearing = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        // How far the point must be turned back. If a bearing of 50 is limited to 40, this is -10,
        // and the way from the seat is turned by that.
        var correction = Rotations.Signed(ClampRiderYaw(bearing) - bearing);
        if (MathF.Abs(correction) > 0.01f)
            point = Seat + Vector3.Transform(way, Rotations.FromAngles(0, correction));
        // Neither limit has moved the point, so what the ray hit still holds, and with it whether
        // that is an enemy.
        if (Vector3.DistanceSquared(point, aimed) < 1e-10f)
            return aimed;

        // The point was moved away from what the ray hit, so it isn't on that enemy any more and
        // may hang in the air. The ray starts 30 above it and is 80 long, so it finds ground down
        // to 50 below; failing that, the point itself is used.
        isOnEnemy = false;
        return TryRaycast(new Ray(point + Vector3.UnitY * 30, -Vector3.UnitY), 80, out var ground, out _) ? ground : point;
    }

    public bool IsShield(Collider collider) => collider == parts.ShieldCollider;

    /// <param name="at">Where it was hit.</param>
    /// <param name="by">For the log.</param>
    public void ShieldHitOnHost(Vector3 at, string by)
    {
        _log.Info($"catapult: {Object.Name} shield hit by={by} at={at} rider={Rider}");
        Call(ShieldHitClientRpc, at);
    }

    public void Update()
    {
        if (!IsSpawned)
            return;

        // Checked first: a rider who is sent off would otherwise be shown the aim once more, and it would stay.
        if (Network.IsHost && !IsFree)
            CheckRiderOnHost(Network.Of<NetPlayerState>(Rider));

        var rider = IsFree ? null : Network.Of<NetPlayerState>(Rider);
        // Every computer works this out from the rider's own angles, so the turret needs no
        // replicated rotation.
        if (rider is not null)
            parts.Turret.Rotation = Rotations.FromAngles(0, ClampRiderYaw(rider.Object.Angles.Y));
        // Only the rider's own computer needs the aim, and only there is Target set.
        if (rider is { IsOwner: true })
            ShowAim(rider.Object.Require<NetPlayerController>().AimRay);

        // The lift is moved first, because both the angle and the collider follow from it. The
        // collider is on as soon as the shield has left the bottom, and is written only when that
        // changes.
        _shieldLift = CatapultRules.ShieldLift(_shieldLift, _shieldUp.Value, Clock.Delta);
        parts.Shield.LocalAngles = new Vector3(CatapultRules.ShieldAngle(_shieldLift), 0, 0);
        if (parts.ShieldCollider.Enabled != _shieldLift > 0)
            parts.ShieldCollider.Enabled = _shieldLift > 0;
    }

    protected override void OnSpawned()
    {
        if (Network.IsHost)
            (_team.Value, _maxRange.Value) = _pending;
        _facing = Object.Angles.Y;
        // For one who joins late the shield starts at its end position instead of moving there.
        _shieldLift = _shieldUp.Value ? 1 : 0;
        _rider.Changed += OnRiderChanged;
        _shieldUp.Changed += (_, isUp) =>
            _audio.PlaySound3DAtPosition(Sounds + (isUp ? "CatapultShieldGoesUp" : "CatapultShieldGoesDown"), parts.Shield.Position);
        // Called by hand for a rider who was already there before the handler was registered.
        OnRiderChanged(NetworkWorld.Nobody, Rider);
    }

    /// <summary>
    /// Lets the local player off if he is the rider, or his controller would go on riding a
    /// catapult that is gone.
    /// </summary>
    protected override void OnDespawned() => OnRiderChanged(Rider, NetworkWorld.Nobody);

    [Template(TemplateKey, Label = NetworkWorld.TemplateLabel)]
    internal static void Build(SceneObject root) => root.Add(new CatapultNet(CatapultParts.Build(root)));

    [HostCall(FromAnybody = true)]
    private void MountOrLeaveServerRpc()
    {
        if (Network.Of<NetPlayerState>(Caller) is not { } player)
            return;

        // Comes before CanMount, which is told that the catapult is taken and isn't meant for the
        // rider himself.
        if (Caller == Rider)
        {
            _rider.Value = NetworkWorld.Nobody;
            _log.Info($"catapult: {Object.Name} left client={player.Owner} at={player.Object.Position}");
            return;
        }

        // RiddenBy tells the rules whether the caller already sits on another catapult.
        var reason = CatapultRules.CanMount(
            player.State, Vector3.Distance(player.Object.Position, Seat),
            IsFree, RiddenBy(Network, Caller) is not null, player.Base == Team);
        if (reason != MountReject.None)
        {
            _log.Info($"catapult: {Object.Name} mount rejected client={Caller} reason={reason} state={player.State}");
            return;
        }

        _rider.Value = Caller;
        // Mounted at 10, the rider is first measured against the seat at 12.
        _seatCheckFrom = Clock.Time + SeatGraceSeconds;
        player.Object.Require<NetPlayerController>().TeleportOnHost(parts.Turret);
        _log.Info($"catapult: {Object.Name} mounted client={Caller} team={player.Base} seat={Seat}");
    }

    [HostCall(FromAnybody = true)]
    private void ShieldServerRpc(bool up)
    {
        // Anybody can make this call, so the host compares the caller with the rider it knows.
        if (Caller != Rider)
        {
            _log.Info($"catapult: {Object.Name} shield rejected client={Caller} rider={Rider}");
            return;
        }

        _shieldUp.Value = up;
        _log.Info($"catapult: {Object.Name} shield {(up ? "up" : "down")} client={Caller}");
    }

    [HostCall(FromAnybody = true)]
    private void FireServerRpc(Vector3 target)
    {
        var player = Network.Of<NetPlayerState>(Caller);
        // A caller without a player is passed as Out. With no match in the network shooting counts
        // as allowed; only a match that says no forbids it.
        var reason = CatapultRules.CanFire(
            Caller == Rider, player?.State ?? PlayerNetState.Out, Network.Only<PvPMatch>() is not { CanShoot: false }, Network.ServerTime,
            _readyAt.Value, IsShieldActive);
        if (reason != CatapultFireReject.None)
        {
            _log.Info($"catapult: {Object.Name} fire rejected client={Caller} reason={reason}");
            return;
        }

        // Counts from the accepted shot and not from the stone's release, so the wind-up is part
        // of the reload.
        _readyAt.Value = Network.ServerTime + Config.CatapultReloadSeconds;
        Call(ShootClientRpc);
        // Rider and team are handed over now, so the stone stays theirs even if the rider gets off
        // during the wind-up.
        ReleaseOnHost(Caller, player!.Base, target).Forget(Log);
    }

    [ClientCall]
    private void ShootClientRpc()
    {
        // Given as a function, so that PlayShot can ask whether there is still a rider at the time
        // it needs to know.
        parts.PlayShot(() => !IsFree);
        _audio.PlaySound3DAtPosition($"{Sounds}CatapultFire", parts.Muzzle.Position);
    }

    [ClientCall]
    private void ShieldHitClientRpc(Vector3 at)
    {
        _pool.PopAsync<View>(BulletTemplates.ImpactOf(BulletTemplates.Blaster), at, Quaternion.Identity).Forget(Log);
        _audio.PlaySound3DAtPosition($"{Sounds}NeighborProjectileShield", at);
        // Only the rider's view shakes; RiderCamera reads this time.
        if (Rider == Network.LocalId)
            _shakeFrom = Clock.Time;
    }

    private async Task ReleaseOnHost(ulong rider, PvPBase team, Vector3 target)
    {
        // The catapult can be despawned during the wait, so this is checked before a stone is
        // made.
        await Scheduler.Delay(WindUpSeconds, Token);
        if (!IsSpawned)
            return;

        // Read after the wait, because the turret may have turned meanwhile. The target is then
        // held to the range from this muzzle position.
        var from = parts.Muzzle.Position;
        target = BallisticRules.ClampRange(from, target, CatapultRules.MinRange, MaxRange);
        var shot = _objects.Make<CatapultShot>(CatapultShot.TemplateKey, from);
        // The stone has to know its catapult, owner and path before it is spawned.
        shot.InitOnHost(this, rider, team, from, target, Config);
        Network.Spawn(shot.Object);
        _log.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"catapult: {Object.Name} fired client={rider} team={team} from={from} target={target}"));
    }

    private void OnRiderChanged(ulong previous, ulong current)
    {
        // Only the computer of the one who got on or off touches its controller: Ride gets this
        // catapult for the new rider and null for the old one.
        if (previous == Network.LocalId || current == Network.LocalId)
        {
            var controller = Network.Of<NetPlayerState>(Network.LocalId)?.Object.Require<NetPlayerController>();
            controller?.Ride(current == Network.LocalId ? this : null);
        }
        // Hidden at every change; for a rider on this computer ShowAim turns it on again in the
        // next Update.
        parts.Aim.Enabled = false;
        parts.SetLoaded(current != NetworkWorld.Nobody);
        parts.Sling.LocalRotation = _slingRest;
        // Each change of rider lowers the shield, so nobody takes over a raised one. OnDespawned
        // comes through here too, when nothing may be written any more.
        if (Network.IsHost && IsSpawned)
            _shieldUp.Value = false;
    }

    private void CheckRiderOnHost(NetPlayerState? rider)
    {
        // A missing player is ruled out first, since the other checks read him. Distance comes
        // last and only counts after the time of grace.
        if (rider is null)
            FreeOnHost("rider gone");
        else if (rider.State == PlayerNetState.Out)
            FreeOnHost("rider out");
        else if (Clock.Time >= _seatCheckFrom && Vector3.Distance(rider.Object.Position, Seat) > SeatRadius)
            FreeOnHost($"rider off the seat at={rider.Object.Position}");
    }

    private void FreeOnHost(string reason)
    {
        _log.Info($"catapult: {Object.Name} free rider={Rider} reason={reason}");
        // The change itself does the rest: OnRiderChanged releases the controller, empties the
        // sling and lowers the shield.
        _rider.Value = NetworkWorld.Nobody;
    }

    private void ShowAim(Ray aim)
    {
        var (muzzle, target) = (parts.Muzzle.Position, AimPoint(aim, out var isOnEnemy));
        (Target, parts.Aim.Enabled) = ((target, isOnEnemy), true);
        parts.Aim.EndColor = isOnEnemy ? OnEnemyColor : Color.Hex(0xFFF3DC, 0.7f);
        parts.Aim.Points.Clear();
        // Divided by 23 for 24 points, so that the shares run from 0 to exactly 1 and the line
        // covers the whole flight.
        for (var point = 0; point < ArcPoints; point++)
            parts.Aim.Points.Add(CatapultRules.ShotPositionAt(muzzle, target, point / (ArcPoints - 1f)));
    }

    /// <summary>Through the catapult itself and its team's players.</summary>
    private bool TryRaycast(Ray ray, float length, out Vector3 point, out bool isOnEnemy)
    {
        (point, isOnEnemy) = (default, false);
        // Sorted by distance, because the loop takes the first hit that it doesn't skip.
        Runtime.Physics.RaycastAll(ray, length, LayerMask.All, _hits, sorted: true);
        foreach (var hit in _hits)
        {
            // Null for walls and ground, which then count as a hit but not as an enemy. Own
            // players are skipped, so a player who is left must be from the other team.
            var player = hit.Collider.Object.GetInParents<NetPlayerState>();
            if (hit.Collider.Object.IsWithin(Object) || player?.Base == Team)
                continue;

            (point, isOnEnemy) = (hit.Point, player is not null);
            return true;
        }
        return false;
    }
}
