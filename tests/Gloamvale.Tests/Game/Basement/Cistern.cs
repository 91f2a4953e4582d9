/*
 * Starts a game in the second level for the basement tests and gives them short ways to its
 * solver, player, neighbour and settings. The constructor does the whole set-up, after which a
 * test sends moves through Play, lets time pass with Run and looks at the scene with Named.
 * Disposing it disposes the game it holds.
 */
using System.Collections;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Tests.Game.Basement;

/// <summary>Level 2 with its real player, at the moment at which the quest has begun.</summary>
internal sealed class Cistern : IDisposable
{
    public Cistern(DifficultyMode mode = DifficultyMode.Normal, string? dataFolder = null)
    {
        Game = new TestGame(dataFolder);
        // The tutorial flag and the difficulty go in before the load, so that the level starts
        // with them.
        Game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        Game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        Game.Test.Load(Scenes.Level2);
        Solver = new Solver(Game.Runtime);
        // Without a wait for the first active task, a test could ask for tasks before the quest
        // has any.
        Game.Test.Until(() => Game.Runtime.ActiveTasks().Count > 0);
    }

    public TestGame Game { get; }

    public Solver Solver { get; }

    public PlayerControllerNew Player => Game.Get<PlayerControllerNew>();

    public Neighbor Neighbor => Game.Get<NpcLevelSpawner>().Neighbor!;

    public DifficultySettings Tuning => Game.Get<DifficultyDataHolder>().GetCurrentDifficultySettings;

    /// <summary>The same without the probe, which might find the player at any moment.</summary>
    public static Cistern Quiet(DifficultyMode mode = DifficultyMode.Normal, string? dataFolder = null)
    {
        var cistern = new Cistern(mode, dataFolder);
        cistern.Named("Probe").IsActive = false;
        return cistern;
    }

    public SceneObject Named(string name) => Game.Runtime.Scenes.Active.Find(name)!;

    public T Named<T>(string name) where T : class => Named(name).Require<T>();

    /// <summary>
    /// Invariant formatting keeps the decimal point in the script under every culture: 0.25 must
    /// not become 0,25.
    /// </summary>
    public void Place(float x, float y, float z, float yaw = 0) =>
        Game.Play(FormattableString.Invariant($"place {x} {y} {z} {yaw} 0\nwait 0.1"));

    public void Run(float seconds) => Game.Test.Run(seconds);

    public void Play(params IEnumerable[] moves) => Array.ForEach(moves, move => Game.Play(move));

    public void Dispose() => Game.Dispose();
}
