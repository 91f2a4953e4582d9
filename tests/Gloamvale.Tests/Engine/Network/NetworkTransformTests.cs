using Gloamvale.Engine.Network;

namespace Gloamvale.Tests.Engine.Network;

public sealed class NetworkTransformTests
{
    [Fact]
    public void APoseKeepsItsPlaceAndTurn()
    {
        var random = new Random(1);
        Span<byte> bytes = stackalloc byte[PoseRecord.Bytes];
        for (var i = 0; i < 1000; i++)
        {
            var pose = new PoseRecord((ushort)i, 65535, random.InsideUnitSphere() * 300,
                Rotations.FromAngles(random.Between(0, 360), random.Between(0, 360), random.Between(0, 360)), i % 8);
            pose.Write(bytes);
            var read = PoseRecord.Read(bytes);
            Assert.Equal((pose.Id, pose.Time, pose.Teleports), (read.Id, read.Time, read.Teleports));
            Assert.InRange(Vector3.Distance(pose.Position, read.Position), 0, 0.01f);
            Assert.InRange(Rotations.Between(pose.Rotation, read.Rotation), 0, 0.5f);
        }
    }

    [Theory]
    [InlineData("Mover")]
    [InlineData("Lift")]
    public void AMovementIsSeenSmoothlyByTheOthers(string template)
    {
        using var net = new TestNetwork(players: 3, delay: 0.075f, loss: 0.05f, prepare: Diary.Template);
        var (mover, watcher) = template == "Mover" ? (1, 2) : (0, 1);
        net[0].Network.SpawnFor(template == "Mover" ? 1ul : 0, Diary.Make(net[0], template, new Vector3(1, 2, 3)));
        net.Run(0.5f);
        var transform = net[mover].Network.Only<NetworkTransform>()!;
        var seen = net[watcher].Network.Only<NetworkTransform>()!.Object;
        Assert.Equal(new Vector3(1, 2, 3), seen.Position);

        // 4 m/s for 5 s; each frame is to show about as much of the way as any other.
        var (before, longest) = (seen.Position, 0f);
        for (var frame = 0; frame < 250; frame++)
        {
            transform.Object.Position += new Vector3(0.08f, 0, 0);
            net.Step();
            longest = Math.Max(longest, Vector3.Distance(before, seen.Position));
            before = seen.Position;
        }

        Assert.InRange(longest, 0.08f, 0.2f);
        Assert.InRange(Vector3.Distance(transform.Object.Position, seen.Position), 0.5f, 2f);
        net.Run(0.6f);
        Assert.InRange(Vector3.Distance(transform.Object.Position, seen.Position), 0, 0.011f);

        transform.Teleport(new Vector3(-50, 0, 0), Rotations.FromAngles(0, 90));
        for (var frame = 0; frame < 50; frame++)
        {
            net.Step();
            Assert.True(seen.Position.X is > 20 or < -49.9f, $"{seen.Position}");
        }

        Assert.InRange(Rotations.Between(Rotations.FromAngles(0, 90), seen.Rotation), 0, 0.5f);
    }

    [Fact]
    public void AfterTheHostHungARunnersPosesNeverGoBackToWhereHeLastStood()
    {
        using var net = new TestNetwork(delay: 0.05f, prepare: Diary.Template);
        net[0].Network.SpawnFor(1, Diary.Make(net[0], "Mover"));
        net.Run(0.5f);
        var (runner, heard) = (net[1].Network.Only<ClientNetworkTransform>()!.Object, new List<float>());
        net[0].Network.Only<ClientNetworkTransform>()!.Believes = feet =>
        {
            heard.Add(feet.X);
            return true;
        };

        // The runner stops for a moment, and all his poses reach the host in one frame.
        for (var frame = 0; frame < 60; frame++)
        {
            runner.Position += Vector3.UnitX * (frame is > 10 and < 30 ? 0 : 0.1f);
            net.Relay.Advance(TestRuntime.FrameTime);
            net.Test(1).Step();
        }
        net[0].Step(60 * TestRuntime.FrameTime);

        Assert.InRange(heard[^1], 3, 5);
        Assert.Equal(heard.Order(), heard);
    }

    /// <summary>The first pose after a hitch is soon followed by the next, which may lie a whole step away.</summary>
    [Fact]
    public void ARunnersReckonedPlaceStaysNearTheRealOneThoughHisGameStutters()
    {
        const float Speed = 7;
        using var net = new TestNetwork(delay: 0.05f, prepare: Diary.Template);
        net[0].Network.SpawnFor(1, Diary.Make(net[0], "Mover"));
        net.Run(0.5f);
        var (runner, heard) = (net[1].Network.Only<NetworkTransform>()!.Object, net[0].Network.Only<NetworkTransform>()!);
        var now = 0f;
        for (var frame = 0; frame < 1000; frame++)
        {
            var seconds = frame % 50 == 0 ? 0.1f : 0.004f;
            now += seconds;
            runner.Position = Vector3.UnitX * Speed * MathF.Floor(now / Clock.FixedStep) * Clock.FixedStep;
            net.Relay.Advance(seconds);
            net[1].Step(seconds);
            net[0].Step(seconds);
            if (frame > 100)
                Assert.InRange(heard.Reckoned.X - runner.Position.X, -1.5f, 0.7f);
        }
    }

    [Fact]
    public void SteadyFramesAllocateNothing()
    {
        using var net = new TestNetwork(players: 4, delay: 0.03f, loss: 0.05f, prepare: Diary.Template);
        for (ulong player = 0; player < 4; player++)
            net[0].Network.SpawnFor(player, Diary.Make(net[0], "Mover"));
        net.Run(1);
        var movers = Enumerable.Range(0, 4)
            .Select(player => net[player].Network.Of<ClientNetworkTransform>((ulong)player)!.Object).ToList();
        var before = 0L;
        for (var frame = -200; frame < 300; frame++)
        {
            if (frame == 0)
                before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var mover in movers)
                mover.Position += new Vector3(0, 0, 0.05f);
            net.Step();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
