using System.Collections;
using Gloamvale.Engine.Network.Transport;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Levels.Arenas;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Scripting;
using Gloamvale.Wire;

namespace Gloamvale.Benchmarks.Online;

internal sealed record MatchReport(MatchResult Result, MatchEndReason Reason, int Red, int Green, MatchWatch Watch);

/// <summary>One match of whole games in this process, over a bad line. Test players play it to its end.</summary>
internal sealed class MatchRound : IDisposable
{
    private const float LongestMatch = 500;

    private static readonly ArenaScene[] Arenas =
        [new Level1PvPScene(), new Level2PvPScene(), new Level3PvPScene(), new MarsCityPvPScene()];

    private readonly List<Runtime> _games = [];
    private readonly Stack<IDisposable> _opened = [];
    private readonly string _folder = Directory.CreateTempSubdirectory("gloamvale-match-").FullName;
    private readonly MatchWatch _watch = new();
    private float _hangFor;
    private float _hung;

    /// <param name="seed">The same seed gives the same match.</param>
    /// <param name="battle">The mode, the place and the number of players.</param>
    /// <param name="host">The first player's game, if it needs a window. Otherwise it is made here, like those of the others.</param>
    /// <param name="line">Seconds each way, and the share that is lost each way; 150 ms there and back and 5 % if not given.</param>
    public MatchRound(int seed, PvPBattleSettings battle, Runtime? host = null, (float Delay, float Loss)? line = null)
    {
        var (delay, loss) = line ?? (0.075f, 0.05f);
        Relay = new MemoryRelay(seed) { Delay = delay, Loss = loss };

        // Neighbouring seeds give similar first numbers, so they are spread.
        var chance = new Random(unchecked((int)(seed * 2654435761)));
        var weapons = 0;
        for (ushort player = 0; player < battle.MaxPlayers; player++)
        {
            var runtime = player == 0 && host is not null ? host : Open(player, seed * 100 + player);
            _games.Add(runtime);
            _watch.Listen(runtime, player);
            runtime.Network.OpenWire = Relay.Open;
            runtime.Scenes.Add(new Place(Arenas[(int)battle.Map], new Line(Relay, player)));
            runtime.Scenes.Load(Arenas[(int)battle.Map].Name);
        }

        Until(() => _games.TrueForAll(game => game.Find<PvPArenaSession>() is not null), 60);
        if (chance.Next(2) == 1 && battle.Mode != PvPModeId.Siege)
            _games[0].Network.ServerStarted += SeatHostOnTheOtherSide;
        foreach (var (player, runtime) in _games.Index())
        {
            var session = runtime.Need<PvPArenaSession>();
            (session.Settings, session.PlayerId) = (battle, $"player{player}");

            // Players are armed in pairs, one of each team. Half of the pairs are new players, who have no gun yet.
            if (player % 2 == 0)
                weapons = chance.Next(2) * chance.Next(PvPWeapons.AllMask + 1);
            session.WeaponMask = (ushort)weapons;
            (player == 0 ? session.HostAsync() : session.JoinAsync("ABC123")).Forget(runtime.Log);
            Until(() => runtime.Network.Of<NetPlayerState>((ulong)player) is not null, 10);
        }
    }

    /// <summary>After each step of all games.</summary>
    public event Action? Stepped;

    public MemoryRelay Relay { get; }

    public IReadOnlyList<Runtime> Games => _games;

    public MatchReport Play()
    {
        List<IEnumerator> players = [.. _games.Select(game =>
            new ScriptCommands(game, words: GameScripts.Vocabulary()).FramesOf(ScriptLine.Parse("battle").Single()).GetEnumerator())];
        Until(() => players.Count(player => player.MoveNext()) == 0, LongestMatch);

        var ends = _games.ConvertAll(game => game.Network.Only<PvPMatch>() is { } match
            ? (match.Result, match.EndReason, match.ScoreRed, match.ScoreGreen) : default);
        if (ends.Distinct().Count() > 1)
            _watch.Faults.Add($"The players don't agree: {string.Join(", ", ends)}");
        var (result, reason, red, green) = ends[0];
        return new MatchReport(result, reason, red, green, _watch);
    }

    public void Dispose()
    {
        while (_opened.TryPop(out var opened))
            opened.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    public void Until(Func<bool> condition, float seconds)
    {
        for (var frame = 0; !condition(); frame++)
        {
            if (frame * Clock.FixedStep > seconds)
            {
                _watch.Faults.Add($"Nothing came of it in {seconds} s");
                return;
            }

            Run(Clock.FixedStep);
        }
    }

    public void Run(float seconds)
    {
        for (var left = seconds; left > 0; left -= Clock.FixedStep)
        {
            Relay.Advance(Clock.FixedStep);
            foreach (var runtime in _games)
            {
                var isHost = runtime == _games[0];
                if (isHost && (_hung += Clock.FixedStep) < _hangFor)
                    continue;

                runtime.Step(isHost ? _hung : Clock.FixedStep);
                _watch.Look(runtime);
                if (isHost)
                    _hung = _hangFor = 0;
            }
            Stepped?.Invoke();
        }
    }

    /// <summary>The host's game stands still for so long, and then makes up for it in one long frame.</summary>
    public void HangHost(float seconds) => _hangFor = seconds;

    /// <summary>
    /// Lets the host play for the green team, as he has an advantage that must not always be red's. Only in a siege it is, whose guards are
    /// red: there the mode itself must make up for it. A player who comes back gets his old team, so he comes and goes here, after somebody
    /// else has taken the first seat.
    /// </summary>
    private void SeatHostOnTheOtherSide()
    {
        var roster = _games[0].Need<PvPSpawner>().Roster;
        foreach (var (client, player) in new[] { (ulong.MaxValue - 1, "somebody"), (ulong.MaxValue, "player0") })
            roster.Assign(client, player, out _, out _);
        roster.Remove(ulong.MaxValue - 1);
        roster.Remove(ulong.MaxValue);
    }

    private Runtime Open(int player, int seed)
    {
        var runtime = new Runtime(new RuntimeOptions
        {
            DataFolder = Path.Combine(_folder, $"{player}"),
            ContentFolder = ContentFolder.Find(),
            Seed = seed,
            IsRepeatable = true,
        });
        _opened.Push(runtime.Enter());
        _opened.Push(runtime);
        GameSetup.Start(runtime);
        return runtime;
    }

    private sealed class Place(ArenaScene arena, IRelaySession relay) : SceneDefinition
    {
        public override string Name => arena.Name;

        public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => arena.PrepareAsync(runtime, progress);

        public override void Build(Scene scene)
        {
            scene.Container.BindInstance(relay);
            arena.Build(scene);
        }
    }

    private sealed class Line(MemoryRelay relay, ushort number) : IRelaySession
    {
        public string JoinCode => "ABC123";

        public string Region => "here";

        public RelayAccess Access => relay.AccessOf(number, $"player{number}");

        public Task<string> HostAsync(int maxPlayers, string? region = null) => Task.FromResult(JoinCode);

        public Task JoinAsync(string joinCode) => Task.CompletedTask;
    }
}
