using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Player.Movement;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Moves the player on his own computer, where he feels no delay. The host checks that nobody is faster
/// than he can be, and puts players where the match wants them.
/// </summary>
public sealed class NetPlayerController(PlayerMovementSettings movement, SceneObject head)
    : NetComponent, IUpdate, IFixedUpdate, ILateUpdate
{
    private const float LookSensitivity = 0.2f;
    private const float RidingLookSensitivity = 0.3f;
    private const float RidingTurn = 42;
    private const float UsualClampedSensitivity = 0.198f;
    private const float MinPitch = -90;
    private const float MaxPitch = 60;
    private const float JumpCooldown = 1;
    private const float CrouchHeight = 1;
    private const float CrouchCameraOffset = 0.3f;
    private const float CrouchSeconds = 0.15f;
    private const float StandingFriction = 0.6f;

    /// <summary>How far players keep from each other, from middle to middle, so that nobody's face fills the picture.</summary>
    private const float ElbowDistance = 1.3f;

    /// <summary>A player who is nearer than that by so much is pushed away. The play lets two pass on a ramp.</summary>
    private const float ElbowPlay = 0.5f;

    /// <summary>A longer way in one step is a teleport, and no push.</summary>
    private const float LongestPush = 0.5f;

    /// <summary>On a bad line, poses that were sent before a teleport may come this much later.</summary>
    private const double LateSeconds = 2;

    private readonly Replicated<bool> _crouched = new() { ByOwner = true };
    private readonly float _standHeight = movement.Collider.Height;
    private readonly Vector3 _standHead = head.LocalPosition;
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPControls _controls = null!;
    [Inject] private readonly SettingsHolder _settings = null!;
    [Inject] private readonly ArenaWays _ways = null!;
    private NetPlayerState _state = null!;
    private ClientNetworkTransform _transform = null!;
    private Whereabouts? _whereabouts;
    private double _movedAt = double.NegativeInfinity;
    private Footing _footing = null!;
    private Stride _stride = null!;
    private NetPlayerEye? _eye;
    private Tween? _headTween;
    private Vector3 _onHisSide;
    private float _yaw;
    private float _pitch;
    private bool _jumpRequested;
    private bool _isJumping;
    private float _jumpCooldownLeft;

    public SceneObject Head => head;

    public bool IsCrouched => _crouched.Value;

    public bool IsGrounded => _footing.IsGrounded();

    /// <summary>How many degrees the player turns for each step of the mouse.</summary>
    public float DegreesPerMove =>
        (Mount is null ? LookSensitivity : RidingLookSensitivity) * _settings.ClampedSensitivity / UsualClampedSensitivity;

    public bool IsFrozen => PlayerStates.IsDisabled(_state.State);

    /// <summary>The catapult that he rides.</summary>
    public CatapultNet? Mount { get; private set; }

    /// <summary>Where the player aims.</summary>
    public Ray AimRay
    {
        get
        {
            var eye = _eye?.Camera?.Object ?? head;
            return Mount?.RiderAimRay(_pitch) ?? new Ray(eye.Position, eye.Forward);
        }
    }

    /// <summary>As a share of the full speed.</summary>
    public float Pace => Body.Velocity.Flat().Length() / Config.MoveSpeed;

    private bool MatchAllowsInput =>
        Network.Only<PvPMatch>() is not ({ State: MatchState.Countdown or MatchState.Finished } or { IsHostMissed: true });

    private PvPMatchConfig Config => Network.Only<PvPMatch>()?.Config ?? PvPMatchConfig.Defaults;

    private Body Body => movement.Rigidbody;

    private Collider Collider => movement.Collider;

    /// <summary>What the host believes is measured by the real clock: the others run on while its game hangs.</summary>
    private double Now => Clock.RealTime;

    private float HeadHeight => head.Position.Y - Object.Position.Y;

    public static Vector3 MoveVelocity(Vector3 forward, Vector3 right, Vector2 stick, float speed)
    {
        var way = (right * stick.X + forward * stick.Y).Flat();
        return (way.LengthSquared() > 1 ? way.Normalized() : way) * speed;
    }

    /// <summary>The host has put the player elsewhere, and shots that he fired before may still be on their way.</summary>
    public bool WasJustMovedOnHost => _transform.IsAwaited || Clock.Time < _movedAt + LateSeconds;

    /// <inheritdoc cref="Whereabouts.HeadNear"/>
    public Vector3 HeadNearOnHost(Vector3 eye) => _whereabouts?.HeadNear(eye, HeadHeight, Now) ?? head.Position;

    /// <inheritdoc cref="Whereabouts.CanAimFrom"/>
    public bool CanAimFromOnHost(ref Vector3 eye) => _whereabouts?.CanAimFrom(ref eye, HeadHeight, Now, Config) ?? true;

    /// <summary>Puts the player there for everybody, upright and at rest.</summary>
    public void TeleportOnHost(SceneObject point)
    {
        PutOnHost(point.Position, Rotations.FromAngles(0, point.Angles.Y));
        Call(TeleportClientRpc, point.Position, point.Angles.Y);
    }

    /// <summary>For the owner: stand there and look that way.</summary>
    public void Place(Vector3 feet, float yaw, float pitch)
    {
        (_yaw, _pitch) = (yaw, pitch);
        head.LocalRotation = Rotations.FromAngles(pitch, 0);
        PutTo(feet, Rotations.FromAngles(0, yaw));
    }

    /// <summary>The player gets on a catapult or, with null, off.</summary>
    public void Ride(CatapultNet? catapult)
    {
        Mount = catapult;
        if (!Body.IsKinematic)
            Body.Velocity = Vector3.Zero;
        Body.IsKinematic = catapult is not null;
        _log.Info($"player: owner={Owner} mounted={catapult is not null}");
    }

    public void LateUpdate()
    {
        if (IsOwner)
            _eye?.Follow(Mount, _pitch);
    }

    public void Update()
    {
        if (!IsOwner || _eye is null)
            return;

        if (_state.State == PlayerNetState.Out)
        {
            _eye.Spectate();
            return;
        }

        _eye.Return();
        _eye.Shake(_state.State);
        var (jumps, crouches) = (_controls.ConsumeJump(), _controls.ConsumeCrouch());
        if (IsFrozen || !MatchAllowsInput)
            return;

        Look();
        if (Mount is not null)
            return;

        _jumpRequested |= jumps;
        if (crouches)
            SetCrouched(!IsCrouched);
    }

    public void FixedUpdate()
    {
        if (!IsSpawned)
            return;

        LetOthersThrough();
        if (IsOwner)
            Move();
        else if (Network.IsHost)
            PutBackOnHost();
    }

    protected override void OnWake()
    {
        (_state, _transform) = (Object.Require<NetPlayerState>(), Object.Require<ClientNetworkTransform>());
        _footing = new Footing(movement, Runtime.Physics);
        _stride = new Stride(Body, _footing);
    }

    protected override void OnSpawned()
    {
        _crouched.Changed += (previous, current) =>
        {
            _log.Info($"player: owner={Owner} crouch {previous}->{current}");
            ShowCrouched(CrouchSeconds);
        };
        ShowCrouched(0);
        Body.IsKinematic = !IsOwner;
        if (!IsOwner)
        {
            if (Network.IsHost)
                BelieveOnHost(new Whereabouts(_ways, _transform));
            return;
        }

        _yaw = Object.Angles.Y;
        _eye = Object.Add(new NetPlayerEye(this, _state, _controls, _log));
        _eye.Attach();
    }

    protected override void OnDespawned() => _eye?.Detach();

    [ClientCall]
    private void TeleportClientRpc(Vector3 position, float yaw)
    {
        _log.Info($"player: teleport owner={Owner} to={position}");
        if (!IsOwner)
            return;

        _crouched.Value = false;
        Place(position, yaw, pitch: 0);
    }

    [ClientCall]
    private void SnapBackClientRpc(Vector3 position)
    {
        if (!IsOwner)
            return;

        _log.Info($"player: snap back owner={Owner} to={position}");
        PutTo(position, Object.Rotation);
    }

    private void PutTo(Vector3 position, Quaternion rotation)
    {
        if (!Body.IsKinematic)
            Body.Velocity = Vector3.Zero;
        _transform.Teleport(position, rotation);
    }

    /// <summary>The axes hold this frame's movement, so that the same turn of the hand is the same turn at any frame rate.</summary>
    private void Look()
    {
        var actions = Runtime.Input.Actions;
        _yaw += DegreesPerMove * actions.Axis(Axes.HorizontalLook);
        _pitch = Math.Clamp(_pitch - DegreesPerMove * actions.Axis(Axes.VerticalLook), MinPitch, MaxPitch);
        if (Mount is { } catapult)
        {
            _yaw = catapult.ClampRiderYaw(_yaw + RidingTurn * Clock.Delta * actions.Axis(Axes.Horizontal));
            _pitch = catapult.ClampRiderPitch(_pitch - RidingTurn * Clock.Delta * actions.Axis(Axes.Vertical));
        }
        Object.Rotation = Rotations.FromAngles(0, _yaw);
        head.LocalRotation = Rotations.FromAngles(_pitch, 0);
    }

    private void Move()
    {
        if (Mount is not null)
            return;

        StayOnHisSide();
        _jumpCooldownLeft = Math.Max(0, _jumpCooldownLeft - Clock.FixedStep);
        _isJumping &= Body.Velocity.Y > 0;
        var isGrounded = _footing.IsGrounded();
        var stick = Vector2.Zero;
        if (!IsFrozen && MatchAllowsInput)
        {
            stick = new Vector2(Runtime.Input.Actions.Axis(Axes.Horizontal), Runtime.Input.Actions.Axis(Axes.Vertical));
            if (_jumpRequested && isGrounded && _jumpCooldownLeft == 0)
                Jump();
        }

        _jumpRequested = false;
        var isOnFoot = isGrounded && !_isJumping;
        var speed = stick == Vector2.Zero ? 0 : Config.MoveSpeed * (IsCrouched ? Config.CrouchSpeedMultiplier : 1) * _state.SpeedMultiplier;
        var walk = MoveVelocity(Object.Forward, Object.Right, stick, speed);
        _stride.Walk(IsFrozen ? walk : OutOfOthers(walk), isOnFoot);

        // Friction keeps a standing player from sliding down ramps. A walking one would only stick to walls.
        movement.Collider.Friction = stick == Vector2.Zero && isOnFoot ? StandingFriction : 0;
    }

    /// <summary>
    /// Others walk through a player who can't act, as he could block a doorway. Afterwards that lasts
    /// until nobody stands in him, or physics would throw them apart.
    /// </summary>
    private void LetOthersThrough() =>
        Collider.LetsThrough = IsFrozen || (Collider.LetsThrough != default && IsInSomebody()) ? LayerMask.Of(Layers.Player) : default;

    private bool IsInSomebody()
    {
        foreach (var other in Network.All<NetPlayerController>())
        {
            if (other != this && other.Collider.Bounds.Intersects(Collider.Bounds))
                return true;
        }
        return false;
    }

    /// <summary>Other players' bodies follow their poses and not this game's physics, and could press this player through a wall.</summary>
    private void StayOnHisSide()
    {
        var hips = Vector3.UnitY * ArenaWays.Hips;
        if (!Body.IsKinematic && Vector3.Distance(_onHisSide, Object.Position) < LongestPush
            && _ways.IsWallBetween(_onHisSide + hips, Object.Position + hips))
            Object.Position = _onHisSide;
        else
            _onHisSide = Object.Position;
    }

    /// <summary>
    /// Steers the player past others, but not past those behind a wall. They are shown late, so that it reckons where they are by now: two
    /// who ran at each other would otherwise pass through each other.
    /// </summary>
    private Vector3 OutOfOthers(Vector3 walk)
    {
        var (feet, hips) = (Object.Position, Vector3.UnitY * ArenaWays.Hips);
        foreach (var other in Network.All<NetPlayerController>())
        {
            if (other == this || other.IsFrozen)
                continue;

            var place = ElbowRoom.MeetingPlace(feet, other.Object.Position, other._transform.Reckoned, ElbowDistance);
            var kept = ElbowRoom.Keep(walk, feet, place, other.Owner < Owner ? Vector3.UnitX : -Vector3.UnitX, ElbowDistance, ElbowPlay);
            if (kept != walk && !_ways.IsWallBetween(feet + hips, place + hips))
                walk = kept;
        }
        return walk;
    }

    private void Jump()
    {
        _jumpCooldownLeft = JumpCooldown;
        if (IsCrouched)
            SetCrouched(false);
        _log.Info($"player: jump owner={Owner}");
        _isJumping = true;
        Body.Velocity = Body.Velocity with { Y = MathF.Sqrt(Config.JumpHeight * -2 * Runtime.Physics.Gravity.Y) };
        _stride.LeaveGround();
    }

    private void SetCrouched(bool crouches)
    {
        if (crouches || _footing.HasHeadroom(_standHeight))
            _crouched.Value = crouches;
        else
            _log.Info("player: cannot stand up, ceiling");
    }

    private void ShowCrouched(float seconds)
    {
        var height = IsCrouched ? CrouchHeight : _standHeight;
        (movement.Collider.Height, movement.Collider.Center) = (height, Vector3.UnitY * height / 2);
        _headTween?.Stop();
        _headTween = head.MoveLocalTo(_standHead - Vector3.UnitY * (IsCrouched ? CrouchCameraOffset : 0), seconds);
    }

    private void BelieveOnHost(Whereabouts whereabouts)
    {
        _whereabouts = whereabouts;
        whereabouts.Begin(Object.Position, Now);
        _transform.Believes = feet => whereabouts.Believes(feet, Now, Config);
    }

    private void PutOnHost(Vector3 feet, Quaternion rotation)
    {
        if (_whereabouts is null)
            return;

        _movedAt = Clock.Time;
        _whereabouts.Begin(feet, Now);
        _transform.Await(feet, rotation);
    }

    /// <summary>
    /// Sends a player back to the last place that the host believed. Sent once: if his game ignores it,
    /// the others see him there all the same.
    /// </summary>
    private void PutBackOnHost()
    {
        if (_transform.IsAwaited || _whereabouts is not { } whereabouts || !whereabouts.IsLost(Now))
            return;

        var (feet, heard) = (whereabouts.Believed, whereabouts.Doubted);
        _log.Warn(string.Create(
            CultureInfo.InvariantCulture,
            $"speed: owner={Owner} moved={PvPSpeedCheck.Horizontal(feet, heard):F2}m to={heard} back to={feet}"));
        PutOnHost(feet, Object.Rotation);
        CallTo(Owner, SnapBackClientRpc, feet);
    }
}
