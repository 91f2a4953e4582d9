using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Difficulty;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.Story.People;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// A visit to the viewpoints of a level, after the tutorial and in the mode that has the most enemies. The story runs and everybody
/// goes about his business; they only leave the visitor alone.
/// </summary>
internal sealed class Tour(Bench bench)
{
    private const string Prefix = "Pt_View_";

    public static readonly IReadOnlyList<string> Levels = [Scenes.Level1, Scenes.Level2, Scenes.Level3];

    private Scene Scene => bench.Runtime.Scenes.Active;

    public string Company => $"{Awake<BaseAI>() + Awake<ProbeAI>()} enemies and {Awake<Npc>()} friends";

    /// <summary>Those that the arguments name, or else all.</summary>
    public static List<string> Chosen(IReadOnlyList<string> all, string[] arguments) =>
        [.. all.Any(arguments.Contains) ? all.Where(arguments.Contains) : all];

    public static string NameOf(SceneObject view) => view.Name[Prefix.Length..];

    /// <summary>Until its first picture.</summary>
    public void Load(string level)
    {
        bench.Runtime.Project.Resolve<GlobalDataHolder>().Data.isTutorialActive = false;
        bench.Runtime.Project.Resolve<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Insane);
        bench.Load(level);
    }

    /// <summary>Stands at each in turn, when what his coming has set off is over. Arguments that are no levels choose among them.</summary>
    public IEnumerable<SceneObject> Viewpoints(string[] arguments)
    {
        var (scene, wanted) = (Scene, arguments.Except(Levels).ToList());
        Settle(() => bench.Runtime.ActiveTasks().Count > 0);
        scene.Container.TryResolve<Level2NeighborCaller>()?.CallNeighbor();
        foreach (var (view, _) in scene.Container.Resolve<LevelModel>().All(Prefix))
        {
            if (wanted.Count > 0 && !wanted.Contains(NameOf(view)))
                continue;

            StandAt(view);
            bench.Skip(bench.Runtime.FramesFor(1));
            Settle();
            if (Scene != scene)
                throw new InvalidOperationException($"The level has ended at {view.Name}.");

            StandAt(view);
            yield return view;
            if (ReadyCondition.Hindrance(bench.Runtime) is { } hindrance)
                throw new InvalidOperationException($"What was measured at {view.Name} doesn't count: {hindrance}.");
        }
    }

    private int Awake<T>()
        where T : Component => Scene.GetAll<T>().Count(somebody => somebody.IsLive);

    private void StandAt(SceneObject view)
    {
        Scene.GetAll<BaseAI>().ForEach(enemy => enemy.SetIgnorePlayer(true));
        Scene.GetAll<IPlaceable>()[0].Place(view.Position, view.Angles.Y, Rotations.Signed(view.Angles.X));
    }

    private void Settle(Func<bool>? condition = null) => bench.Skip(new Solver(bench.Runtime).Settle(condition));
}
