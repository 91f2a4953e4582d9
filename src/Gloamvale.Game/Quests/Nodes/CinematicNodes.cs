/*
 * Nodes that show a film or a cut scene made from a content template and hold the flow until it is
 * over. PlayCinematicNode.Play subscribes to the new cinematic, lets Prepare adapt it, starts it
 * and then waits on a local flag. The tutorial node overrides only Prepare, to choose the config
 * and to end the wait in its own way. PlayCutSceneNode has no flag and waits for the object's
 * destruction.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests.Nodes;

public class PlayCinematicNode : FlowNode, IFlowTarget, IFlowSource, ICheckedNode
{
    [Inject] private readonly Container _container = null!;

    /// <summary>A content key. With an empty one the flow goes on at once.</summary>
    public required Value<string> CinematicTemplate { get; init; }

    public Value<CinematicSource> CinematicSource { get; init; } = Cinematics.CinematicSource.QuestCustom;

    public FlowOutput Out => FlowOut();

    /// <summary>The level is back, behind the closing cover.</summary>
    public FlowOutput Ending => FlowOut();

    public FlowInput In => FlowIn(Play);

    public override string Title => $"Play {CinematicTemplate}";

    /// <summary>
    /// Looks only at keys typed into the node, and leaves out an empty one since Play accepts it. A
    /// missing template is the one mistake told for its key, because the other checks need its
    /// prototype.
    /// </summary>
    public IEnumerable<string> MistakesIn(Scene scene) => CinematicTemplate.TypedIn().Where(key => key.Length > 0).SelectMany(key =>
        !scene.Runtime.Content.Has<Template>(key) ? [$"has no template \"{key}\""]
        : GraphMistakes.Unbound(typeof(BaseCinematic), scene.Container)
            .Concat(scene.Runtime.Content.Require<Template>(key).Prototype.Get<Film>()?.MistakesIn(scene) ?? []));

    /// <param name="leave">Lets the flow go on, and leaves the cinematic as it is.</param>
    protected virtual void Prepare(BaseCinematic cinematic, Action leave)
    {
    }

    private async Task Play(Flow flow)
    {
        var token = Graph.Token;
        if (CinematicTemplate.Read() is [_, ..] key)
        {
            var (source, isOver) = (CinematicSource.Read(), false);
            var cinematic = Runtime.Content.Require<Template>(key).Instantiate(_container).Require<BaseCinematic>();
            cinematic.Ending += () => Ending.Call(flow);
            cinematic.CinematicEnd += () =>
            {
                isOver = true;
                // A QuestFinal cinematic isn't destroyed here, so its object outlives the wait.
                if (source != Cinematics.CinematicSource.QuestFinal)
                    cinematic.Object.Destroy();
            };
            // Comes before Play, so that an override can set the cinematic up and subscribe before
            // it starts.
            Prepare(cinematic, () => isOver = true);
            cinematic.Play(source);
            // The second test frees the flow when the cinematic is destroyed without a
            // CinematicEnd.
            await Runtime.Scheduler.Until(() => isOver || cinematic.IsDestroyed, token);
        }

        Out.Call(flow);
    }
}

public enum TutorialCinematicConfig
{
    Intro = 0,
    Drone = 1,
    End = 2,
}

public sealed class PlayTutorialCinematicNode : PlayCinematicNode
{
    [Inject] private readonly IConfigHolder _configs = null!;
    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly SceneController _scenes = null!;

    public required Value<TutorialCinematicConfig> ConfigType { get; init; }

    protected override void Prepare(BaseCinematic cinematic, Action leave)
    {
        var tutorial = cinematic as TutorialCinematic ?? throw new GraphException($"{cinematic.Object.Name} is no film of the tutorial.");
        tutorial.Init(ConfigType.Read() switch
        {
            TutorialCinematicConfig.Intro => _configs.CommonConfig.startCinematic,
            TutorialCinematicConfig.Drone => _configs.CommonConfig.midCinematic,
            TutorialCinematicConfig.End => _configs.CommonConfig.finalCinematic,
            _ => default,
        });
        // The leave action only sets the flag in Play: the flow goes on after Finish has returned,
        // and the film isn't destroyed by this handler.
        tutorial.TutorialEnd += () =>
        {
            FinishTutorialNode.Finish(_global, _scenes);
            leave();
        };
    }
}

public sealed class PlayCutSceneNode : AwaitedNode
{
    [Inject] private readonly Container _container = null!;

    /// <summary>A content key. With an empty one the flow goes on at once.</summary>
    public required Value<string> CutSceneTemplate { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        if (CutSceneTemplate.Read() is not ([_, ..] and var key))
            return;

        var cutScene = Runtime.Content.Require<Template>(key).Instantiate(_container).Require<CutScene>();
        // Completion destroys the object, and that destruction ends the wait below, whatever
        // causes it. Subscribed before Play, so that a scene which completes at once isn't missed.
        cutScene.CutSceneCompleteEvent += cutScene.Object.Destroy;
        cutScene.Play();
        await Runtime.Scheduler.Until(() => cutScene.IsDestroyed, Graph.Token);
    }
}
