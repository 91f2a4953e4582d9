/*
 * Plays whole matches over a bad line and counts the faults that stand for a suspicion of
 * cheating. Run goes through the pairs of map and mode by seed, and for each match hooks a Trouble
 * into the round's steps before Play runs it to the end. Trouble disturbs a random guest every few
 * seconds, adds up the time played and listens in on the host's judgement of each pose. Only
 * suspicions decide the result; doubted poses are just printed.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// <c>honest [MINUTES [FIRST SEED]]</c>: test players play whole matches in every arena over 300 ms there and back with 10 % loss. Now and
/// then a line breaks for a moment, or the host hangs, puts a player back or stuns him. No player may be suspected of cheating.
/// It also counts the poses that the host didn't believe, and which left a player where he was.
/// </summary>
public sealed class HonestBenchmark : IBenchmark
{
    private const float OneWay = 0.15f;
    private const float Loss = 0.1f;
    private const float TroubleEvery = 3;

    public string Name => "honest";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        int[] given = [.. arguments.Select(int.Parse)];
        var (wanted, seed) = (given.Length > 0 ? given[0] : 1000, given.ElementAtOrDefault(1));
        // One entry for each mode of each map, so that consecutive seeds cover them all in turn.
        var battles = PvPMaps.Playable.SelectMany(map => map.Modes.Select(mode => new PvPBattleSettings(4, mode, map.Id))).ToArray();
        var (minutes, faults) = (0.0, 0);
        // These are minutes of all guests together, so a match of 10 minutes with 7 guests adds
        // 70. The match that passes the mark is still played out.
        for (; minutes < wanted; seed++)
        {
            using var round = new MatchRound(seed, battles[seed % battles.Length], line: (OneWay, Loss));
            var trouble = new Trouble(round, new Random(seed));
            round.Stepped += trouble.Step;
            // Keeps only the faults whose text names a speed or something bad; others don't count
            // here.
            var found = round.Play().Watch.Faults.Where(fault => fault.Contains("speed:") || fault.Contains("bad_")).ToList();
            (minutes, faults) = (minutes + trouble.Seconds / 60, faults + found.Count);
            Console.WriteLine($"Seed {seed}, {battles[seed % battles.Length]}: {minutes:0} minutes so far, {found.Count} suspicions, "
                + $"{trouble.Doubts.Count} of {trouble.Poses} poses doubted");
            foreach (var fault in found.Take(10).Concat(trouble.Doubts.Take(5)))
                Console.WriteLine($"    {fault}");
        }

        return faults == 0;
    }

    private sealed class Trouble(MatchRound round, Random random)
    {
        /// <summary>
        /// Seconds left until the line of each guest is joined again.
        /// </summary>
        private readonly Dictionary<ushort, float> _loose = [];
        private readonly HashSet<ClientNetworkTransform> _watched = [];
        private float _next = TroubleEvery;

        /// <summary>How long the guests have played so far, all together.</summary>
        public double Seconds { get; private set; }

        public int Poses { get; private set; }

        public List<string> Doubts { get; } = [];

        public void Step()
        {
            // The host is among the clients, so he is taken off. The guests' numbers run from 1 to
            // this count.
            var guests = round.Games[0].Network.Clients.Count - 1;
            Seconds += guests * Clock.FixedStep;
            foreach (var player in round.Games[0].Network.All<ClientNetworkTransform>())
            {
                // Add is true only for a player not seen before. Wrapping one twice would count
                // each of his poses twice.
                if (_watched.Add(player))
                    Watch(player);
            }

            // Walks over a copy, since the body changes the dictionary.
            foreach (var (line, left) in _loose.ToList())
            {
                // The remaining time is stored first; only when it has run out is the entry
                // removed and the line joined.
                if ((_loose[line] = left - Clock.FixedStep) <= 0 && _loose.Remove(line))
                    round.Relay.Cut.Remove(line);
            }

            _next -= Clock.FixedStep;
            // Without guests the timer stays run out, so the first trouble comes as soon as there
            // is one.
            if (_next > 0 || guests < 1)
                return;

            _next = TroubleEvery;
            var guest = (ushort)random.Next(1, guests + 1);
            // A guest in any other state is left alone, and the next try comes only after the full
            // interval, as the timer is already set.
            if (round.Games[0].Network.Of<NetPlayerState>(guest) is not { State: PlayerNetState.Normal } victim)
                return;

            switch (random.Next(4))
            {
                case 0:
                    round.Relay.Cut.Add(guest);
                    // Less than 1.5 seconds. If the line is cut already, the new time replaces the
                    // old one.
                    _loose[guest] = random.NextSingle() * 1.5f;
                    break;
                case 3:
                    round.HangHost(random.NextSingle() * 3);
                    break;
                case 1:
                    // His own object is also the target, so he is put where the host has him,
                    // whatever his own game says by then.
                    victim.Object.Require<NetPlayerController>().TeleportOnHost(victim.Object);
                    break;
                default:
                    victim.TryStunByThrowOnHost(NetworkWorld.HostId, PvPItemId.Apple);
                    break;
            }
        }

        private void Watch(ClientNetworkTransform player)
        {
            // Without a judgement there is nothing to wrap. The player is already in _watched, so
            // this isn't tried again.
            if (player.Believes is not { } believes)
                return;

            // Puts a counter around the host's own judgement and returns its answer unchanged, so
            // that listening in doesn't alter the match.
            player.Believes = feet =>
            {
                Poses++;
                var isBelieved = believes(feet);
                if (!isBelieved)
                    Doubts.Add($"{player.Owner} at {round.Games[0].Clock.Time:F2}: seen at {player.Object.Position}, says "
                        + $"{feet}{(round.Relay.Cut.Count > 0 ? ", with a loose cable" : "")}");
                return isBelieved;
            };
        }
    }
}
