using Gloamvale.Engine.Network.Transport;

namespace Gloamvale.Engine.Network;

/// <summary>This computer's lines in a running match.</summary>
internal abstract class Session(NetworkWorld network, IDatagramWire wire, ulong localId) : IDisposable
{
    /// <summary>How long a farewell may take.</summary>
    protected const double MostClosing = 1;

    /// <summary>What a flood brings beyond this waits in the socket, where it drowns and holds no frame.</summary>
    private const int MostDatagramsAFrame = 400;

    private readonly byte[] _datagram = new byte[2048];
    private double _closingAt;
    private bool _hasFailed;

    public ulong LocalId => localId;

    public List<ulong> Clients { get; } = [];

    public bool IsClosing { get; private set; }

    /// <summary>The farewell has come to everybody, or has taken too long.</summary>
    public bool IsOver => IsClosing && (!IsWaiting || Now - _closingAt >= MostClosing);

    public abstract bool IsConnected { get; }

    public abstract double ServerTime { get; }

    public abstract double HostSilence { get; }

    protected NetworkWorld Network => network;

    protected IDatagramWire Wire => wire;

    protected double Now => network.Clock.RealTime;

    /// <summary>One for all that is read, since one message is read at a time.</summary>
    protected NetSerializer Message { get; } = new([]);

    /// <summary>Some of what was written is still to be confirmed.</summary>
    protected abstract bool IsWaiting { get; }

    public abstract void Begin();

    public void Receive()
    {
        wire.Update(Now);

        // What a long frame left over would pass for new in the next one.
        var left = MostDatagramsAFrame * (1 + (int)network.Clock.RealDelta);
        for (; left > 0 && wire.Receive(_datagram) is > 0 and var length; left--)
            Take(_datagram.AsSpan(0, length));
        if (wire.HasFailed && !_hasFailed)
            Network.RaiseFailed();
        _hasFailed = wire.HasFailed;
        Advance();
    }

    /// <summary>Writes one tick's datagrams.</summary>
    public abstract void Send();

    /// <summary>Between two ticks, to those for whom there is a message.</summary>
    public abstract void SendNews();

    public abstract void Post(ReadOnlySpan<byte> message, ulong to, ulong except);

    public abstract double RoundTripOf(ulong id);

    public void Close(string reason)
    {
        if (IsClosing)
            return;

        Network.PostLeave(reason);
        (IsClosing, _closingAt) = (true, Now);
    }

    public virtual void Dispose() => wire.Dispose();

    protected abstract void Take(ReadOnlySpan<byte> datagram);

    /// <summary>Reads what has come, and ends what has fallen silent.</summary>
    protected abstract void Advance();
}
