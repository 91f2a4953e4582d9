using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Gloamvale.Engine.Network;
using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Benchmarks.Online;

/// <summary>The traffic over the game's own layer, whole: runtimes, components and calls.</summary>
internal sealed class OwnTrial : ITransportTrial
{
    private const string Player = "Player";
    private const string Lift = "Lift";
    private const int Lifts = 3;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly MemoryRelay _keys = new();
    private readonly List<Runtime> _runtimes = [];
    private readonly HostWire _hostWire = new();

    public OwnTrial()
    {
        for (var player = 0; player <= Traffic.Clients; player++)
        {
            var runtime = new Runtime(new RuntimeOptions { DataFolder = Path.Combine(_folder.FullName, $"{player}") });
            runtime.Content.AddTemplate(Player, root =>
            {
                root.Add(new Messenger { Latencies = Latencies });
                root.Add<ClientNetworkTransform>();
            });
            runtime.Content.AddTemplate(Lift, root => root.Add<NetworkTransform>());
            _runtimes.Add(runtime);
        }

        HostRuntime.Network.OpenWire = _ => _hostWire;
        HostRuntime.Network.ClientConnected += client => HostRuntime.Network.SpawnFor(client, Make(Player));
        HostRuntime.Network.Start(_keys.AccessOf(0));
        for (var lift = 0; lift < Lifts; lift++)
            HostRuntime.Network.Spawn(Make(Lift));
    }

    public string Name => "our own";

    public IPEndPoint Host => _hostWire.Address;

    public bool AreAllConnected => _runtimes.TrueForAll(static runtime => runtime.Network.All<Messenger>().Count == Traffic.Clients + 1);

    public List<double> Latencies { get; } = [];

    /// <summary>Of the host's whole frames, in milliseconds.</summary>
    public List<double> HostFrames { get; } = [];

    private Runtime HostRuntime => _runtimes[0];

    public void Connect(Func<int, IPEndPoint> frontOf)
    {
        for (var client = 0; client < Traffic.Clients; client++)
        {
            var front = frontOf(client);
            _runtimes[client + 1].Network.OpenWire = _ => new ClientWire(front);
            _runtimes[client + 1].Network.Start(_keys.AccessOf((ushort)(client + 1)));
        }
    }

    public void Frame(int frame, float seconds)
    {
        foreach (var runtime in _runtimes)
        {
            var began = ThreadClock.Milliseconds;
            foreach (var transform in runtime.Network.All<NetworkTransform>())
            {
                if (transform.IsMine)
                    transform.Object.Position += new Vector3(0, 0, frame / 600 % 2 == 0 ? 0.05f : -0.05f);
            }

            var own = runtime.Network.Of<Messenger>(runtime.Network.LocalId);
            if (runtime == HostRuntime && frame % Traffic.HostEventFrames == 0)
                own?.TellAll();
            else if (runtime != HostRuntime && frame % Traffic.ClientCallFrames == 0)
                own?.TellHost();
            runtime.Step(seconds);
            if (runtime == HostRuntime)
                HostFrames.Add(ThreadClock.Milliseconds - began);
        }
    }

    public void Dispose()
    {
        foreach (var runtime in _runtimes)
            runtime.Dispose();
        _folder.Delete(recursive: true);
    }

    private SceneObject Make(string template) =>
        HostRuntime.Content.Require<Template>(template).Instantiate(HostRuntime.Scenes.Active.Container);

    private sealed class Messenger : NetComponent
    {
        public required List<double> Latencies { get; init; }

        public void TellAll() => Call(HearClientRpc, Stopwatch.GetTimestamp(), Vector3.One);

        public void TellHost() => Call(HearServerRpc, Stopwatch.GetTimestamp(), Vector3.One, Vector3.One);

        [ClientCall]
        private void HearClientRpc(long sent, Vector3 at)
        {
            if (!Network.IsHost)
                Note(sent);
        }

        [HostCall]
        private void HearServerRpc(long sent, Vector3 from, Vector3 direction) => Note(sent);

        private void Note(long sent) => Latencies.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
    }

    private abstract class SocketWire : IDatagramWire
    {
        public bool IsHostSilent => false;

        public bool HasFailed => false;

        protected Socket Socket { get; } = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };

        public void Update(double now)
        {
        }

        public abstract void Send(ReadOnlySpan<byte> datagram);

        public abstract int Receive(Span<byte> buffer);

        public void Dispose() => Socket.Dispose();
    }

    private sealed class ClientWire : SocketWire
    {
        public ClientWire(IPEndPoint front) => Socket.Connect(front);

        public override void Send(ReadOnlySpan<byte> datagram) => Socket.Send(datagram, SocketFlags.None, out _);

        public override int Receive(Span<byte> buffer) => Socket.Receive(buffer, SocketFlags.None, out var error) is var length
            && error == SocketError.Success ? length : 0;
    }

    /// <summary>Does what the relay does for a host: finds each line's address.</summary>
    private sealed class HostWire : SocketWire
    {
        private readonly Dictionary<ushort, SocketAddress> _addresses = [];
        private SocketAddress _sender = new(AddressFamily.InterNetwork);

        public HostWire() => Socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));

        public IPEndPoint Address => (IPEndPoint)Socket.LocalEndPoint!;

        public override void Send(ReadOnlySpan<byte> datagram)
        {
            if (LineSeal.LineOf(datagram) is { } line && _addresses.TryGetValue(line, out var address))
                Socket.SendTo(datagram, SocketFlags.None, address);
        }

        public override int Receive(Span<byte> buffer)
        {
            if (Socket.Available == 0)
                return 0;

            var length = Socket.ReceiveFrom(buffer, SocketFlags.None, _sender);
            if (LineSeal.LineOf(buffer[..length]) is { } line && _addresses.TryAdd(line, _sender))
                _sender = new SocketAddress(AddressFamily.InterNetwork);
            return length;
        }
    }
}
