using Gloamvale.Benchmarks.Online;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Attacks.Match;

internal sealed class ObjectFlood : IAttack
{
    private const double LongestFrame = 100;

    public string Attempt => "A host shows his guest as many objects at once as he can";

    public Task<Outcome> RunAsync()
    {
        using var round = new MatchRound(seed: 1, new PvPBattleSettings(1, PvPModeId.CaptureConsole, PvPMapId.City));
        var (host, guest) = (round.Games[0], round.Games[1]);

        // After three seconds the guest has loaded the code and the models of such objects.
        round.Run(3);
        var objects = host.Need<PvPObjects>();
        var count = 0;
        try
        {
            while (count < 2 * NetworkWorld.MostObjects)
            {
                var item = objects.Make<PvPItemPickup>(PvPItemPickup.TemplateKey, new Vector3(count % 30, 0.3f, count / 30 % 30));
                item.InitOnHost(PvPItemId.Apple, point: 0, static () => { });
                host.Network.Spawn(item.Object);
                count++;
            }
        }
        catch (InvalidOperationException)
        {
            // The host has reached the limit.
        }

        var longest = 0.0;
        for (var frame = 0; frame < 500; frame++)
        {
            round.Relay.Advance(Clock.FixedStep);
            host.Step(Clock.FixedStep);
            var began = ThreadClock.Milliseconds;
            guest.Step(Clock.FixedStep);
            longest = Math.Max(longest, ThreadClock.Milliseconds - began);
        }

        var seen = guest.Network.All<PvPItemPickup>().Count;
        return Task.FromResult(new Outcome(
            longest < LongestFrame && seen >= count, $"he sees {seen}, and his longest frame takes {longest:0} ms"));
    }
}
