using Gloamvale.Engine.Drawing.Gpu;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.World.Flows;

/// <summary>The graphs that most usable things share. Each gives the object its flow and its graph.</summary>
public static class FlowPatterns
{
    private const string Closed = InteractableFlowStateNames.Closed;
    private const string Opened = InteractableFlowStateNames.Opened;
    private const string Locked = InteractableFlowStateNames.Locked;
    private const string Moving = "Moving";

    /// <summary>A lid or a switch, between two local angles. With a code it begins "Locked", and asks for it once.</summary>
    public static InteractableFlow AddTurningFlow(
        this SceneObject part, Vector3 closed, Vector3 opened, string sound = WorldSounds.Lid, float seconds = 0.4f, string? code = null) =>
        part.AddToggle(
            closed, opened, sound, code,
            angles => new SetLocalRotationNode { Rotation = angles },
            angles => new AnimateLocalRotationNode { Rotation = angles, Duration = seconds });

    /// <summary>A drawer or a hatch, between two local positions.</summary>
    public static InteractableFlow AddSlidingFlow(
        this SceneObject part, Vector3 closed, Vector3 opened, string sound = WorldSounds.Drawer, float seconds = 0.4f) =>
        part.AddToggle(
            closed, opened, sound, code: null,
            place => new SetLocalPositionNode { Position = place },
            place => new AnimateLocalPositionNode { Position = place, Duration = seconds });

    /// <summary>A push button, which only clicks. What it does is up to the flow's listeners.</summary>
    public static InteractableFlow AddButtonFlow(this SceneObject part, string sound = WorldSounds.Button)
    {
        part.Add(new GraphOwner(new FlowGraph("Button", graph =>
            graph.Add(new InteractableFlowNode()).OnInteract.Then(new SoundHereNode(sound)))));
        return part.Add(new InteractableFlow());
    }

    private static InteractableFlow AddToggle(
        this SceneObject part, Vector3 closed, Vector3 opened, string sound, string? code,
        Func<Vector3, LocalPoseNode> set, Func<Vector3, LocalPoseNode> animate)
    {
        var flow = part.Add(new InteractableFlow(code is null ? Closed : Locked)).AddDoorStates().AddStateIfDoesNotExist(Moving);
        if (code is not null)
            flow.AddStateIfDoesNotExist(Locked, SpecialButtonStates.UseKey);
        part.Add(new GraphOwner(new FlowGraph("Toggle", graph =>
        {
            var events = graph.Add(new InteractableFlowNode());
            var state = graph.Add(new InteractableFlowGetStateNode()).State;
            var posed = events.OnInitialize.Switch(state);
            posed.Case(Opened).Then(set(opened));
            posed.Else.Then(set(closed));

            var pressed = events.OnInteract.Switch(state);
            var opening = Move(pressed.Case(Closed), opened, Opened);
            Move(pressed.Case(Opened), closed, Closed);
            if (code is not null)
                pressed.Case(Locked).Then(new EnterCodeLockNode { Code = code }).Unlocked.Then(opening);
        })));
        return flow;

        // Presses during the movement find it in neither state, and do nothing.
        ActionNode Move(FlowOutput from, Vector3 pose, string state)
        {
            var begin = from.Then(new InteractableFlowSetStateNode { State = Moving });
            begin.Then(new SoundHereNode(sound)).Then(animate(pose)).Then(new InteractableFlowSetStateNode { State = state });
            return begin;
        }
    }

    private sealed class SoundHereNode(string sound) : ActionNode
    {
        [Inject] private readonly IAudioSystem _audio = null!;

        protected override void Run(ref Flow flow) => _audio.PlaySound3DAtPosition(sound, Agent.Position);
    }
}
