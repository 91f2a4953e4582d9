/*
 * Shows the player what to do next: timed lines in the HUD, spoken lines, lasting screen hints,
 * help markers, quest arrows and popup toasts. Each node reads its inputs when a flow reaches it
 * and hands the work to an injected service. Where a hint belongs to a quest or task, the ids come
 * from the flow, so a node has to be reached by a flow of the right quest. Nodes that take text
 * also list the terms a scene lacks through MistakesIn.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.People;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Shows a text in the HUD's main line for whole seconds. A newer message ends the wait for it.</summary>
public sealed class PromptMessageNode : AwaitedNode, ICheckedNode
{
    [Inject] private readonly ScreenHintsHandler _hints = null!;

    public required Value<string> Message { get; init; }

    public Value<float> Duration { get; init; } = 4;

    public Value<bool> WaitForComplete { get; init; } = false;

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingTerms(Message.TypedIn());

    protected override async Task RunAsync(Flow flow)
    {
        // Zero, a negative number or NaN fails the pattern, and the node ends without showing
        // anything. A duration that passes is bound to seconds.
        if (Duration.Read() is not (> 0 and var seconds))
            return;

        // Only whole seconds count: 4.7 is shown for 4. The graph's token is passed along so that
        // the message is tied to the life of the graph.
        var shown = _hints.ShowMessage(Runtime.Texts.Get(Message.Read()), MathF.Floor(seconds), Graph.Token);
        // Without the wait this method ends while the message is still up, and its task is handed
        // to Forget with the log instead of being dropped.
        if (WaitForComplete.Read())
            await shown;
        else
            shown.Forget(Runtime.Log);
    }
}

/// <summary>Speaks a term, or the terms that are it with 1, 2, 3 …, each for as long as a child needs to read it.</summary>
public sealed class SayNode : AwaitedNode, ICheckedNode
{
    [Inject] private readonly ScreenHintsHandler _hints = null!;

    public required Value<string> Lines { get; init; }

    /// <summary>A person, who mumbles each line.</summary>
    public Value<SceneObject>? Speaker { get; init; }

    public override string Title => $"Say {Lines}";

    /// <summary>
    /// A term that exists as written is fine. Any other is taken for a stem, of which the first
    /// number must exist: for a missing "greet" the scene is asked for "greet1". Later numbers are
    /// not checked.
    /// </summary>
    public IEnumerable<string> MistakesIn(Scene scene) =>
        scene.MissingTerms(Lines.TypedIn().Where(term => !scene.Runtime.Texts.Has(term)).Select(stem => $"{stem}1"));

    protected override async Task RunAsync(Flow flow)
    {
        var (texts, stem) = (Runtime.Texts, Lines.Read());
        // Numbered terms win over the plain one: the list pattern needs at least one entry, and
        // only when there is none is the stem itself spoken as a single line.
        foreach (var line in (texts.Numbered(stem) is [_, ..] terms ? terms : [stem]).Select(texts.Get))
        {
            // The speaker is looked up anew for each line, and may be left out or missing; the
            // line is then shown without a voice. A false result drops the lines that remain.
            if (!await SpeakAsync(line, Speaker?.Read()?.GetInChildren<Npc>()))
                return;
        }
    }

    /// <summary>
    /// Shows a line until its time is over, or the player uses the speaker to go on. False when something else has replaced it.
    /// </summary>
    private async Task<bool> SpeakAsync(string line, Npc? speaker)
    {
        // A base time plus a share for each character: a line of 40 characters stays for 1.8 + 40
        // × 0.045 = 3.6 seconds.
        var seconds = 1.8f + line.Length * 0.045f;
        // Cancelled by the end of the graph or by the speaker's LineRead, whichever comes first.
        // The return below has to tell the two apart.
        using var isRead = CancellationTokenSource.CreateLinkedTokenSource(Graph.Token);
        speaker?.LineRead += isRead.Cancel;
        speaker?.Speak(seconds);
        try
        {
            // True lets the next line follow. A message cut short still counts as read if this
            // line's token was cancelled while the graph's was not, which means that the player
            // went on. When the graph itself has ended, or neither token was cancelled, the result
            // is false.
            return await _hints.ShowMessage(line, seconds, isRead.Token)
                || (isRead.IsCancellationRequested && !Graph.Token.IsCancellationRequested);
        }
        finally
        {
            // This runs before the token source is disposed at the end of the method. A handler
            // left behind would call Cancel on a disposed source at the next LineRead, and that
            // throws.
            speaker?.LineRead -= isRead.Cancel;
        }
    }
}

/// <summary>Shows a hint for as long as the flow's task is active.</summary>
public sealed class ShowScreenHintNode : AwaitedNode, ICheckedNode
{
    [Inject] private readonly ScreenHintsHandler _slots = null!;
    [Inject] private readonly QuestScreenHintWrapper _hints = null!;

    public required Value<string> Message { get; init; }

    public required Value<ScreenHintType> HintType { get; init; }

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingTerms(Message.TypedIn());

    protected override async Task RunAsync(Flow flow)
    {
        // Nothing is registered until the slot is there. The hint is then filed under the slot's
        // own type, not under a second reading of the input.
        var slot = await _slots.SlotAsync(HintType.Read(), Graph.Token);
        // Passes the term itself and not its text, unlike the timed messages above, which are
        // looked up before they are shown.
        _hints.ShowScreenHint(flow.GetQuestId(), flow.GetTaskId(), slot.HintType, Message.Read());
    }
}

public sealed class HideScreenHintNode : ActionNode
{
    [Inject] private readonly QuestScreenHintWrapper _hints = null!;

    public required Value<ScreenHintType> HintType { get; init; }

    /// <summary>
    /// Goes by the type alone; the quest and task of the flow play no part.
    /// </summary>
    protected override void Run(ref Flow flow) => _hints.RemoveScreenHint(HintType.Read());
}

public sealed class ShowHelpMarkerNode : AwaitedNode
{
    [Inject] private readonly HintModel _markers = null!;
    /// <summary>
    /// Kept apart from the input, since reading Target again may give something else than the
    /// object that was marked. Null until the first run.
    /// </summary>
    private SceneObject? _marked;

    public required Value<SceneObject> Target { get; init; }

    /// <summary>What it marked last, which its name may no longer find.</summary>
    public Value<SceneObject> Marked => ValueOut(() => _marked!);

    /// <summary>
    /// The assignment comes before the null test, so a run without a target also clears Marked. The
    /// marker is filed under the flow's quest, but not under its task.
    /// </summary>
    protected override Task RunAsync(Flow flow) => (_marked = Target.Read()) is { } target
        ? _markers.ShowHint(new HintSettings(target, HintType.AttentionIcon, HintAxis.Top, QuestId: flow.GetQuestId()))
        : Task.CompletedTask;
}

public sealed class HideHelpMarkerNode : ActionNode
{
    [Inject] private readonly HintModel _markers = null!;

    public required Value<SceneObject> Target { get; init; }

    protected override void Run(ref Flow flow)
    {
        // A target that is already gone is passed over, and the flow isn't held up by it.
        if (Target.Read() is { } target)
            _markers.HideHint(target);
    }
}

/// <summary>Says where the arrow of the flow's task points, once its hint is bought. Each target has a way in of its own.</summary>
public sealed class SetHelpArrowTargetNode(params Value<SceneObject>[] targets) : FlowNode, IFlowTarget, IFlowSource
{
    [Inject] private readonly QuestHelpArrowWrapper _arrows = null!;

    public FlowOutput Out => FlowOut();

    public Value<int> Priority { get; init; } = 0;

    public Value<bool> AutoAddOutlineToggler { get; init; } = true;

    /// <summary>
    /// A flow sent to the node as a whole sets the first target, so that use needs at least one
    /// target in the constructor.
    /// </summary>
    FlowInput IFlowTarget.In => SetTarget(1);

    /// <param name="number">From 1.</param>
    public FlowInput SetTarget(int number) => FlowIn(flow => Point(targets[number - 1].Read(), flow), $"Set Target {number}");

    /// <summary>
    /// Gives each target a pair of ports, numbered from 1: two targets make "Set Target 1", "Target
    /// 1", "Set Target 2" and "Target 2".
    /// </summary>
    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        foreach (var (index, target) in targets.Index())
        {
            SetTarget(index + 1);
            ValueIn(target, $"Target {index + 1}");
        }
    }

    private void Point(SceneObject? target, Flow flow)
    {
        // The toggler is added only where there is none, so setting the same target twice doesn't
        // put a second one on it.
        if (target is not null && AutoAddOutlineToggler.Read() && target.Get<OutlineToggler>() is null)
            target.Add<OutlineToggler>();
        // A null target is passed on too, and the flow goes on in either case.
        _arrows.SetQuestArrowHint(flow.GetQuestId(), flow.GetTaskId(), target, Priority.Read());
        Out.Call(flow);
    }
}

public sealed class RemoveHelpArrowTargetNode : ActionNode
{
    [Inject] private readonly QuestHelpArrowWrapper _arrows = null!;

    public required Value<TaskId> TaskId { get; init; }

    /// <summary>
    /// The quest is the flow's, but the task is an input, so a flow of one task can take away the
    /// arrow of another in the same quest.
    /// </summary>
    protected override void Run(ref Flow flow) => _arrows.RemoveQuestArrowHint(flow.GetQuestId(), TaskId.Read());
}

/// <param name="parameters">Terms: the hint is read in whatever language is current then.</param>
public sealed class SetHintParametersNode(IReadOnlyList<Value<string>> parameters) : FlowNode, IFlowTarget, ICheckedNode
{
    [Inject] private readonly QuestHintHolder _hints = null!;

    /// <summary>From 0.</summary>
    public required Value<int> HintId { get; init; }

    /// <summary>
    /// The parameters are read when the flow arrives and copied into a new list, in the order of
    /// the constructor. They stay terms here and are not turned into text.
    /// </summary>
    public FlowInput In => FlowIn(flow => _hints.SetParameters(
        flow.GetQuestId(), new HintParameters(flow.GetTaskId(), HintId.Read(), [.. parameters.Select(parameter => parameter.Read())])));

    public IEnumerable<string> MistakesIn(Scene scene) => parameters.SelectMany(parameter => scene.MissingTerms(parameter.TypedIn()));

    protected override void RegisterPorts()
    {
        // Port names count from 1, although HintId counts from 0.
        foreach (var (index, parameter) in parameters.Index())
            ValueIn(parameter, $"Parameter {index + 1}");
        base.RegisterPorts();
    }
}

public sealed class ShowPopupTextNode : ActionNode, ICheckedNode
{
    [Inject] private readonly IWindowHandler _windows = null!;

    public required Value<string> Text { get; init; }

    public Value<bool> ShowBackground { get; init; } = false;

    /// <summary>In milliseconds; 0 leaves the toast its own time.</summary>
    public Value<int> Duration { get; init; } = 0;

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingTerms(Text.TypedIn());

    /// <summary>
    /// The text is looked up once, at opening, so the popup gets finished text and not a term.
    /// </summary>
    protected override void Run(ref Flow flow) => _windows.OpenWindow(WindowType.PopupText, new PopupTextData(
        Runtime.Texts.Get(Text.Read()), ShowBackground.Read(), Duration: Duration.Read()));
}
