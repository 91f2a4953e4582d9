using Gloamvale.Engine.Network;
using Gloamvale.Engine.Network.Transport;

namespace Gloamvale.Tests.Engine.Network;

/// <summary>A player with a valid line who sends whatever he likes.</summary>
public sealed class RogueClientTests
{
    [Fact]
    public void APlayerIsOnlyBelievedTheIdThatHisProofIsFor()
    {
        using var net = new TestNetwork(players: 2, joins: false);
        List<string> decisions = [];
        net[0].Network.Approve = request =>
        {
            string[] ids = ["player1", "player2", ""];
            decisions.Add(string.Join(' ', ids.Where(request.Proves)));
            return request.Client == 2 ? "full" : null;
        };
        net.JoinAll();
        Assert.Equal(["player1 player2 ", "player1"], decisions);

        net[1].Network.ShutDown();
        net.Run(0.2f);
        net.Start(1, line: 2);
        List<ulong> lost = [];
        net[1].Network.ClientDisconnected += lost.Add;
        net.Until(() => !net[1].Network.IsListening, seconds: 1);
        Assert.Equal("full", net[1].Network.DisconnectReason);
        Assert.False(net[1].Network.HasHostLeft);
        Assert.Equal([2ul], lost);
        Assert.Equal([0ul], net[0].Network.Clients);
    }

    [Fact]
    public void AFloodOfCallsEndsTheConnection()
    {
        using var net = new TestNetwork(players: 2, prepare: Diary.Template);
        Diary.Spawn(net[0], owner: 1);
        net.Run(0.2f);
        for (var call = 0; call < 290; call++)
            net[1].Network.Only<Diary>()!.Ask(call);
        net.Run(0.2f);
        Assert.Equal(2, net[0].Network.Clients.Count);

        for (var call = 0; call < 20; call++)
            net[1].Network.Only<Diary>()!.Ask(call);
        net.Run(0.2f);
        Assert.Equal([0ul], net[0].Network.Clients);
        Assert.Equal(("flood", false), (net[1].Network.DisconnectReason, net[1].Network.HasHostLeft));
    }

    /// <summary>The messages are sealed with the right key, so that only their own checks keep them out of the game.</summary>
    [Fact]
    public void NonsenseFromAnAdmittedClientIsDropped()
    {
        using var net = new TestNetwork(players: 1, prepare: Diary.Template);
        var diary = Diary.Spawn(net[0]);
        var own = Diary.Make(net[0], "Mover");
        var random = new Random(1);
        for (ushort line = 1; line <= 200; line++)
        {
            var access = net.Relay.AccessOf(line);
            using var wire = net.Relay.Open(access);
            using var rogue = new Connection(access.Key, line, isHost: false, now: 0);
            rogue.Post([(byte)MessageKind.Join, .. access.Proof]);
            for (var message = 0; message < 100; message++)
            {
                var bytes = new byte[random.Next(40)];
                random.NextBytes(bytes);
                if (bytes.Length > 5)
                {
                    bytes[0] = (byte)random.Next(10);
                    bytes[1] = (byte)random.Next(3);
                    bytes[2] = 0;
                    bytes[3] = 0;
                    bytes[4] = (byte)random.Next(6);
                }

                rogue.Post(bytes);
            }

            var poses = new byte[random.Next(100)];
            random.NextBytes(poses);
            rogue.Send(wire, now: 0, clock: 0, poses);
            net.Step(2);
        }

        Assert.Equal((-1, "", false, 0), (diary.Score.Value, diary.Title.Value, diary.IsCrouched.Value, diary.Broken.Count));
        Assert.DoesNotContain(Diary.Of(net.Test(0)), line => line.Contains("NaN") || line.StartsWith("owner"));
        Assert.Single(net[0].Network.All<Diary>());
        own.Destroy();
    }
}
