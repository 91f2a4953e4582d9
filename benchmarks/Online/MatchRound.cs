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

/// <summary>One match of whole games in this process, over a line as bad as 150 ms and 5 % loss. Test players play it to its end.</summary>
internal sealed class MatchRound : IDisposable
{
    private const float LongestMatch = 500;

    private static readonly ArenaScene[] Arenas = [new Level1PvPScene(), new Level2PvPScene(), new Level3PvPScene(), new MarsCityPvPScene()];

    private readonly MemoryRelay _relay;
    private readonly List<(Runtime Runtime, MainThreadScope Scope)> _games = [];
    private readonly string _folder = Directory.CreateTempSubdirectory("gloamvale-match-").FullName;
    private readonly List<string> _faults = [];
    private int _thefts;

    public MatchRound(int seed, PvPBattleSettings battle)
    {
        _relay = new MemoryRelay(seed) { Delay = 0.075f, Loss = 0.05f };
        for (ushort player = 0; player < battle.MaxPlayers; player++)
        {
            var runtime = new Runtime(new RuntimeOptions
            {
                DataFolder = Path.Combine(_folder, $"{player}"),
                ContentFolder = ContentFolder.Find(),
                Seed = seed * 100 + player,
                IsRepeatable = true,
            });
            _games.Add((runtime, runtime.Enter()));
            Watch(runtime, player);
            runtime.Network.OpenWire = _relay.Open;
            GameSetup.Start(runtime);
            runtime.Scenes.Add(new Place(Arenas[(int)battle.Map], new Line(_relay, player)));
            runtime.Scenes.Load(Arenas[(int)battle.Map].Name);
        }

        Until(() => _games.TrueForAll(game => game.Runtime.Find<PvPArenaSession>() is not null), 60);
        foreach (var (player, (runtime, _)) in _games.Index())
        {
            var session = runtime.Need<PvPArenaSession>();
            (session.Settings, session.PlayerId) = (battle, $"player{player}");
            (player == 0 ? session.HostAsync() : session.JoinAsync("ABC123")).Forget(runtime.Log);
            Until(() => runtime.Network.Of<NetPlayerState>((ulong)player) is not null, 10);
        }
    }

    /// <summary>What went wrong, and how the match ended.</summary>
    public (List<string> Faults, string End) Play()
    {
        List<IEnumerator> players = [.. _games.Select(game =>
            new ScriptCommands(game.Runtime, words: GameScripts.Vocabulary()).FramesOf(ScriptLine.Parse("battle").Single()).GetEnumerator())];
        Until(() => players.Count(player => player.MoveNext()) == 0, LongestMatch);

        var ends = _games.ConvertAll(game => game.Runtime.Network.Only<PvPMatch>() is { } match
            ? $"{match.Result} {match.EndReason} {match.ScoreRed}:{match.ScoreGreen}" : "no match");
        if (ends.Distinct().Count() > 1)
            _faults.Add($"The players don't agree: {string.Join(", ", ends)}");
        return (_faults, $"{ends[0]} after {_thefts} thefts");
    }

    public void Dispose()
    {
        for (var i = _games.Count - 1; i >= 0; i--)
        {
            _games[i].Runtime.Dispose();
            _games[i].Scope.Dispose();
        }
        Directory.Delete(_folder, recursive: true);
    }

    private void Watch(Runtime runtime, int player) => runtime.Log.Written += entry =>
    {
        _thefts += player == 0 && entry.Text.Contains(" taken by=") ? 1 : 0;

        // The host warns when somebody moves or shoots as no honest player can.
        var isSuspicion = entry.Kind == LogKind.Warning && (entry.Text.Contains("speed:") || entry.Text.Contains("bad_"));
        if (entry.Exception is not null || entry.Kind == LogKind.Error || isSuspicion)
            _faults.Add($"Player {player}: {entry.Text} {entry.Exception}");
    };

    private void Until(Func<bool> condition, float seconds)
    {
        for (var frame = 0; !condition(); frame++)
        {
            if (frame * Clock.FixedStep > seconds)
            {
                _faults.Add($"Nothing came of it in {seconds} s");
                return;
            }

            _relay.Advance(Clock.FixedStep);
            foreach (var (runtime, _) in _games)
                runtime.Step(Clock.FixedStep);
        }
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
