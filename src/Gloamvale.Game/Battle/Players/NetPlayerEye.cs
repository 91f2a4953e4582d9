using Gloamvale.Engine.Play;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The scene's camera while a player has it: in his head, or behind a mate while he is out.</summary>
public sealed class NetPlayerEye(NetPlayerController player, NetPlayerState state, PvPControls controls, PvPLog log)
    : Component, IPlaceable
{
    private const float FieldOfView = 60;
    private const float RiderFieldOfView = 55;
    private const float NearClip = 0.09f;
    private const float SpectateDistance = 3.5f;
    private const float SpectateHeight = 2.2f;
    private const float SpectateLookHeight = 1.3f;
    private const float SpectateFollow = 6;
    private const float SpectateRadius = 0.2f;
    private const float SpectateGap = 0.3f;

    /// <summary>Further away it is at once, as nobody can follow such a flight.</summary>
    private const float LongestFlight = 8;

    private const float FallSeconds = 0.5f;
    private const float FallenHeight = 0.4f;
    private const float FallenRoll = 14;

    /// <summary>So long whoever stays in play looks at who struck him, and so long he takes to turn there and back.</summary>
    private const float GlanceSeconds = 0.9f;
    private const float TurnSeconds = 0.35f;

    /// <summary>He may hear that he was sent home before he hears why.</summary>
    private const float LatestReason = 0.5f;

    private static readonly LayerMask SpectateObstacles = LayerMask.Of(Layers.Default, Layers.Player);

    private readonly Reeling _reeling = new(player.Object);
    private readonly List<Hit> _behind = [];
    private readonly List<ulong> _mates = [];
    private PvPFirstPersonHands? _hands;
    private SceneObject? _parentBefore;
    private LayerMask _maskBefore;
    private bool _isSpectating;
    private bool _isRiding;
    private ulong? _watched;
    private (Vector3 Position, Quaternion Rotation, double Time) _left = (default, Quaternion.Identity, double.NegativeInfinity);
    private double _outSince;
    private (Vector3 From, Vector3 To) _fall;
    private Vector3 _lastSeen;
    private double _struckAt = double.NegativeInfinity;
    private float _glance;

    public Camera? Camera { get; private set; }

    public static Vector3 CameraShake(PlayerNetState state, double time, Vector2 random) => state switch
    {
        PlayerNetState.Shocked => new Vector3(random, 0),
        PlayerNetState.Stunned => new Vector3(5 * (float)Math.Sin(3 * time), 15 * (float)Math.Cos(1.5 * time), 0),
        _ => Vector3.Zero,
    };

    public void Attach()
    {
        Camera = Runtime.Drawing.MainCamera;
        if (Camera is null)
        {
            log.Warn("player: no main camera in the scene");
            return;
        }

        (_parentBefore, _maskBefore) = (Camera.Object.Parent, Camera.Layers);
        (Camera.FieldOfView, Camera.Near) = (FieldOfView, NearClip);
        Camera.Layers &= ~HandsRig.OwnLayers;
        PutIntoHead(Camera);
        _hands = player.Object.Add(new PvPFirstPersonHands(
            HandsRig.Build(Camera.Object), state, player, player.Object.Require<IceGun>(), controls));
    }

    public void Detach()
    {
        if (Camera is not { IsDestroyed: false })
            return;

        _hands?.Destroy();
        Camera.Layers = _maskBefore;
        var (position, rotation) = (Camera.Object.Position, Camera.Object.Rotation);
        Camera.Object.SetParent(_parentBefore);
        Camera.Object.SetPose(position, rotation);
        Camera = null;
    }

    /// <summary>On foot. The catapult shakes its rider itself.</summary>
    public void Shake(PlayerNetState now)
    {
        if (_isRiding || Camera is not { Object: var eye })
            return;

        var shooter = Runtime.Network.Of<NetPlayerState>(state.FrozenBy);
        var glances = PlayerStates.IsDisabled(now) && Clock.Time - _struckAt < GlanceSeconds && shooter is not null;
        _glance = Maths.MoveTowards(_glance, glances ? 1 : 0, Clock.Delta / TurnSeconds);
        eye.LocalAngles = CameraShake(now, Clock.Time, Runtime.Random.InsideUnitCircle());
        if (_glance > 0 && shooter is not null)
        {
            var way = shooter.Object.Position + Vector3.UnitY * SpectateLookHeight - eye.Position;
            eye.Rotation = Quaternion.Slerp(eye.Rotation, Rotations.Looking(way), Ease.InOutSine(_glance));
        }
        if (_reeling.Now.Lean is { IsIdentity: false } lean)
            eye.Rotation = player.Object.Rotation * lean * Quaternion.Inverse(player.Object.Rotation) * eye.Rotation;
    }

    /// <summary>The player is about to stand somewhere else.</summary>
    public void Leave()
    {
        if (Camera is { Object: var eye } && !_isSpectating)
            _left = (eye.Position, eye.Rotation, Clock.Time);
    }

    /// <summary>
    /// Looks at who did it, from where it happened. Then follows a mate who is still in play, or else the player's own body, and a press goes
    /// on to the next mate. At last he sees the place at which he will be back.
    /// </summary>
    public void Spectate()
    {
        if (Camera is null)
            return;

        if (!_isSpectating)
        {
            (_isSpectating, _isRiding, Camera.FieldOfView) = (true, false, FieldOfView);
            Camera.Object.SetParent(_parentBefore);
            if (Clock.Time - _left.Time < LatestReason)
                Camera.Object.SetPose(_left.Position, _left.Rotation);
            (_outSince, _fall) = (Clock.RealTime, FallFrom(Camera.Object.Position));
            _hands?.Show(false);
            log.Info("player: out, spectating");
        }

        var (eye, follow) = (Camera.Object, 1 - MathF.Exp(-SpectateFollow * Clock.Delta));

        // The host counts his time, also while this game stutters.
        var (waited, whole) = ((float)(Clock.RealTime - _outSince), state.OutSeconds);
        if (waited < SpectatorRules.LookBackSeconds(whole) && Runtime.Network.Of<NetPlayerState>(state.FrozenBy) is { } shooter && shooter != state)
        {
            var fallen = Maths.Clamp01(waited / FallSeconds);
            eye.Position = Vector3.Lerp(_fall.From, _fall.To, Ease.OutBounce(fallen));

            // Behind a wall he isn't to be seen, but the wall would be.
            var chest = shooter.Object.Position + Vector3.UnitY * SpectateLookHeight;
            if (waited == 0 || !Runtime.Physics.IsWallBetween(eye.Position, chest))
                _lastSeen = chest;
            var way = _lastSeen - eye.Position;
            eye.Rotation = Quaternion.Slerp(eye.Rotation, Rotations.Looking(way) * Rotations.FromAngles(0, 0, FallenRoll * fallen), follow);
            return;
        }

        FindMates();
        var input = Runtime.Input;
        var isNext = input.IsPointerCaught && (input.WasPressed(Key.MouseLeft) || input.WasPressed(Key.PadRightTrigger));
        _watched = isNext ? SpectatorRules.Next(_mates, _watched) : SpectatorRules.Target(_mates, _watched);
        var mate = _watched is { } id && waited < whole - SpectatorRules.HomeSeconds(whole) ? Runtime.Network.Of<NetPlayerState>(id) : null;
        var (body, ahead) = mate is null ? (player.Object, 6) : (mate.Object, 0);
        var back = RoomBehind(body);
        var place = body.Position - body.Forward * back + Vector3.UnitY * SpectateHeight;
        var target = body.Position + body.Forward * (ahead + SpectateDistance - back) + Vector3.UnitY * SpectateLookHeight;

        // It flies through no wall, for behind one there may be nothing.
        var share = Vector3.Distance(eye.Position, place) > LongestFlight || Runtime.Physics.IsWallBetween(eye.Position, place) ? 1 : follow;
        var next = Vector3.Lerp(eye.Position, place, share);
        eye.SetPose(next, Quaternion.Slerp(eye.Rotation, Rotations.Looking(target - next), share));
    }

    /// <summary>Looks over the sling while the player rides a catapult.</summary>
    public void Follow(CatapultNet? catapult, float pitch)
    {
        if (Camera is null || _isSpectating)
            return;

        if (_isRiding != catapult is not null)
        {
            _isRiding = !_isRiding;
            Camera.FieldOfView = _isRiding ? RiderFieldOfView : FieldOfView;
            _hands?.Show(!_isRiding);
            PutIntoHead(Camera);
            log.Info($"player: catapult camera {(_isRiding ? "on" : "off")}");
        }
        if (catapult is null)
        {
            var push = _reeling.Now.Offset;
            Camera.Object.LocalPosition = push - Vector3.UnitY * (player.Object.Require<NetPlayerGait>().HeadDrop + push.Length());
            return;
        }

        catapult.RiderCamera(pitch, out var position, out var rotation);
        Camera.Object.SetPose(position, rotation);
    }

    /// <summary>The player is back in play.</summary>
    public void Return()
    {
        if (!_isSpectating || Camera is null)
            return;

        (_isSpectating, _watched) = (false, null);
        PutIntoHead(Camera);
        _hands?.Show(true);
        log.Info("player: back in play");
    }

    protected override void OnAttach() => state.Struck += Reel;

    protected override void OnDestroy() => state.Struck -= Reel;

    void IPlaceable.Place(Vector3 feet, float yaw, float pitch) => player.Place(feet, yaw, pitch);

    /// <summary>A bubble only clings to him.</summary>
    private void Reel(PvPBlow blow)
    {
        if (blow.With == PvPItemId.BubbleGun || Runtime.Network.Of<NetPlayerState>(blow.By) is not { } by)
            return;

        _struckAt = Clock.Time;
        _reeling.Begin(by.Object.Position);
    }

    private void PutIntoHead(Camera camera)
    {
        camera.Object.SetParent(player.Head);
        (camera.Object.LocalPosition, camera.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>Down to the ground, as the others see him go.</summary>
    private (Vector3 From, Vector3 To) FallFrom(Vector3 eye) =>
        Runtime.Physics.Raycast(new Ray(eye, -Vector3.UnitY), SpectateDistance, LayerMask.Of(Layers.Default), out var ground)
            ? (eye, ground.Point + Vector3.UnitY * MathF.Min(FallenHeight, ground.Distance))
            : (eye, eye);

    /// <summary>A wall or another player stops the eye on its way back.</summary>
    private float RoomBehind(SceneObject body)
    {
        var start = Volume.Capsule(
            body.Position + Vector3.UnitY * PlayerTemplate.Height, body.Position + Vector3.UnitY * SpectateHeight, SpectateRadius);
        Runtime.Physics.SweepAll(start, -body.Forward, SpectateDistance + SpectateGap, SpectateObstacles, _behind);
        var room = SpectateDistance;
        foreach (var hit in _behind)
        {
            if (hit.Collider.Object != body)
                room = MathF.Min(room, MathF.Max(0, hit.Distance - SpectateGap));
        }
        return room;
    }

    private void FindMates()
    {
        _mates.Clear();
        foreach (var other in Runtime.Network.All<NetPlayerState>())
        {
            if (other != state && other.Base == state.Base && !PlayerStates.IsDisabled(other.State))
                _mates.Add(other.Owner);
        }
    }
}
