using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class HonestRunnerTests
{
    [Fact]
    public void WhoRunsFiveMinutesOnABadLineIsNeverSentBack()
    {
        using var net = new TestNetwork(players: 2, delay: 0.075f, loss: 0.05f, prepare: runtime =>
            runtime.Content.AddNetworkTemplate("Runner", root => root.Add<ClientNetworkTransform>()));
        net[0].Network.SpawnFor(1, net[0].Content.Require<Template>("Runner").Instantiate(net[0].Scenes.Active.Container));
        net.Until(() => net[1].Network.Of<ClientNetworkTransform>(1) is not null);
        var (runner, seen) = (net[1].Network.Of<ClientNetworkTransform>(1)!.Object, net[0].Network.Of<ClientNetworkTransform>(1)!.Object);

        var (check, config, random) = (new PvPSpeedCheck(), PvPMatchConfig.Defaults, new Random(1));
        var way = Vector3.UnitX;
        for (var frame = 0; frame < 300 / TestRuntime.FrameTime; frame++)
        {
            // Now and then the cable is loose for half a second.
            if (frame % 500 == 0)
                net.Relay.Cut.Add(1);
            else if (frame % 500 == 25)
                net.Relay.Cut.Clear();
            if (frame % 25 == 0)
                way = Vector3.Transform(Vector3.UnitX, Rotations.FromAngles(0, random.Between(0, 360)));
            runner.Position += way * config.MoveSpeed * TestRuntime.FrameTime;
            net.Step();
            Assert.True(
                check.Sample(seen.Position, net[0].Clock.Time, config.MaxSpeed, out var moved, out var allowed),
                $"{moved} m, where {allowed} were allowed, at {frame * TestRuntime.FrameTime} s");
        }
    }
}
