/*
 * Runs a host and Traffic.Clients clients as separate runtimes in one process and joins them
 * through a relay on the loopback address. The constructor registers the same templates in each
 * runtime and starts the relay, then the host. Connect must follow to start the clients, and Frame
 * then moves what each runtime owns, sends the calls that are due and steps the runtimes one after
 * another. Receiving Messengers add their delays to the shared Latencies list, and Frame fills
 * HostFrames. A runtime's index in _runtimes is also its line at the relay, with the host at 0.
 */
using System.Diagnostics;
using System.Net;
using Gloamvale.Engine.Network;
using Gloamvale.Server.Relays;
using Gloamvale.Wire;

namespace Gloamvale.Benchmarks.Online;

/// <summary>The traffic over the game's own transport, with real runtimes, components, calls and the real relay.</summary>
internal sealed class OwnTrial : ITransportTrial
{
    private const string Player = "Player";
    private const string Lift = "Lift";
    private const int Lifts = 3;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly byte[] _secret = new byte[LineKeys.Length];
    private readonly byte[] _passKey = new byte[LineKeys.Length];
    private readonly RelaySocket _relay = new(forEverybody: false, port: 0);
    private readonly List<Runtime> _runtimes = [];

    public OwnTrial()
    {
        // The bound is inclusive because index 0 is the host: with 3 clients this makes 4
        // runtimes, each with a data folder of its own.
        for (var player = 0; player <= Traffic.Clients; player++)
        {
            var runtime = new Runtime(new RuntimeOptions { DataFolder = Path.Combine(_folder.FullName, $"{player}") });
            runtime.Content.AddNetworkTemplate(Player, root =>
            {
                root.Add(new Messenger { Latencies = Latencies });
                root.Add<ClientNetworkTransform>();
            });
            runtime.Content.AddNetworkTemplate(Lift, root => root.Add<NetworkTransform>());
            _runtimes.Add(runtime);
        }

        // The relay starts before anything reads Host, as port 0 leaves the choice of a free port
        // to the system.
        _relay.Start(new RelaySwitch(_passKey, TimeProvider.System));
        // Subscribed before the host starts, so that no connection goes without a player object.
        HostRuntime.Network.ClientConnected += client => HostRuntime.Network.SpawnFor(client, Make(Player));
        HostRuntime.Network.Start(AccessOf(0, Host));
        for (var lift = 0; lift < Lifts; lift++)
            HostRuntime.Network.Spawn(Make(Lift));
    }

    public string Name => "our own";

    public IPEndPoint Host => new(IPAddress.Loopback, _relay.Port);

    /// <summary>
    /// Counts a player for the host besides one for each client, and asks it of every runtime, so
    /// it turns true only when the last client has seen all the others.
    /// </summary>
    public bool AreAllConnected => _runtimes.TrueForAll(static runtime => runtime.Network.All<Messenger>().Count == Traffic.Clients + 1);

    public List<double> Latencies { get; } = [];

    /// <summary>The duration of each of the host's whole frames, in milliseconds.</summary>
    public List<double> HostFrames { get; } = [];

    private Runtime HostRuntime => _runtimes[0];

    public void Connect(Func<int, IPEndPoint> frontOf)
    {
        for (var client = 0; client < Traffic.Clients; client++)
            _runtimes[client + 1].Network.Start(AccessOf((ushort)(client + 1), frontOf(client)));
    }

    public void Frame(int frame, float seconds)
    {
        foreach (var runtime in _runtimes)
        {
            var began = ThreadClock.Milliseconds;
            foreach (var transform in runtime.Network.All<NetworkTransform>())
            {
                // Turns round every 600 frames: 600 steps of 0.05 go 30 units out, and the next
                // 600 come back.
                if (transform.IsMine)
                    transform.Object.Position += new Vector3(0, 0, frame / 600 % 2 == 0 ? 0.05f : -0.05f);
            }

            // Null until this runtime has its own player object, so calls that fall due earlier
            // are skipped and not queued.
            var own = runtime.Network.Of<Messenger>(runtime.Network.LocalId);
            if (runtime == HostRuntime && frame % Traffic.HostEventFrames == 0)
                own?.TellAll();
            else if (runtime != HostRuntime && frame % Traffic.ClientCallFrames == 0)
                own?.TellHost();
            runtime.Step(seconds);
            // The span covers the host's moves, its call and its step, but none of the clients'
            // work.
            if (runtime == HostRuntime)
                HostFrames.Add(ThreadClock.Milliseconds - began);
        }
    }

    public void Dispose()
    {
        // Runtimes go before the folder, because their data folders lie inside it.
        foreach (var runtime in _runtimes)
            runtime.Dispose();
        _relay.Dispose();
        _folder.Delete(recursive: true);
    }

    private RelayAccess AccessOf(ushort line, IPEndPoint relay)
    {
        // The relay was started with the same _passKey that signs here. The pass runs out an hour
        // after this call.
        var pass = new RelayPass(Allocation: 1, line, DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds(), Traffic.Clients);
        return new RelayAccess(
            relay, line, pass.Sign(_passKey), line == 0 ? _secret : LineKeys.KeyOf(_secret, line), LineKeys.ProofOf(_secret, line, ""));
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
            // Keeps the host's own run of the call out of the delays, which are meant for the way
            // to the clients.
            if (!Network.IsHost)
                Note(sent);
        }

        [HostCall]
        private void HearServerRpc(long sent, Vector3 from, Vector3 direction) => Note(sent);

        /// <summary>
        /// Subtracting a timestamp taken by another runtime works because all of them share one
        /// process and one Stopwatch clock.
        /// </summary>
        private void Note(long sent) => Latencies.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
    }
}
