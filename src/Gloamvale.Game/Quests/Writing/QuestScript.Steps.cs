using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Nodes;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.People;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Quests.Writing;

// What a quest can do. Every node of the library that has a plain way in is a step too.
public abstract partial class QuestScript
{
    /// <summary>The term, or those that are it with 1, 2, 3 …, in the HUD's main line. The next step waits for the last.</summary>
    public static Step Say(Value<string> lines, Value<string>? speaker = null) =>
        new SayNode { Lines = lines, Speaker = speaker is null ? null : Maybe(speaker) };

    public static Step Toast(Value<string> term) => new ShowPopupTextNode { Text = term };

    /// <summary>A hint on the HUD, for as long as the task is active.</summary>
    public static Step Teach(ScreenHintType slot, Value<string> term) => new ShowScreenHintNode { HintType = slot, Message = term };

    /// <summary>Takes the hint away before its task ends.</summary>
    public static Step Untaught(ScreenHintType slot) => new HideScreenHintNode { HintType = slot };

    /// <summary>Marks it; meanwhile, for as long as the task is active.</summary>
    public static Step Marker(Value<string> name)
    {
        var show = new ShowHelpMarkerNode { Target = Maybe(name) };
        return ((Step)show).UndoneBy(new HideHelpMarkerNode { Target = show.Marked });
    }

    /// <summary>Waits until nobody is after the player, unless told otherwise.</summary>
    public static Step Play<TFilm>(CinematicSource source = CinematicSource.QuestCustom, bool evenIfChased = false)
        where TFilm : CinematicScript
    {
        var play = new PlayCinematicNode { CinematicTemplate = CinematicScript.KeyOf<TFilm>(), CinematicSource = source };
        return new Step(from => from.Then(play)) { Wait = evenIfChased ? null : (Step)new WaitUntilNode { Condition = !IsChased } };
    }

    public static Step Play<TFilm>(TutorialCinematicConfig config, CinematicSource source = CinematicSource.QuestCustom)
        where TFilm : CinematicScript =>
        new PlayTutorialCinematicNode { CinematicTemplate = CinematicScript.KeyOf<TFilm>(), CinematicSource = source, ConfigType = config };

    public static Step Sound(Value<string> path, Value<string>? at = null) =>
        new PlaySoundFromAudioSystemNode { AudioClip = path, Transform = at is null ? null : Named(at) };

    public static Step Give(ItemType item, int amount = 1) => new AddBackpackItem { ItemType = item, Amount = amount };

    /// <summary>Nothing is taken from a player who has fewer.</summary>
    public static Step Take(ItemType item, int amount = 1) => new RemoveBackpackItem { ItemType = item, Amount = amount };

    public static Step Set(string flag) => new SetPropertyNode<bool> { PropertyName = flag, PropertyValue = true };

    /// <summary>A group is there once, however often a flow comes by.</summary>
    public static Step Spawn(Value<SpawnType> group) => new SpawnViewsNode { SpawnType = group, IsOnce = true };

    public static Step Despawn(Value<SpawnType> group) => new DespawnViewsNode { SpawnType = group };

    /// <summary>Sends a spawned thing back to its pool, if it is there.</summary>
    public static Step Remove(Value<string> name) => new PushView { View = Maybe(name).As<Ui.Framework.Views.View>() };

    public static Step Show(Value<string> name) => new ActivateNode { Target = Named(name) };

    public static Step Hide(Value<string> name) => new ActivateNode { Target = Named(name), IsActive = false };

    /// <summary>Whether the player can use it.</summary>
    public static Step Enable(Value<string> name, bool isEnabled = true) =>
        new SetInteractableEnableStateNode { Target = BearerOf<IInteractable>(name), EnableState = isEnabled };

    public static Step Open(WindowType window) => new OpenWindowNode { WindowType = window };

    public static Step UntilClosed(WindowType window) => new WaitForWindowToCloseNode { WindowType = window };

    public static Step LookAt(Value<string> name) => new PlayerLookAtNode { Target = Named(name) };

    /// <summary>Not while the player is without control: whatever took it will give it back.</summary>
    public static Step LookInTheFaceOf(Value<string> person) => If(
        Service<PlayerStateHolder>().Ask(static player => !player.HasState(PlayerState.IsControlDisabled)),
        new PlayerLookAtNode { Target = Named(person).Ask(static place => place.GetInChildren<Npc>()?.Object.Find(Npc.Face) ?? place) });

    public static Step SpawnPoint(PlayerSpawnPointType point) => new SetPlayerSpawnPointNode { SpawnPoint = point };

    public static Step SetPlayer(PlayerState state, bool isOn = true) => new SetPlayerState { State = state, Value = isOn };

    /// <summary>For a quest that must be completed before its last steps.</summary>
    public static Step CompleteQuest() => new(static from => QuestWiring.Advance(from, QuestStatus.Completed));

    public static Step Wait(float seconds) => new DelayNode { Seconds = seconds };

    public static Step Until(Ending ending)
    {
        var wait = new WaitForConditionNode { Condition = ending.AsOne() };
        return new Step(from =>
        {
            var (begin, end) = (from.InTurn(), from.Out.Node.Graph.Add(wait).InTurn());
            begin.Next().Then(wait);
            Step.Beside(ending.Helpers, begin.Next(), end.Next(), wait.IsWaiting);
            return end.Next();
        }).UndoneBy(Step.Through(wait.Cancel));
    }

    /// <summary>The steps after it run each time the player uses the object.</summary>
    public static Step EachUse(Value<string> name)
    {
        var uses = new OnInteractedNode { Target = Named<IInteractable>(name) };
        return ((Step)uses).UndoneBy(Step.Through(uses.Stop));
    }

    /// <summary>Several steps as one.</summary>
    public static Step Steps(params Step[] steps) => new(from => Step.Chain(from, steps));

    /// <summary>The flow goes on after them, or at once.</summary>
    public static Step If(Value<bool> condition, params Step[] steps) => If(condition, steps, []);

    public static Step If(Value<bool> condition, Step[] then, Step[] otherwise) => new(from =>
    {
        var branch = from.If(condition);
        return Step.Chain(branch.True, then).Then(Step.Chain(branch.False, otherwise).Then(new MergeNode()));
    });

    /// <summary>The flow goes on only if the condition holds, and else ends with these steps.</summary>
    public static Step OnlyIf(Value<bool> condition, params Step[] otherwise) => new(from =>
    {
        var branch = from.If(condition);
        Step.Chain(branch.False, otherwise);
        return branch.True;
    });

    /// <summary>The next step doesn't wait for them.</summary>
    public static Step Aside(params Step[] steps) => new(from =>
    {
        Step.Chain(from, steps);
        return null;
    });

    /// <summary>One more of them each time a flow comes, round and round.</summary>
    public static Step InRotation(params Step[] steps) => new(from =>
    {
        var turn = -1;
        var (choice, merge) = (from.Do(() => turn++, "Next turn").Switch(new Value<int>(() => turn % steps.Length)), new MergeNode());
        foreach (var (index, step) in steps.Index())
            step.After(choice.Case(index)).Then(merge);
        return merge;
    });

    /// <summary>Calls a component of the named object, or of one of its children.</summary>
    public static Step Do<T>(Value<string> name, Action<T> action)
        where T : class => Light.Action(action, Named<T>(name), $"Do with {name}");

    /// <summary>Calls a service of the level.</summary>
    public static Step Do<T>(Action<T> action)
        where T : class => Light.Action(action, Service<T>(), $"Do with {typeof(T).Name}");

    /// <summary>Keeps the marker or the arrow on the task's target, and finds the next of its name when that has gone.</summary>
    internal static Step[][] PointersOf(TaskBuilder task, Value<bool> isActive)
    {
        if (task.TargetName is not { } name)
            return [];

        var marker = task.IsMarked ? new ShowHelpMarkerNode { Target = Maybe(name) } : null;
        var follow = new Step(from =>
        {
            var again = from.Then(new MergeNode());
            IFlowSource shown = marker is null ? again.Then(new SetHelpArrowTargetNode(Maybe(name))) : again.Then(marker);
            IFlowSource gone = shown.Then(new WaitUntilGoneNode { Target = Maybe(name), Name = name, Matters = isActive }).If(isActive);
            (marker is null ? gone : gone.Then(new HideHelpMarkerNode { Target = marker.Marked })).Then(again);
            return null;
        });
        return [[marker is null ? follow : follow.UndoneBy(new HideHelpMarkerNode { Target = marker.Marked })]];
    }
}
