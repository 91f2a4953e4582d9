/*
 * Takes over the main camera between Attach and Detach, and gives back its parent and layers at
 * the end. In between, Follow keeps it in the head or puts it where a ridden catapult wants it,
 * and Spectate takes it out to fly behind a mate. _isSpectating and _isRiding remember the mode,
 * so that the parent, the field of view and the hands change only when the mode does. Spectate
 * outranks Follow until Return puts the camera back into the head.
 */
using Gloamvale.Engine.Play;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The scene's camera while a player has it: in the player's head, or behind a mate while the player is out.</summary>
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
    /// <summary>
    /// Taken off the distance of a hit, so that the camera stops short of the obstacle: a hit at 2
    /// leaves 1.7, and one at 0.2 leaves 0.
    /// </summary>
    private const float SpectateGap = 0.3f;

    /// <summary>To a mate who is further away it cuts, as nobody can follow such a flight.</summary>
    private const float LongestFlight = 8;

    private static readonly LayerMask SpectateObstacles = LayerMask.Of(Layers.Default, Layers.Player);

    private readonly List<Hit> _behind = [];
    private readonly List<ulong> _mates = [];
    private PvPFirstPersonHands? _hands;
    private SceneObject? _parentBefore;
    private LayerMask _maskBefore;
    private bool _isSpectating;
    private bool _isRiding;
    /// <summary>
    /// The owner id of the mate being watched. Null when there is none, and then the camera stays
    /// with the player's own body.
    /// </summary>
    private ulong? _watched;

    public Camera? Camera { get; private set; }

    /// <summary>
    /// A shock jitters at random, while a stun sways slowly: at time 0 it gives (0, 15, 0), and its
    /// first angle swings between -5 and 5.
    /// </summary>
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
        // Comes after the layers were saved, so that Detach can bring back the ones hidden here.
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
        // Read before the parent changes and set again afterwards, so that the camera stays where
        // it was in the world.
        var (position, rotation) = (Camera.Object.Position, Camera.Object.Rotation);
        Camera.Object.SetParent(_parentBefore);
        Camera.Object.SetPose(position, rotation);
        Camera = null;
    }

    /// <summary>Only on foot: the catapult shakes its rider's camera itself.</summary>
    public void Shake(PlayerNetState now)
    {
        if (!_isRiding)
            Camera?.Object.LocalAngles = CameraShake(now, Clock.Time, Runtime.Random.InsideUnitCircle());
    }

    /// <summary>Follows a mate who is still in play, or else the player's own body. A press goes on to the next mate.</summary>
    public void Spectate()
    {
        if (Camera is null)
            return;

        if (!_isSpectating)
        {
            (_isSpectating, _isRiding, Camera.FieldOfView) = (true, false, FieldOfView);
            // Off the head, or the body's movement would carry the camera along while it flies on
            // its own.
            Camera.Object.SetParent(_parentBefore);
            _hands?.Show(false);
            log.Info("player: out, spectating");
        }

        FindMates();
        var input = Runtime.Input;
        var isNext = input.IsPointerCaught && (input.WasPressed(Key.MouseLeft) || input.WasPressed(Key.PadRightTrigger));
        _watched = isNext ? SpectatorRules.Next(_mates, _watched) : SpectatorRules.Target(_mates, _watched);
        var mate = _watched is { } id ? Runtime.Network.Of<NetPlayerState>(id) : null;
        var (body, ahead) = mate is null ? (player.Object, 6) : (mate.Object, 0);
        var back = RoomBehind(body);
        var place = body.Position - body.Forward * back + Vector3.UnitY * SpectateHeight;
        // Along the body's forward direction the target lies 3.5 from the camera's place, or 9.5
        // for the player's own body, however near a wall pushes the camera. With back at 1.5 it is
        // 2 in front of the mate, so the view doesn't tip down when room gets short.
        var target = body.Position + body.Forward * (ahead + SpectateDistance - back) + Vector3.UnitY * SpectateLookHeight;

        // Where a wall is in between it cuts, since there may be nothing behind the wall to show.
        var (eye, follow) = (Camera.Object, 1 - MathF.Exp(-SpectateFollow * Clock.Delta));
        // The share follows from the length of the frame, so that the flight is as quick at any
        // frame rate: 1/60 of a second gives 1 - e^-0.1, about 0.095 of the way that is left.
        var share = Vector3.Distance(eye.Position, place) > LongestFlight || Runtime.Physics.IsWallBetween(eye.Position, place)
            ? 1
            : follow;
        // The view is aimed from this point and not from the final place, so that the aim fits in
        // the middle of a flight too.
        var next = Vector3.Lerp(eye.Position, place, share);
        eye.SetPose(next, Quaternion.Slerp(eye.Rotation, Rotations.Looking(target - next), share));
    }

    /// <summary>Looks over the sling while the player rides a catapult.</summary>
    public void Follow(CatapultNet? catapult, float pitch)
    {
        if (Camera is null || _isSpectating)
            return;

        // True only when the player has just got on or off, so the switch below runs once for each
        // change.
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
            Camera.Object.LocalPosition = -Vector3.UnitY * player.Object.Require<NetPlayerGait>().HeadDrop;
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

    void IPlaceable.Place(Vector3 feet, float yaw, float pitch) => player.Place(feet, yaw, pitch);

    private void PutIntoHead(Camera camera)
    {
        camera.Object.SetParent(player.Head);
        (camera.Object.LocalPosition, camera.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>How far the camera can stand behind somebody before a wall or another player is in the way.</summary>
    private float RoomBehind(SceneObject body)
    {
        // The capsule spans the heights from PlayerTemplate.Height up to the camera, so that an
        // obstacle anywhere between them shortens the room.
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
