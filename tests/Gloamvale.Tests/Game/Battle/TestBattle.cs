/*
 * Builds one game per player over a shared TestNetwork, loads the same arena into each and lets
 * them join one match. The constructor binds a TestRelay, builds the arena and fills in the
 * session before anybody joins, since joining goes through that session. Tests then look at a game
 * by its player's index.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Levels.Arenas;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Tests.Game.Battle;

/// <summary>Whole games in one arena, on a line within this process. The first one hosts.</summary>
public sealed class TestBattle : IDisposable
{
    /// <summary>
    /// Indexed by the number of the PvPMapId, so the order here must follow that enum.
    /// </summary>
    private static readonly ArenaScene[] Arenas =
        [new Level1PvPScene(), new Level2PvPScene(), new Level3PvPScene(), new MarsCityPvPScene()];

    private readonly List<Scene> _scenes = [];

    public TestBattle(int players = 2, PvPBattleSettings? settings = null, float delay = 0, float loss = 0, bool joins = true)
    {
        var battle = settings ?? PvPBattleSettings.Default;
        // The network must not connect the games itself: Join does it below, through the sessions
        // of scenes that don't exist yet.
        Net = new TestNetwork(players, delay, loss, make: () => new TestGame().Test, joins: false);
        for (var i = 0; i < players; i++)
        {
            // A for loop has a single variable, and a lambda that ran later would see its last
            // value; the copy keeps each relay with its own player.
            var player = i;
            _scenes.Add(Net.Test(i).Load(
                scene =>
                {
                    scene.Container.BindInstance<IRelaySession>(new TestRelay(Net, player));
                    Arenas[(int)battle.Map].Build(scene);
                },
                "Arena"));
            Session(i).Settings = battle;
            (Session(i).PlayerId, Session(i).Nickname) = ($"player{i}", $"Player {i}");
        }

        for (var i = 0; joins && i < players; i++)
            Join(i);
    }

    public TestNetwork Net { get; }

    public NetworkWorld Network(int player) => Net[player].Network;

    public T Get<T>(int player) => _scenes[player].Container.Resolve<T>();

    public PvPArenaSession Session(int player) => Get<PvPArenaSession>(player);

    public PvPMatch Match(int player) => Network(player).Only<PvPMatch>()!;

    /// <summary>One player as another one sees him.</summary>
    public NetPlayerState Player(int player, int seenBy) => Network(seenBy).Of<NetPlayerState>((ulong)player)!;

    /// <summary>
    /// Player 0 hosts and must come before the others. Returns only when the player's own state has
    /// reached his game.
    /// </summary>
    public void Join(int player)
    {
        Assert.True(Net.Test(player).Await(player == 0 ? Session(0).HostAsync() : Session(player).JoinAsync("ABC123")));
        Net.Until(() => Network(player).Of<NetPlayerState>((ulong)player) is not null);
    }

    public void Dispose() => Net.Dispose();
}
