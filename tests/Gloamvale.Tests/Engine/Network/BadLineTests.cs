using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Tests.Engine.Network;

/// <summary>Matches over a line with 75 ms and 5 % loss each way, or worse.</summary>
public sealed class BadLineTests
{
    private const float Delay = 0.075f;
    private const float Loss = 0.05f;

    [Fact]
    public void NineteenOfTwentyCallsArriveWithin130Ms()
    {
        using var net = new TestNetwork(players: 2, Delay, Loss, prepare: Diary.Template);
        var diary = Diary.Spawn(net[0]);
        net.Run(1);

        List<int> frames = [];
        for (var call = 0; call < 500; call++)
        {
            diary.Tell(call);
            var frame = 0;
            for (var heard = $"heard {call}"; Diary.Of(net.Test(1))[^1] != heard; frame++)
                net.Step();
            frames.Add(frame);
            net.Step(call % 5);
        }

        frames.Sort();
        var slowest = frames[frames.Count * 19 / 20] * TestRuntime.FrameTime;
        Assert.True(slowest <= 0.13f, $"{slowest} s");
    }

    [Fact]
    public void ALateJoinerSoonHasAHundredObjects()
    {
        using var net = new TestNetwork(players: 2, Delay, Loss, prepare: Diary.Template, joins: false);
        net.Start(0);
        for (var i = 0; i < 100; i++)
            Diary.Spawn(net[0], begin: diary => diary.Title.Value = "What a long title for a diary of so few days");
        net.Start(1);
        net.Until(() => net[1].Network.IsConnected, seconds: 0.6f);
        Assert.Equal(100, net[1].Network.All<Diary>().Count);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ALineThatBreaksForThreeSecondsLosesNothing(ushort line)
    {
        using var net = new TestNetwork(players: 2, Delay, Loss, prepare: Diary.Template);
        net[0].Network.SecondsToReturn = 0;
        var diary = Diary.Spawn(net[0]);
        net.Run(0.5f);
        net.Relay.Cut.Add(line);
        for (var second = 0; second < 3; second++)
        {
            diary.Tell(second);
            net.Run(1.1f);
        }

        net.Relay.Cut.Clear();
        net.Run(0.5f);
        Assert.Equal(["heard 0", "heard 1", "heard 2"], Diary.Of(net.Test(1))[1..]);
    }

    [Fact]
    [MayLog("needs an access of its own")]
    public void WhoLosesTheHostCanStillReadTheMatch()
    {
        using var net = new TestNetwork(players: 3, Delay, Loss, prepare: Diary.Template);
        Diary.Spawn(net[0], owner: 1);
        net.Run(0.5f);
        List<string> onHost = [];
        List<string> onClient = [];
        net[0].Network.ClientDisconnected += id => onHost.Add($"{id}, {net[0].Network.All<Diary>().Count} left");
        net[1].Network.ClientDisconnected += id => onClient.Add($"{id}, {net[1].Network.All<Diary>().Count} left");
        net[1].Network.Stopped += wasHost => onClient.Add($"stopped {wasHost}, {net[1].Network.All<Diary>().Count} left");

        net.Relay.Cut.Add(1);
        net.Run(4.5f);
        Assert.Empty(onHost.Concat(onClient));
        net.Run(1);
        Assert.Equal(["1, 0 left"], onHost);
        Assert.Equal(["1, 1 left", "stopped False, 0 left"], onClient);
        Assert.False(net[1].Network.HasHostLeft);
        Assert.Equal([0ul, 2ul], net[0].Network.Clients);

        net.Relay.Cut.Clear();
        Assert.False(net.Start(1));
        Assert.True(net.Start(1, line: 9));
        net.Until(() => net[1].Network.IsConnected, seconds: 1);
        Assert.Equal(9ul, net[1].Network.LocalId);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(8, false)]
    [InlineData(8, false, 4)]
    public void WhoWantsToJoinWhileTheHostHangsGetsInOnlyIfHeStillWaits(float seconds, bool waits, int others = 0)
    {
        using var net = new TestNetwork(players: 2 + others, joins: false);
        foreach (var player in Enumerable.Range(2, others).Prepend(0))
        {
            net.Start(player);
            net.Until(() => net[player].Network.IsConnected);
        }
        List<ulong> came = [];
        net[0].Network.ClientConnected += came.Add;
        net.Start(1);
        net.Hang(0, seconds);
        net.Run(0.5f);
        Assert.Equal(waits, net[1].Network.IsConnected);
        Assert.Equal(waits ? [1ul] : [], came);
    }

    [Fact]
    public void WhatAHostHasSentBeforeHeLeavesStillArrives()
    {
        using var net = new TestNetwork(players: 2, Delay, loss: 0.3f, prepare: Diary.Template);
        var diary = Diary.Spawn(net[0]);
        net.Run(0.5f);
        diary.Tell(1);
        net[0].Network.ShutDown();
        Assert.True(net[0].Network is { IsListening: true, IsShuttingDown: true });
        net.Run(1.1f);
        Assert.False(net[0].Network.IsListening);
        Assert.False(net[1].Network.IsListening);
        Assert.True(net[1].Network.HasHostLeft);
        Assert.Equal(["heard 1", "despawned"], Diary.Of(net.Test(1))[1..]);
    }

    [Fact]
    public void AMatchEndsWithItsScene()
    {
        using var net = new TestNetwork(players: 2, prepare: Diary.Template);
        Diary.Spawn(net[0]);
        net.Run(0.2f);
        List<int> left = [];
        net[1].Network.ClientDisconnected += _ => left.Add(net[1].Network.All<Diary>().Count);
        net.Test(0).Load(_ => { });
        net.Run(0.2f);
        Assert.Equal([1], left);
        Assert.False(net[0].Network.IsListening);
    }

    [Fact]
    public void TheHostsClockIsReckonedCloselyAndNeverTurnsBack()
    {
        using var net = new TestNetwork(players: 2, Delay, Loss, joins: false);
        net.Test(0).Run(100);
        net.JoinAll();
        var before = 0.0;
        for (var frame = 0; frame < 500; frame++)
        {
            net.Step();
            Assert.InRange(net[1].Network.ServerTime - before, frame == 0 ? 0 : 0.0195, 200);
            before = net[1].Network.ServerTime;
            Assert.InRange(net[1].Network.ServerTime - net[0].Network.ServerTime, -0.04, 0.04);
        }

        Assert.InRange(net[1].Network.RoundTripMs(0), 130, 200);
        Assert.InRange(net[0].Network.RoundTripMs(1), 130, 200);
        Assert.Equal(-1, net[0].Network.RoundTripMs(5));
    }

    /// <summary>On a machine that can't keep up, a game's seconds are longer than another's.</summary>
    [Theory]
    [InlineData(0.02f, 0.007f)]
    [InlineData(0.007f, 0.02f)]
    public void ASlowGameStillKnowsTheTime(float hostFrame, float clientFrame)
    {
        using var net = new TestNetwork(players: 2);
        for (var frame = 0; frame < 1000; frame++)
        {
            net.Relay.Advance(TestRuntime.FrameTime);
            net[0].Step(hostFrame);
            net[1].Step(clientFrame);
            Assert.InRange(net[1].Network.ServerTime - net[0].Network.ServerTime, -0.7, 0.7);
        }

        Assert.InRange(net[0].Network.RoundTripMs(1), 0, 100);
        Assert.InRange(net[1].Network.RoundTripMs(0), 0, 100);
    }

    [Fact]
    public void RepeatedForgedAndCutDatagramsChangeNothing()
    {
        using var net = new TestNetwork(players: 2, prepare: Diary.Template, joins: false);
        var random = new Random(1);
        foreach (var player in (int[])[0, 1])
            net[player].Network.OpenWire = access => new SpoiltWire(net.Relay.Open(access), random);
        net.JoinAll();
        var diary = Diary.Spawn(net[0]);
        for (var call = 0; call < 200; call++)
        {
            diary.Tell(call);
            net.Step();
        }

        net.Run(1);
        Assert.Equal(Enumerable.Range(0, 200).Select(call => $"heard {call}"), Diary.Of(net.Test(1))[1..]);
    }

    /// <summary>Sends every datagram twice, and a spoilt copy or pure noise with it.</summary>
    private sealed class SpoiltWire(IDatagramWire inner, Random random) : IDatagramWire
    {
        private const int CopiesEach = 10;

        public bool IsHostSilent => inner.IsHostSilent;

        public double Silence => inner.Silence;

        public bool HasFailed => inner.HasFailed;

        public void Update(double now) => inner.Update(now);

        public int Receive(Span<byte> buffer) => inner.Receive(buffer);

        public void Dispose() => inner.Dispose();

        public void Send(ReadOnlySpan<byte> datagram)
        {
            // The spoilt copies go first: after the real datagram its number is known, and they would be refused unread.
            for (var copy = 0; copy < CopiesEach; copy++)
            {
                byte[] spoilt = [.. datagram];
                if (random.Next(4) == 0)
                    random.NextBytes(spoilt);
                spoilt[random.Next(spoilt.Length)] ^= (byte)random.Next(1, 256);
                spoilt[0] = (byte)DatagramKind.Sealed;
                inner.Send(spoilt.AsSpan(0, random.Next(2) == 0 ? spoilt.Length : random.Next(spoilt.Length)));
            }

            inner.Send(datagram);
            inner.Send(datagram);
        }
    }
}
