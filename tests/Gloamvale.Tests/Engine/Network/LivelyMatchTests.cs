namespace Gloamvale.Tests.Engine.Network;

public sealed class LivelyMatchTests
{
    /// <summary>Objects come, change and go at random, and so do players.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AfterManyRandomChangesAllPlayersHaveTheSameMatch(int seed)
    {
        using var net = new TestNetwork(players: 5, delay: 0.06f, loss: 0.15f, seed, Diary.Template);
        var random = new Random(seed);
        ushort line = 10;
        for (var step = 0; step < 1500; step++)
        {
            Act();
            net.Step(random.Next(3));
        }

        net.Until(() => Enumerable.Range(1, 4).All(player => net[player].Network.IsConnected || !net[player].Network.IsListening));
        net.Run(2);
        var host = Match(0);
        Assert.True(host.Count > 5);
        Assert.Contains(Enumerable.Range(1, 4), player => net[player].Network.IsConnected);
        for (var player = 1; player < 5; player++)
        {
            if (net[player].Network.IsListening)
                Assert.Equal(host, Match(player));
        }

        void Act()
        {
            var (network, guest) = (net[0].Network, random.Next(1, 5));
            var diaries = network.All<Diary>();
            var any = diaries.Count > 0 ? diaries[random.Next(diaries.Count)] : null;
            switch (random.Next(12))
            {
                case 0 or 1:
                    Diary.Spawn(net[0], network.Clients[random.Next(network.Clients.Count)], diary => diary.Score.Value = random.Next(100));
                    break;
                case 2:
                    any?.Object.Destroy();
                    break;
                case 3 or 4:
                    any?.Score.Value = random.Next(100);
                    break;
                case 5:
                    any?.Title.Value = $"Title {random.Next(100)}";
                    break;
                case 6:
                    any?.Broken.Add(random.Next(100));
                    break;
                case 7:
                    any?.Tell(random.Next(100));
                    break;
                case 8 when net[guest].Network.All<Diary>() is { Count: > 0 } seen:
                    seen[^1].Ask(1);
                    if (seen[^1].IsOwner)
                        seen[^1].IsCrouched.Value = random.Next(2) == 0;
                    break;
                case 9 when random.Next(8) == 0 && !net[guest].Network.IsShuttingDown:
                    if (net[guest].Network.IsListening)
                        net[guest].Network.ShutDown();
                    else
                        net.Start(guest, ++line);
                    break;
            }
        }

        List<string> Match(int player) =>
        [
            .. net[player].Network.All<Diary>().ToList().ConvertAll(diary =>
                $"{diary.Owner} {diary.Score} {diary.Title} {diary.IsCrouched} "
                    + $"{string.Join(',', Enumerable.Range(0, diary.Broken.Count).Select(i => diary.Broken[i]))}"),
        ];
    }
}
