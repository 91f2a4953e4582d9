using Gloamvale.Engine.Network;
using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Tests.Engine.Network;

public sealed class RogueHostTests
{
    [Fact]
    [MayLog("can't be in a match")]
    public void AFloodOfObjectsNeitherFreezesNorFillsAGuestsGame()
    {
        using var host = new RogueHost();
        for (var i = 1; i <= 3000; i++)
            host.Spawn((ushort)i, "Diary");

        var (most, before) = (0, 0);
        for (var frame = 0; frame < 400; frame++)
        {
            host.Run(TestRuntime.FrameTime);
            var now = host.Guest.All<Diary>().Count;
            (most, before) = (Math.Max(most, now - before), now);
        }

        Assert.InRange(most, 1, 30);
        Assert.Equal(NetworkWorld.MostObjects, before);
    }

    [Fact]
    [MayLog("can't be in a match")]
    public void AGuestMakesNoObjectWithAUsedIdOrFromATemplateWithoutNetwork()
    {
        using var host = new RogueHost();
        host.Spawn(1, "Diary");
        host.Spawn(1, "Mover");
        for (ushort id = 2; id < 200; id++)
            host.Spawn(id, "Elephant");
        host.Run(1);

        Assert.Equal((1, 0), (host.Guest.All<Diary>().Count, host.Elephants));
        Assert.Null(host.Guest.Only<ClientNetworkTransform>());
    }
}

/// <summary>A host that sends whatever a test wants, and the guest who has joined it.</summary>
internal sealed class RogueHost : IDisposable
{
    private readonly TestNetwork _net;
    private readonly IDatagramWire _wire;
    private readonly Connection _line;

    public RogueHost()
    {
        _net = new TestNetwork(players: 2, joins: false, prepare: Diary.Template + AddElephant);
        var access = _net.Relay.AccessOf(0);
        _wire = _net.Relay.Open(access);
        _line = new Connection(LineKeys.KeyOf(access.Key, 1), 1, isHost: true, now: 0);
        _net.Start(1);
        Post(MessageKind.Approved, message => message.Value(0.0));
        Run(0.2f);
    }

    public NetworkWorld Guest => _net[1].Network;

    /// <summary>How many objects the guest has made from a template that isn't a networked one.</summary>
    public int Elephants { get; private set; }

    public void Dispose()
    {
        _line.Dispose();
        _wire.Dispose();
        _net.Dispose();
    }

    private void AddElephant(Runtime runtime) => runtime.Content.AddTemplate("Elephant", _ => Elephants++);

    public void Spawn(ushort id, string template) => Post(MessageKind.Spawn, message =>
    {
        message.Value(id);
        message.Value(template.Aggregate(2166136261, (hash, letter) => (hash ^ letter) * 16777619));
        message.Value((ushort)0);
        message.Value(Vector3.Zero);
        message.Value(Quaternion.Identity);
        message.Value(0);
        message.Value("");
        message.Value(false);
        message.Value((ushort)0);
        message.Value((ushort)0);
    });

    private void Post(MessageKind kind, Action<NetSerializer> write)
    {
        var message = new NetSerializer();
        message.Value((byte)kind);
        write(message);
        _line.Post(message.Written);
    }

    public void Run(float seconds)
    {
        var datagram = new byte[2048];
        for (var left = seconds; left > 0; left -= TestRuntime.FrameTime)
        {
            var clock = Connection.Milliseconds(_net[1].Clock.RealTime);
            while (_wire.Receive(datagram) is > 0 and var length)
                _line.Receive(datagram.AsSpan(0, length), _net[1].Clock.RealTime, clock, out _);
            _line.Send(_wire, _net[1].Clock.RealTime, clock, []);
            _net.Step();
        }
    }
}
