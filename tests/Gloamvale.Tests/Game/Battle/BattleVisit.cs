using Gloamvale.Engine.Network.Transport;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Levels.Arenas;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Wire.Api;

namespace Gloamvale.Tests.Game.Battle;

/// <summary>Whole games that go from the menu into one battle, by way of its lobby. The first one hosts.</summary>
internal sealed class BattleVisit : IDisposable
{
    public const string Menu = Scenes.MenuScene;

    private readonly List<TestGame> _games = [];
    private readonly PvPBattleSettings _battle;

    public BattleVisit(
        int players = 2, PvPBattleSettings? battle = null, Func<int, string?>? folder = null, Action<Runtime>? prepare = null,
        bool isDeveloper = false)
    {
        _battle = battle ?? PvPBattleSettings.Default with { TeamSize = (players + 1) / 2 };
        Net = new TestNetwork(players, joins: false, make: () =>
        {
            _games.Add(new TestGame(folder?.Invoke(_games.Count), prepare, isDeveloper: isDeveloper));
            return _games[^1].Test;
        });
        Lobby = new TestLobby(_battle, Net);
        foreach (var (player, game) in _games.Index())
        {
            game.LoadWithWindows(Scenes.LoadingScene);
            game.Runtime.Scenes.Add(new TestRuntime.InlineScene(Scenes.Level1PvP, scene =>
            {
                scene.Container.BindInstance<IRelaySession>(new TestRelay(Net, player));
                scene.Container.BindInstance(Lobby.For(player));
                new Level1PvPScene().Build(scene);
            }));
            game.LoadWithWindows(Menu);
        }
    }

    public TestNetwork Net { get; }

    public TestLobby Lobby { get; }

    public TestGame Game(int player) => _games[player];

    public PvPModeController Mode(int player) => _games[player].Get<PvPModeController>();

    public PvPMatch? Match(int player) => Net[player].Network.Only<PvPMatch>();

    public string SceneOf(int player) => Net[player].Scenes.Active.Name;

    /// <summary>What the menu does when the player has chosen a battle.</summary>
    public void Enter(int player)
    {
        var role = player == 0 ? PvPRole.Host : PvPRole.Client;
        _games[player].Get<PvPBattleTickets>().Begin(new(role, Lobby.Info(), "here", null, PvPMatchVia.Open, 0), Lobby.For(player));
        _games[player].Get<GameProgressCtrl>().ContinueLevel(PvPMaps.Get(_battle.Map).SceneName);
        Arrive(player);
    }

    public void EnterAll()
    {
        for (var player = 0; player < _games.Count; player++)
            Enter(player);
        Net.Until(() => _games.Index().All(game => Match(game.Index) is not null && Mode(game.Index).Phase == PvPModePhase.InMatch));
    }

    /// <summary>Loads the arena, as the loading window does.</summary>
    public void Arrive(int player)
    {
        Net.Until(() => !_games[player].Get<SceneController>().IsChangingScene);
        _games[player].Get<SceneController>().LoadLevelToLoad().Activate();
        Net.Step(2);
    }

    public void Cut(int player)
    {
        Lobby.Unreached.Add(player);
        foreach (var line in LinesOf(player))
            Net.Relay.Cut.Add(line);
    }

    public void Mend(int player)
    {
        Lobby.Unreached.Remove(player);
        foreach (var line in LinesOf(player))
            Net.Relay.Cut.Remove(line);
    }

    public void Dispose() => Net.Dispose();

    private static IEnumerable<ushort> LinesOf(int player) => Enumerable.Range(0, 10).Select(join => (ushort)(player + 10 * join));
}

/// <summary>The lobby of one battle, as the server keeps it.</summary>
internal sealed class TestLobby(PvPBattleSettings battle, TestNetwork net)
{
    private readonly Dictionary<string, string> _data = new()
    {
        [LobbyKeys.MatchId] = "match",
        [LobbyKeys.TeamSize] = battle.TeamSizeText,
        [LobbyKeys.Mode] = battle.ModeText,
        [LobbyKeys.Map] = battle.MapText,
    };

    public HashSet<int> Unreached { get; } = [];

    /// <summary>How many results the server refuses, as if it were busy.</summary>
    public int RefusedResults { get; set; }

    /// <summary>Whether the server has dropped the lobby, whose result it keeps for a minute.</summary>
    public bool IsForgotten { get; set; }

    /// <summary>How often players have asked for it.</summary>
    public int Questions { get; private set; }

    public bool IsLocked { get; private set; }

    public bool IsClosed { get; private set; }

    public string? Result
    {
        get
        {
            if (IsLocked && net.Relay.LongestHostSilence > LobbyResults.SecondsWithoutHost)
                _data.TryAdd(LobbyKeys.Result, LobbyResults.HostGone);
            return _data.GetValueOrDefault(LobbyKeys.Result);
        }
    }

    public PvPLobbyInfo Info()
    {
        _ = Result;
        return new() { Id = "lobby", HostId = "player0", Data = new Dictionary<string, string>(_data) };
    }

    public IPvPLobbyApi For(int player) => new Api(this, player, net[player].Scheduler);

    private sealed class Api(TestLobby lobby, int player, Scheduler scheduler) : IPvPLobbyApi
    {
        public string PlayerId => $"player{player}";

        /// <summary>A closed lobby can only be read if it has a result. For an answer a game waits three seconds.</summary>
        public async Task<PvPLobbyInfo?> GetAsync(string lobbyId)
        {
            lobby.Questions++;
            for (var waited = 0; waited < 30 && lobby.Unreached.Contains(player); waited++)
                await scheduler.Delay(0.1f, TimeKind.Real);
            return await Ask(() => lobby.IsForgotten || (lobby.IsClosed && lobby.Result is null) ? null : lobby.Info());
        }

        public Task SetDataAsync(string lobbyId, string key, string value) => key == LobbyKeys.Result && lobby.RefusedResults-- > 0
            ? Task.FromException(new IOException("busy"))
            : Ask(() => key != LobbyKeys.Result || lobby.Result is null ? lobby._data[key] = value : "");

        public Task LockAsync(string lobbyId) => Ask(() => lobby.IsLocked = true);

        public Task LeaveAsync(PvPLobbyInfo info) => Ask(() => lobby.IsClosed |= player == 0);

        public Task<bool> HeartbeatAsync(string lobbyId, IReadOnlyCollection<string>? present) =>
            Ask(() => !lobby.IsForgotten && lobby.Result != LobbyResults.HostGone);

        public Task<PvPLobbyInfo> CreateAsync(PvPNewBattle battle) => throw new NotSupportedException();

        public Task<PvPJoinResult> JoinAsync(string lobbyId, string? password) => throw new NotSupportedException();

        public Task<IReadOnlyList<PvPLobbyInfo>> QueryOpenAsync(string appVersion) => throw new NotSupportedException();

        private Task<T> Ask<T>(Func<T> ask) =>
            lobby.Unreached.Contains(player) ? Task.FromException<T>(new IOException("no network")) : Task.FromResult(ask());
    }
}
