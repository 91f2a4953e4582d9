using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using LiteNetLib;

namespace Gloamvale.Benchmarks.Online;

/// <summary>The traffic over LiteNetLib, which can be set to repeat a lost message sooner than by default.</summary>
internal sealed class LiteNetTrial : ITransportTrial
{
    private readonly float? _resendMs;
    private readonly NetManager _host;
    private readonly List<NetManager> _clients = [];
    private readonly byte[] _bytes = new byte[Traffic.HostPoseBytes];

    public LiteNetTrial(float? resendMs = null)
    {
        _resendMs = resendMs;
        _host = Start();
    }

    public string Name => _resendMs is { } delay ? $"LiteNetLib, told to resend every {delay} ms" : "LiteNetLib as it comes";

    public IPEndPoint Host => new(IPAddress.Loopback, _host.LocalPort);

    public bool AreAllConnected =>
        _host.ConnectedPeersCount == Traffic.Clients && _clients.TrueForAll(client => client.ConnectedPeersCount == 1);

    public List<double> Latencies { get; } = [];

    public void Connect(Func<int, IPEndPoint> frontOf)
    {
        for (var client = 0; client < Traffic.Clients; client++)
        {
            _clients.Add(Start());
            _clients[client].Connect(frontOf(client), "");
        }
    }

    public void Frame(int frame, float seconds)
    {
        _host.PollEvents();
        if (frame % Traffic.PoseFrames == 0)
            Send(_host, Traffic.HostPoseBytes, DeliveryMethod.Unreliable);
        if (frame % Traffic.HostEventFrames == 0)
            Send(_host, Traffic.HostEventBytes, DeliveryMethod.ReliableOrdered);
        foreach (var client in _clients)
        {
            client.PollEvents();
            if (frame % Traffic.PoseFrames == 0)
                Send(client, Traffic.ClientPoseBytes, DeliveryMethod.Unreliable);
            if (frame % Traffic.ClientCallFrames == 0)
                Send(client, Traffic.ClientCallBytes, DeliveryMethod.ReliableOrdered);
        }
    }

    public void Dispose()
    {
        foreach (var client in _clients)
            client.Stop();
        _host.Stop();
    }

    private void Send(NetManager manager, int length, DeliveryMethod method)
    {
        BinaryPrimitives.WriteInt64LittleEndian(_bytes, Stopwatch.GetTimestamp());
        manager.SendToAll(_bytes, 0, length, method);
        manager.TriggerUpdate();
    }

    private NetManager Start()
    {
        var listener = new EventBasedNetListener();
        var manager = new NetManager(listener) { AutoRecycle = true };
        listener.ConnectionRequestEvent += request => request.Accept();
        listener.PeerConnectedEvent += peer =>
        {
            if (_resendMs is { } delay)
                (peer.ResendFixedDelay, peer.ResendRttMultiplier) = (delay, 0);
        };
        listener.NetworkReceiveEvent += (_, reader, _, method) =>
        {
            if (method == DeliveryMethod.ReliableOrdered)
                Latencies.Add(Stopwatch.GetElapsedTime(reader.GetLong()).TotalMilliseconds);
        };
        manager.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
        return manager;
    }
}
