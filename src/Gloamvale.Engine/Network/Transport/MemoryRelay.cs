using System.Net;
using System.Security.Cryptography;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network.Transport;

/// <summary>
/// Carries datagrams within this process, over a line as bad as one likes: for tests, and to try a match alone.
/// The same seed loses the same datagrams.
/// </summary>
public sealed class MemoryRelay(int seed = 1)
{
    private const float Jitter = 0.04f;
    private const double SilentAfter = 2;

    private readonly byte[] _secret = RandomNumberGenerator.GetBytes(LineKeys.Length);
    private readonly Random _random = new(seed);
    private readonly Dictionary<ushort, MemoryWire> _wires = [];
    private readonly Stack<byte[]> _spare = new(256);
    private double _now;
    private double _hostHeardAt;
    private double _longestSilence;

    /// <summary>Seconds each way.</summary>
    public float Delay { get; set; }

    /// <summary>The share that is lost each way.</summary>
    public float Loss { get; set; }

    /// <summary>Lines whose cable is out.</summary>
    public HashSet<ushort> Cut { get; } = [];

    /// <summary>The longest time for which the host hasn't been heard.</summary>
    public double LongestHostSilence => Math.Max(_longestSilence, _now - _hostHeardAt);

    /// <summary>What the service would give the player of this line. Line 0 is the host's.</summary>
    public RelayAccess AccessOf(ushort line, string playerId = "") => new(
        new IPEndPoint(IPAddress.Loopback, 0), line, [],
        line == 0 ? _secret : LineKeys.KeyOf(_secret, line), LineKeys.ProofOf(_secret, line, playerId));

    public IDatagramWire Open(RelayAccess access)
    {
        if (access.IsHost)
            _hostHeardAt = _now;
        return _wires[access.Line] = new MemoryWire(this, access.Line);
    }

    public void Advance(float seconds)
    {
        _now += seconds;

        // A relay that nobody reaches forgets the match.
        if (Cut.Count > 0 && _wires.Keys.All(Cut.Contains))
            _hostHeardAt += seconds;
    }

    private void Carry(ushort from, ReadOnlySpan<byte> datagram)
    {
        if (LineSeal.LineOf(datagram) is not { } line)
            return;
        var to = from == 0 ? line : (ushort)0;
        if (Cut.Contains(from) || Cut.Contains(to) || _random.NextSingle() < Loss || !_wires.TryGetValue(to, out var wire))
            return;

        var bytes = _spare.TryPop(out var spare) ? spare : new byte[2048];
        datagram.CopyTo(bytes);
        wire.Coming.Enqueue((bytes, datagram.Length), _now + Delay * _random.Between(1 - Jitter, 1 + Jitter));
    }

    private sealed class MemoryWire(MemoryRelay relay, ushort line) : IDatagramWire
    {
        private double _heardAt = relay._now;

        public PriorityQueue<(byte[] Bytes, int Length), double> Coming { get; } = new();

        public bool IsHostSilent => relay._now - relay._hostHeardAt > SilentAfter && !relay.Cut.Contains(line);

        public double Silence => relay._now - _heardAt;

        public bool HasFailed => false;

        public void Update(double now)
        {
            if (relay.Cut.Contains(line))
                return;

            // A host counts as heard even when it has no guest to send to.
            _heardAt = relay._now;
            if (line == 0)
                (relay._longestSilence, relay._hostHeardAt) = (relay.LongestHostSilence, relay._now);
        }

        public void Send(ReadOnlySpan<byte> datagram) => relay.Carry(line, datagram);

        public int Receive(Span<byte> buffer)
        {
            if (!Coming.TryPeek(out var next, out var due) || due > relay._now)
                return 0;

            Coming.Dequeue();
            next.Bytes.AsSpan(0, next.Length).CopyTo(buffer);
            relay._spare.Push(next.Bytes);
            return next.Length;
        }

        public void Dispose() => relay._wires.Remove(line);
    }
}
