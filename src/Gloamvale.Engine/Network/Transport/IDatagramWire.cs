namespace Gloamvale.Engine.Network.Transport;

/// <summary>Takes and gives sealed datagrams, which may get lost, come twice or in another order.</summary>
public interface IDatagramWire : IDisposable
{
    /// <summary>The relay has heard nothing of the match's host for a while.</summary>
    bool IsHostSilent { get; }

    /// <summary>For so many seconds nothing has come, not even from the relay.</summary>
    double Silence { get; }

    /// <summary>Nothing can be sent any more.</summary>
    bool HasFailed { get; }

    /// <summary>Called once a frame, with real seconds.</summary>
    void Update(double now);

    void Send(ReadOnlySpan<byte> datagram);

    /// <summary>The length of the next datagram, or 0 when none is waiting.</summary>
    int Receive(Span<byte> buffer);
}
