using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.People;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// A visit to the viewpoints of a level, after the tutorial and in the mode that has the most enemies. The story runs and everybody
/// moves about as in play, but no enemy notices the player.
/// </summary>
internal sealed class Tour(Bench bench)
{
    private const string Prefix = "Pt_View_";
    private const int MostTries = 3;

    public static readonly IReadOnlyList<string> Levels = [Scenes.Level1, Scenes.Level1Minecraft, Scenes.Level2, Scenes.Level3];

    private Scene Scene => bench.Runtime.Scenes.Active;

    public string Company => $"{Awake<BaseAI>() + Awake<ProbeAI>()} enemies and {Awake<Npc>()} friends";

    /// <summary>The scenes that the arguments name; all if they name none.</summary>
    public static List<string> Chosen(IReadOnlyList<string> all, string[] arguments) =>
        [.. all.Any(arguments.Contains) ? all.Where(arguments.Contains) : all];

    public static string NameOf(SceneObject view) => view.Name[Prefix.Length..];

    /// <summary>Loads a level up to its first picture.</summary>
    /// <returns>How many milliseconds that took.</returns>
    public double Load(string level)
    {
        bench.StartServices();
        bench.Runtime.Project.Resolve<GlobalDataHolder>().Data.isTutorialActive = false;
        bench.Runtime.Project.Resolve<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Insane);
        return Bench.Milliseconds(() => bench.Load(level));
    }

    /// <summary>Measures at each viewpoint in turn, or only at those that the arguments name.</summary>
    public IEnumerable<(SceneObject View, T Result)> Visit<T>(string[] arguments, Func<SceneObject, T> measure)
    {
        var wanted = arguments.Except(Levels).ToList();
        bench.DrawFirstPictures();
        Settle(() => bench.Runtime.ActiveTasks().Count > 0);
        Scene.Container.TryResolve<Level2NeighborCaller>()?.CallNeighbor();
        return Scene.Container.Resolve<LevelModel>().All(Prefix).Select(node => node.Object)
            .Where(view => IsOpen(view) && (wanted.Count == 0 || wanted.Contains(NameOf(view))))
            .Select(view => (view, MeasureAt(view, measure)));
    }

    /// <summary>Measures after whatever the player's coming has triggered is over, and again if a film or a window came between.</summary>
    private T MeasureAt<T>(SceneObject view, Func<SceneObject, T> measure)
    {
        for (var tries = 1; ; tries++)
        {
            StandAt(view);
            bench.Skip(bench.Runtime.FramesFor(1));
            Settle();
            if (view.IsMissing())
                throw new InvalidOperationException($"The level has ended at {view.Name}.");

            StandAt(view);
            var result = measure(view);
            if (ReadyCondition.Hindrance(bench.Runtime) is not { } hindrance)
                return result;
            if (tries == MostTries)
                throw new InvalidOperationException($"Nothing can be measured at {view.Name}: {hindrance}.");
        }
    }

    /// <summary>Leaves out the sewers of the cardboard town, which are empty and closed.</summary>
    private bool IsOpen(SceneObject view) => Scene.Name != Scenes.Level1Minecraft || view.Position.Y > ViewBudget.SewerCeiling;

    private int Awake<T>()
        where T : Component => Scene.GetAll<T>().Count(somebody => somebody.IsLive);

    private void StandAt(SceneObject view)
    {
        Scene.GetAll<BaseAI>().ForEach(enemy => enemy.SetIgnorePlayer(true));
        Scene.GetAll<IPlaceable>()[0].Place(view.Position, view.Angles.Y, Rotations.Signed(view.Angles.X));
    }

    private void Settle(Func<bool>? condition = null) => bench.Skip(new Solver(bench.Runtime).Settle(condition));
}
