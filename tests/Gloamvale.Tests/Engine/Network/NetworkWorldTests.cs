namespace Gloamvale.Tests.Engine.Network;

public sealed class NetworkWorldTests
{
    [Fact]
    public void TheHostIsApprovedThenStartsThenConnects()
    {
        using var net = new TestNetwork(players: 1, joins: false);
        List<string> order = [];
        var network = net[0].Network;
        network.Approve = request =>
        {
            order.Add($"approve {request.Client}, {network.Clients.Count} there");
            return null;
        };
        network.ServerStarted += () => order.Add("started");
        network.ClientConnected += id => order.Add($"connected {id}");
        network.Stopped += wasHost => order.Add($"stopped {wasHost}");

        Assert.True(net.Start(0));
        Assert.False(net.Start(0));
        network.ShutDown();
        net.Step();
        Assert.Equal(["approve 0, 0 there", "started", "connected 0", "stopped True"], order);
        Assert.False(network.IsListening);
    }

    [Fact]
    public void EverybodyHearsTheHostsStepsInTheirOrder()
    {
        using var net = new TestNetwork(players: 3, delay: 0.05f, loss: 0.2f, prepare: Diary.Template);
        var diary = Diary.Spawn(net[0], begin: diary =>
        {
            diary.Score.Value = 1;
            diary.Title.Value = "Apples";
        });
        diary.Score.Value = 2;
        diary.Score.Value = 3;
        diary.Broken.Add(7);
        diary.Tell(10);
        diary.Score.Value = 4;
        diary.TellOne(2, 11);
        diary.Object.Destroy();

        net.Run(1);
        string[] heard = ["score 1 3", "broken 7", "heard 10", "score 3 4"];
        Assert.Equal(["spawned 1 Apples 0", "score 1 2", "score 2 3", "broken 7", "heard 10", "score 3 4", "despawned"],
            Diary.Of(net.Test(0)));
        Assert.Empty(net[0].Network.All<Diary>());
        Assert.Equal(["spawned 1 Apples 0", .. heard, "despawned"], Diary.Of(net.Test(1)));
        Assert.Equal(["spawned 1 Apples 0", .. heard, "heard 11", "despawned"], Diary.Of(net.Test(2)));
    }

    [Fact]
    public void ALateJoinerFindsEverythingInSpawnOrderBeforeHeIsConnected()
    {
        using var net = new TestNetwork(players: 2, delay: 0.05f, prepare: Diary.Template, joins: false);
        net.Start(0);
        var first = Diary.Spawn(net[0]);
        var second = Diary.Spawn(net[0]);
        (first.Score.Value, second.Title.Value) = (5, "Second");
        second.Broken.Add(1);

        List<string> order = [];
        net[1].Network.ClientConnected += id =>
        {
            order.AddRange(net[1].Network.All<Diary>().Select(diary => $"{diary.Score.Value} {diary.Title.Value} {diary.Broken.Count}"));
            order.Add($"connected {id}");
        };
        net[0].Network.ClientConnected += id => Diary.Spawn(net[0], id);
        net.Start(1);
        net.Until(() => net[1].Network.Of<Diary>(1) is not null);
        second.Broken.Add(2);
        net.Run(0.5f);

        Assert.Equal(["5  0", "-1 Second 1", "connected 1"], order);
        Assert.Equal(["spawned 5  0", "spawned -1 Second 1", "spawned -1  0", "broken 2"], Diary.Of(net.Test(1)));
        Assert.True(net[1].Network.Of<Diary>(1)!.IsOwner);
    }

    [Fact]
    [MayLog("Only the owner", "Only the host may call")]
    public void OnlyWhoMayWriteAndCallDoesSo()
    {
        using var net = new TestNetwork(players: 3, prepare: Diary.Template);
        Diary.Spawn(net[0], owner: 1);
        net.Run(0.2f);
        var (owner, other) = (net[1].Network.Only<Diary>()!, net[2].Network.Only<Diary>()!);

        other.Ask(1.5f);
        other.AskAsOwner(1, Vector3.UnitY, "no");
        other.Tell(3);
        owner.AskAsOwner(2, Vector3.UnitY, "yes");
        owner.IsCrouched.Value = true;
        owner.Steps.Add(1);
        net.Run(0.2f);
        owner.Steps.Add(2);
        Assert.Throws<InvalidOperationException>(() => other.IsCrouched.Value = true);
        Assert.Throws<InvalidOperationException>(() => owner.Score.Value = 1);
        net.Run(0.2f);

        Assert.Equal(["asked 1.5 by 2", "crouched True", "owner says 2 1 yes", "step 1", "step 2"], Diary.Of(net.Test(0))[1..].Order());
        Assert.Equal(["crouched True", "step 1", "step 2"], Diary.Of(net.Test(2))[1..]);
    }

    [Fact]
    public void CallsAndChangesDuringASpawnArriveAfterTheObject()
    {
        using var net = new TestNetwork(players: 2, prepare: Diary.Template);
        Diary.Spawn(net[0], begin: diary =>
        {
            diary.Score.Value = 1;
            diary.Tell(5);
            Diary.Spawn(net[0], begin: inner => inner.Title.Value = "inner");
            diary.Score.Value = 2;
        });
        Diary.Spawn(net[0], begin: diary => diary.Object.Destroy());
        net.Run(0.2f);
        Assert.Equal(["spawned 1  0", "heard 5", "spawned -1 inner 0", "score 1 2", "spawned -1  0", "despawned"], Diary.Of(net.Test(1)));
        Assert.Equal(2, net[0].Network.All<Diary>().Count);
    }

    [Fact]
    public void AListenerThatThrowsKeepsNothingFromTheOthers()
    {
        using var net = new TestNetwork(players: 2, prepare: Diary.Template);
        var diary = Diary.Spawn(net[0]);
        net.Run(0.2f);
        foreach (var player in (int[])[0, 1])
        {
            net[player].Network.Only<Diary>()!.Score.Changed += (_, _) => throw new InvalidOperationException("Oops");
            net[player].Network.Only<Diary>()!.Score.Changed += (_, now) => net[player].Log.Info($"diary: after all {now}");
        }

        diary.Score.Value = 1;
        diary.Tell(2);
        net.Run(0.2f);
        Assert.All([0, 1], player =>
        {
            Assert.Equal(["score -1 1", "after all 1", "heard 2"], Diary.Of(net.Test(player))[1..]);
            Assert.Single(net.Test(player).TakeExceptions());
        });
    }

    [Fact]
    public void AHostMayLeaveWhileAGuestConnects()
    {
        using var net = new TestNetwork(players: 2, prepare: Diary.Template, joins: false);
        net[0].Network.ClientConnected += id =>
        {
            Diary.Spawn(net[0], id);
            if (id != 0)
                net[0].Network.ShutDown();
        };
        List<string> order = [];
        ushort line = 1;
        net[1].Network.ClientConnected += id => order.Add($"connected {id}");
        net[1].Network.ClientDisconnected += id => order.Add($"disconnected {id}");
        net[1].Network.Stopped += _ => order.Add($"again {net.Start(1, ++line)}");
        net.Start(0);
        net.Start(1);
        net.Run(1.5f);
        Assert.Equal(["connected 1", "disconnected 1", "again True"], order);
        Assert.False(net[0].Network.IsListening);
        Assert.True(net[1].Network is { IsListening: true, IsConnected: false });

        // There is no host any more, so that the second attempt to join ends by itself.
        net.Until(() => order.Count > 4, seconds: 60);
        Assert.Equal(["disconnected 2", "again True"], order[3..]);
    }

    [Fact]
    public void OnlyInAMatchTheGameRunsOnWithoutTheFocus()
    {
        using var net = new TestNetwork(players: 1, joins: false);
        net[0].SetFocus(false);
        net.Run(1);
        Assert.Equal(0, net[0].Clock.Time);
        net.Start(0);
        net.Run(1);
        Assert.Equal(1, net[0].Clock.Time, precision: 3);
        net[0].Network.ShutDown();
        net.Run(1);
        Assert.Equal(1, net[0].Clock.Time, tolerance: 0.03);
    }
}
