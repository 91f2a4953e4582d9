using Gloamvale.Engine.Network.Transport;

namespace Gloamvale.Engine.Network;

/// <summary>Collects the poses of a tick, and hands those that come to their objects.</summary>
internal sealed class PoseExchange(NetworkWorld network)
{
    private readonly List<(ulong From, PoseRecord Pose)> _tick = [];
    private byte[] _bytes = new byte[64 * PoseRecord.Bytes];

    public void Show()
    {
        foreach (var transform in network.All<NetworkTransform>())
        {
            if (!transform.IsMine)
                transform.Show(network.ServerTime);
        }
    }

    /// <summary>On the host also what clients have sent, for the others.</summary>
    public void Collect()
    {
        _tick.Clear();
        foreach (var transform in network.All<NetworkTransform>())
        {
            if (transform.IsMine)
            {
                if (transform.Sample(network.ServerTime, out var isRest) is not { } pose)
                    continue;
                if (isRest)
                    network.PostRest(pose, network.LocalId);
                else
                    _tick.Add((network.LocalId, pose));
            }
            else if (transform.Reconsider() is { } late)
            {
                transform.Take(late, network.ServerTime, isRest: true);
                network.PostRest(late, transform.Owner);
            }
            else if (transform.Passing is { } passing)
            {
                _tick.Add((transform.Owner, passing));
                transform.Passing = null;
            }
        }
    }

    /// <summary>All that were collected, without the client's own.</summary>
    public ReadOnlySpan<byte> For(ulong client)
    {
        if (_bytes.Length < _tick.Count * PoseRecord.Bytes)
            _bytes = new byte[2 * _tick.Count * PoseRecord.Bytes];

        var length = 0;
        foreach (var (from, pose) in _tick)
        {
            if (from == client)
                continue;

            pose.Write(_bytes.AsSpan(length));
            length += PoseRecord.Bytes;
        }

        return _bytes.AsSpan(0, length);
    }

    public void Take(ReadOnlySpan<byte> poses, ulong from)
    {
        for (; poses.Length >= PoseRecord.Bytes; poses = poses[PoseRecord.Bytes..])
        {
            if (Take(PoseRecord.Read(poses), from, isRest: false) is { } passing)
                network.TransformOf(passing.Id)!.Passing = passing;
        }
    }

    /// <summary>Returns what the others have to hear of it, if anything.</summary>
    public PoseRecord? Take(PoseRecord pose, ulong from, bool isRest)
    {
        var transform = network.TransformOf(pose.Id);
        if (transform is null or { IsMine: true } || (network.IsHost && from != transform.Owner))
            return null;

        if (network.IsHost)
        {
            if (!transform.IsNews(HostClock.Near(network.ServerTime, pose.Time)))
                return null;
            pose = transform.Judge(SentBy(network.ServerTime, pose));
        }
        transform.Take(pose, network.ServerTime, isRest);
        return network.IsHost ? pose : null;
    }

    /// <summary>
    /// After the host's game has hung, the clients' clocks are ahead of the host's, and their poses would seem to come from the future.
    /// </summary>
    private static PoseRecord SentBy(double now, in PoseRecord pose) =>
        HostClock.Near(now, pose.Time) > now + HostClock.MostDrift ? pose with { Time = Connection.Milliseconds(now) } : pose;
}
