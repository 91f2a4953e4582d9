/*
 * Follows graphs through injection, start, update, stop, copying and destruction, both on their
 * own and nested in macros. The tests build a graph in code, give it to an owner in a TestRuntime
 * and let time pass there; nodes write what happens to them into a list of notes. Taken joins the
 * notes and empties the list, so each comparison covers only what came after the one before. The
 * private nodes and the watched graph at the end report hooks, time and updates.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Tests.Engine.Graphs;

public sealed class GraphLifeTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts empty every time.
    /// </summary>
    private readonly List<string> _notes = [];

    [Fact]
    public void AGraphInASceneIsInjectedOnceAndStartsAfterTheSceneHasLoaded()
    {
        using var test = new TestRuntime();
        test.Runtime.Scenes.Loaded += _ => _notes.Add("loaded");
        test.Runtime.Graphs.Starting += _ => _notes.Add("told");
        // One hook lies in the graph itself and one in a macro's body, to show that nodes in
        // bodies get the same calls, in their turn.
        var owner = new GraphOwner(new FlowGraph("Test", graph =>
        {
            graph.Add(new HookNode(_notes, "a"));
            graph.Add(new Holder(() => new HookNode(_notes, "b")));
        }));
        test.Load(scene =>
        {
            scene.Add("Thing").Add(owner);
            // Binding the Purse after the owner was added is early enough, since nodes are
            // injected only once the scene has loaded.
            scene.Container.Bind<Purse>();
        });
        // Each stage is finished for all nodes before the next begins: in OnAllStarted a node can
        // count on every other having had its OnGraphStarted.
        Assert.Equal("loaded a.inject b.inject told a.started b.started a.all b.all", _notes.Taken());

        owner.Object.IsActive = false;
        // Nodes stop in the reverse order of their start. The notes after switching the object on
        // again hold no second injection.
        Assert.Equal("b.stopped a.stopped", _notes.Taken());
        owner.Object.IsActive = true;
        Assert.Equal("told a.started b.started a.all b.all", _notes.Taken());
        test.Load(_ => { });
        // The old scene's graph is stopped and destroyed before the new scene counts as loaded.
        // Destruction goes forwards again, unlike stopping.
        Assert.Equal("b.stopped a.stopped a.destroyed b.destroyed loaded", _notes.Taken());
        Assert.Equal(0, test.Runtime.Graphs.Owners.Count);
    }

    [Fact]
    public void AGraphWithoutItsServicesStaysStillUntilALaterStartFindsThem()
    {
        using var test = new TestRuntime();
        var owner = test.Own(graph => graph.OnStart().Then(new PayNode()));
        // No Purse is bound yet, so the start within Own fails. The graph must not run half
        // injected.
        Assert.IsType<CompositionException>(Assert.Single(test.TakeExceptions()));
        Assert.False(owner.Graph.IsRunning);

        var purse = new Purse();
        test.Runtime.Project.BindInstance(purse);
        // The restart tries the injection again and finds the Purse bound meanwhile; then the flow
        // from OnStart pays one coin.
        owner.Restart();
        Assert.Equal(1, purse.Coins);
    }

    [Fact]
    public void ANodeThatEndsItsGraphEndsAllThatWasToFollow()
    {
        using var test = new TestRuntime();
        var graph = new FlowGraph("Test", graph =>
        {
            // Stopping must cut off two things: the note further along the same flow, and the
            // second flow from OnStart, which has not had its turn yet.
            graph.OnStart().Do(() => graph.Stop(success: false)).Note(_notes, "same way");
            graph.OnStart().Note(_notes, "other way");
        });
        graph.Stopped += success => _notes.Add($"stopped {success}");
        test.Own(graph).Destroy();

        // A single note also shows that destroying the owner doesn't raise Stopped a second time.
        Assert.Equal("stopped False", _notes.Taken());
    }

    [Fact]
    public void NodesInMacrosAreUpdatedWithTheTimeOfTheOwnerOrOfTheHand()
    {
        using var test = new TestRuntime();
        List<ClockNode> clocks = [];
        // The factory runs once for each graph that is built, so the list gets one clock from the
        // owner's graph and then one from the copy, each two macros deep.
        var graph = new FlowGraph("Test", graph => graph.Add(new Holder(() => new Holder(() =>
        {
            clocks.Add(new ClockNode());
            return clocks[^1];
        }))));
        test.Runtime.Clock.TimeScale = 0.5f;
        var owner = test.Own(graph);
        var byHand = graph.Copy();
        byHand.Start(owner.Object);
        byHand.Update(7);
        // With the frame in Own that makes 100 frames, which at half speed come to 1 second for
        // the owner's clock. The copy has no owner to update it and keeps the 7 seconds given by
        // hand. After the stop, ten more frames add nothing.
        test.Step(99);
        graph.Stop();
        test.Step(10);

        Assert.Equal([1, 7], clocks.Select(clock => MathF.Round(clock.Seconds, 3)));
    }

    [Fact]
    public void AnIdleGraphIsNeverCalled()
    {
        using var test = new TestRuntime();
        // A wait of 9 seconds is pending in this graph, but that alone must not cause a call in
        // each frame, nor must switching the owner off and on.
        var owner = test.Own(new WatchedGraph(_notes));
        owner.Enabled = false;
        owner.Enabled = true;
        test.Step(3);

        Assert.Empty(_notes);
    }

    [Fact]
    public void ACopyStartsFreshAndKeepsItsSceneObjects()
    {
        using var test = new TestRuntime();
        var door = test.Runtime.CreateObject("Door");
        var first = test.Own(graph =>
        {
            var uses = graph.Variable("Uses", 0);
            // Once and the variable both hold state, and both are used up in the first graph when
            // it is copied. Had the copy taken over Once, its count would stay 0; had it taken
            // over the count, it would reach 2.
            graph.On("Use").Once().Set(uses, uses + 1).Deactivate(door);
        });
        first.Send("Use");
        door.IsActive = true;

        var second = test.Own(first.Graph.Copy());
        second.Send("Use");
        // The door is shared, however: it was opened again in between, and the copy's flow has
        // closed the same one.
        Assert.Equal((1, 1, false), (first.Blackboard.Read<int>("Uses"), second.Blackboard.Read<int>("Uses"), door.IsActive));
    }

    [Fact]
    public void TwoUsesOfAMacroRunAtOnceAndShareNothing()
    {
        using var test = new TestRuntime();
        var owner = test.Own(graph =>
        {
            var pause = graph.Variable("Pause", 1f);
            foreach (var (name, goal) in (ReadOnlySpan<(string, int)>)[("two", 2), ("three", 3)])
            {
                var quest = graph.On("Find").Then(new Collect(name) { Goal = goal, Pause = pause * 2 });
                quest.Done.Note(_notes, Formulas.Format("found {0}", quest.Found));
            }
        });

        // Both macros hear all three calls. "two" meets its goal at the second and "three" at the
        // third, in the same frame, so both end after 1 * 2 = 2 seconds. Found is read only then,
        // when "two" has counted on to 3 as well.
        for (var i = 0; i < 3; i++)
            owner.Send("Find");
        test.Run(1.9f);
        Assert.Empty(_notes);
        test.Run(0.2f);
        Assert.Equal("found 3#two found 3#three", _notes.Taken());
    }

    [Fact]
    public void AFlowThatIsSentWhileTheGraphStartsGetsIntoALaterMacro()
    {
        using var test = new TestRuntime();
        // EarlyNode sends its flow from OnGraphStarted, before the macro behind it has had its own
        // turn to start. The flow must still get into the body.
        test.Own(graph => graph.Add(new EarlyNode()).Then(new Collect("early") { Goal = 1, Pause = 0 }).Done.Note(_notes, "done"));
        test.Step();

        Assert.Equal("done#early", _notes.Taken());
    }

    /// <summary>
    /// Counts the flows that come in and leaves through Done, Pause seconds after the count equals
    /// Goal. As it asks for equality, later flows raise the count without starting another wait.
    /// </summary>
    private sealed class Collect(string tag) : MacroNode, IFlowTarget
    {
        public required Value<int> Goal { get; init; }

        public required Value<float> Pause { get; init; }

        public FlowInput In => Entry();

        public FlowOutput Done => FlowOut();

        public Value<int> Found => Result<int>();

        protected override void Build(FlowGraph body)
        {
            var found = body.Variable("Found", 0);
            // Inside gives the body's side of a port: In becomes the source of the flow there, and
            // Done its target.
            Inside(In).Set(found, found + 1).If(found.Is(Goal)).Wait(Pause).Then(Inside(Done));
            Give(Found, found);
        }

        protected override void Enter(FlowOutput inside, Flow flow)
        {
            // Marks the flow before it enters the body. The tag lasts through the wait and out of
            // Done, where Note appends it and so tells which use of the macro the flow went
            // through.
            flow.WriteParameter("Tag", $"#{tag}");
            inside.Call(flow);
        }
    }

    private sealed class WatchedGraph(List<string> notes) : FlowGraph("Watched", graph => graph.OnStart().Wait(9))
    {
        /// <summary>
        /// Doesn't call the base, so a call leaves a note and nothing else.
        /// </summary>
        public override void Update(float seconds) => notes.Add("update");
    }

    /// <summary>
    /// Takes a factory and not a node, because each building of the body, as for a copy, needs a
    /// node of its own.
    /// </summary>
    private sealed class Holder(Func<Node> make) : MacroNode
    {
        protected override void Build(FlowGraph body) => body.Add(make());
    }

    private sealed class EarlyNode : EventNode
    {
        protected internal override void OnGraphStarted() => Out.Call();
    }

    private sealed class ClockNode : Node, IUpdatedNode
    {
        public float Seconds { get; private set; }

        public void Update(float seconds) => Seconds += seconds;
    }

    private sealed class HookNode(List<string> notes, string name) : Node
    {
        protected internal override void OnGraphStarted() => notes.Add($"{name}.started");

        protected internal override void OnAllStarted() => notes.Add($"{name}.all");

        protected internal override void OnGraphStopped() => notes.Add($"{name}.stopped");

        protected internal override void OnGraphDestroyed() => notes.Add($"{name}.destroyed");

        /// <summary>
        /// The unused parameter makes the node depend on a Purse, so that it can only be injected
        /// where one is bound.
        /// </summary>
        [Inject]
        public void Construct(Purse _) => notes.Add($"{name}.inject");
    }
}
