using Gloamvale.Engine.Network.Transport;

namespace Gloamvale.Engine.Network;

/// <summary>The object moves for everybody as it does for one side: the host, unless a class says otherwise.</summary>
public class NetworkTransform : NetComponent
{
    /// <summary>So many seconds later than they could, the others show what moves here.</summary>
    public const float ShownLate = (float)PoseTrack.Delay;

    // Less is what a body at rest does, and would keep the line busy.
    private const float LeastStep = 0.005f;
    private const float LeastTurn = 0.2f;

    /// <summary>Times are told in whole milliseconds.</summary>
    private const double Grain = 0.001;

    /// <summary>So many ticks without a movement make a rest.</summary>
    private const int RestTicks = 6;

    private readonly PoseTrack _track = new();
    private (Vector3 Position, Quaternion Rotation, int Teleports) _sent;
    private int _teleports;
    private int _stillTicks;
    private double _heardUntil = double.NegativeInfinity;

    /// <summary>This computer decides where the object is.</summary>
    public bool IsMine => IsHostTheAuthority ? Network.IsHost : IsOwner;

    /// <summary>Where it probably is by now on the computer that moves it, which the others are shown only later.</summary>
    public Vector3 Reckoned => IsMine ? Object.Position : _track.Reckon(Network.ServerTime);

    protected internal virtual bool IsHostTheAuthority => true;

    /// <summary>What the owner's pose was on its way through the host, for the other clients.</summary>
    internal PoseRecord? Passing { get; set; }

    /// <summary>Puts the object somewhere else, where everybody sees it at once and not on its way.</summary>
    public void Teleport(Vector3 position, Quaternion rotation)
    {
        Object.SetPose(position, rotation);
        _teleports = _teleports + 1 & PoseRecord.TeleportMask;
    }

    internal void Begin(int teleports = 0)
    {
        _track.Begin(Object.Position, Object.Rotation, teleports);
        (_sent, _teleports, _stillTicks) = ((Object.Position, Object.Rotation, teleports), teleports, RestTicks);
    }

    internal void Take(in PoseRecord pose, double time, bool isRest) => _track.Add(pose, time, isRest);

    /// <summary>
    /// On the host: false for a pose that was overtaken. After a stall the last rest is read behind all that the owner did since.
    /// </summary>
    internal bool IsNews(double sent)
    {
        if (sent < _heardUntil - Grain)
            return false;

        _heardUntil = sent;
        return true;
    }

    /// <summary>On the host: what it makes of a pose that the owner has sent.</summary>
    internal virtual PoseRecord Judge(in PoseRecord pose) => pose;

    /// <summary>On the host: the owner's last pose, if it was doubted and isn't any more. An owner at rest doesn't send it again.</summary>
    internal virtual PoseRecord? Reconsider() => null;

    internal void Show(double time)
    {
        if (!_track.IsMoving)
            return;

        var (position, rotation) = _track.At(time);
        Object.SetPose(position, rotation);
    }

    /// <summary>The pose to send in this tick, if there is one; the last before a rest has to arrive.</summary>
    internal PoseRecord? Sample(double time, out bool isRest)
    {
        isRest = false;
        var (position, rotation) = (Object.Position, Object.Rotation);
        if (_sent.Teleports != _teleports || Vector3.Distance(position, _sent.Position) > LeastStep
            || Rotations.Between(rotation, _sent.Rotation) > LeastTurn)
        {
            (_sent, _stillTicks) = ((position, rotation, _teleports), 0);
            if (Vector3.GreaterThanAny(Vector3.Abs(position), new Vector3(PoseRecord.Reach)))
                Log.ErrorOnce($"{Object.Name} is more than {PoseRecord.Reach} m away from the scene's middle, "
                    + "where the others can't see it.");
        }
        else if (_stillTicks < RestTicks)
        {
            _stillTicks++;
            isRest = _stillTicks == RestTicks;
        }
        else
        {
            return null;
        }

        // Not the pose of the moment: what trembles less than a step would seem to walk.
        return new PoseRecord(Spawned!.Id, Connection.Milliseconds(time), _sent.Position, _sent.Rotation, _sent.Teleports);
    }
}

/// <summary>The object's owner moves it, and the host need not believe him: everybody sees it where the host takes it to be.</summary>
public sealed class ClientNetworkTransform : NetworkTransform
{
    private Vector3 _believed;
    private int _teleports;
    private PoseRecord? _doubted;

    /// <summary>On the host: whether the owner can be where he says. As long as he can't, the object stays where it was.</summary>
    public Predicate<Vector3>? Believes { get; set; }

    /// <summary>
    /// On the host: the owner has been sent somewhere, and hasn't confirmed it yet. Poses that come before that are ignored.
    /// </summary>
    public bool IsAwaited { get; private set; }

    protected internal override bool IsHostTheAuthority => false;

    /// <summary>On the host: puts the object there for everybody at once, without waiting for its owner to confirm it.</summary>
    public void Await(Vector3 position, Quaternion rotation)
    {
        (_believed, _teleports, IsAwaited) = (position, _teleports + 1 & PoseRecord.TeleportMask, true);
        Object.SetPose(position, rotation);
        Begin(_teleports);
        Passing = new PoseRecord(Spawned!.Id, Connection.Milliseconds(Network.ServerTime), position, rotation, _teleports);
    }

    internal override PoseRecord Judge(in PoseRecord pose)
    {
        // The owner confirms by a count of teleports that has reached the host's, or passed it by a teleport of its own.
        IsAwaited &= (pose.Teleports - _teleports & PoseRecord.TeleportMask) > PoseRecord.TeleportMask / 2;
        _doubted = !IsAwaited && Believes?.Invoke(pose.Position) == false ? pose : null;
        if (IsAwaited || _doubted is not null)
            return pose with { Position = _believed, Teleports = _teleports };

        (_believed, _teleports) = (pose.Position, pose.Teleports);
        return pose;
    }

    internal override PoseRecord? Reconsider()
    {
        if (_doubted is not { } pose)
            return null;

        pose = Judge(pose with { Time = Connection.Milliseconds(Network.ServerTime) });
        return _doubted is null ? pose : null;
    }

    protected override void OnSpawned() => _believed = Object.Position;
}
