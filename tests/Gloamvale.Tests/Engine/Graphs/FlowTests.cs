/*
 * Checks graphs of nodes through which flows run: branching, waiting, failing, looping, calling
 * functions and reaching other graphs. Most tests wire a graph in the callback of test.Own, start
 * it by its start event or by Send, and compare what the Note nodes wrote into _notes. A flow runs
 * through its nodes at once on the caller's stack until a node waits, and the rest follows while
 * the game is stepped. Values that outlast a flow live on the owner's blackboard.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Nodes;

namespace Gloamvale.Tests.Engine.Graphs;

public sealed class FlowTests
{
    /// <summary>
    /// Filled by the Note nodes, which add the flow's tag after a # if it has one. Taken returns
    /// the notes joined by spaces and empties the list, so each check sees only what came since the
    /// last one.
    /// </summary>
    private readonly List<string> _notes = [];

    [Fact]
    public void BranchesNeverSeeEachOthersWritesAndAWaitingFlowKeepsItsOwn()
    {
        using var test = new TestRuntime();
        test.Own(graph =>
        {
            var ways = graph.OnStart().Tag("start").InTurn();
            var delay = ways.Next().Tag("a").Wait(1);
            ways.Next().Note(_notes, "now");
            // This way leads into the same delay node as the first, so two flows wait there
            // together and each must come out with its own tag. The event that Send raises starts
            // a flow without a tag.
            ways.Next().Tag("b").Then(delay).Note(_notes, "later").Send("Next");
            graph.On("Next").Note(_notes, "event");
        });

        Assert.Equal("now#start", _notes.Taken());
        test.Run(1.1f);
        Assert.Equal("later#a event later#b event", _notes.Taken());
    }

    [Fact]
    public void ANodeThatThrowsIsLoggedWithItsFlowAndTheOtherWaysGoOn()
    {
        using var test = new TestRuntime();
        var owner = test.Own(graph =>
        {
            var ways = graph.OnStart().Tag("7").InTurn();
            // The throw ends only this way: the note behind it isn't written, but the next ways
            // still run.
            ways.Next().Do(() => throw new InvalidOperationException("now"), "Breaks").Note(_notes, "after a failure");
            ways.Next().Await(BreakLaterAsync).Note(_notes, "after a late failure");
            ways.Next().Note(_notes, "fine");
        });
        test.Step(2);

        Assert.Equal("fine#7", _notes.Taken());
        // Nodes are numbered in the order in which they are added: start, tag and turn are 1 to 3,
        // so Breaks is 4, its note 5 and the awaiting node 6. Another node put before them changes
        // these texts.
        Assert.Equal(
            [
                "In node 4 (Breaks) in \"Test\" on Thing with the flow {Tag = #7}: now",
                "In node 6 (BreakLaterAsync) in \"Test\" on Thing with the flow {Tag = #7}: later",
            ],
            test.Logged(LogKind.Exception));
        Assert.True(owner.Graph.IsRunning);
        test.TakeExceptions();

        async Task BreakLaterAsync()
        {
            await test.Runtime.Scheduler.NextFrame();
            throw new InvalidOperationException("later");
        }
    }

    [Fact]
    public void ACircleWithoutAWaitIsLoggedInsteadOfEndingTheProcess()
    {
        using var test = new TestRuntime();
        test.Own(graph =>
        {
            var top = graph.OnStart().Then(new MergeNode());
            top.If(true).Then(top);
        });

        // Each node calls the next one, so the circle uses up the stack. This exception is raised
        // while some stack is left and can be caught and logged, whereas a real stack overflow
        // ends the process.
        Assert.IsType<InsufficientExecutionStackException>(Assert.Single(test.TakeExceptions()));
    }

    [Fact]
    public void ACircleWithTwoWaysBackDoesNotFreezeTheGame()
    {
        const int endless = 300_000;
        using var test = new TestRuntime();
        var rounds = 0;
        test.Own(graph =>
        {
            var top = graph.OnStart().Do(() => rounds++);
            var ways = top.If(new Value<bool>(() => rounds < endless)).InTurn();
            ways.Next().Then(top);
            // If running out of stack ended only the current way, every level above would still
            // try its second way, and the work would double with each level. The whole flow has to
            // end instead.
            ways.Next().Then(top);
        });

        Assert.NotEmpty(test.TakeExceptions());
        // The condition turns false after 300,000 rounds. Fewer rounds show that the flow was
        // ended by the failure and not by its condition.
        Assert.InRange(rounds, 1, endless - 1);
    }

    [Fact]
    public void AFlowCanChangeTheNodeThatIsFiringIt()
    {
        using var test = new TestRuntime();
        var owner = test.Own(graph =>
        {
            var rounds = graph.Variable("Rounds", 0);
            var once = graph.On("Go").Once();
            // The first Send finds the gate shut, since this flow has just used it. Below 3 rounds
            // the gate is reset and the second Send goes through, inside the flow that is still
            // running. That gives 1, 2 and 3, and the gate stays shut.
            var again = once.Set(rounds, rounds + 1).Send("Go").If(rounds < 3).InTurn();
            again.Next().Then(once.Reset);
            again.Next().Send("Go");
        });

        owner.Send("Go");
        owner.Send("Go");
        Assert.Equal(3, owner.Blackboard.Read<int>("Rounds"));
        owner.Restart();
        owner.Send("Go");
        // Restart opens the gate again but keeps the blackboard, so the count goes on from 3.
        Assert.Equal(4, owner.Blackboard.Read<int>("Rounds"));
    }

    [Theory]
    [InlineData(DayOfWeek.Monday, 1, "a", "monday one a")]
    [InlineData(DayOfWeek.Friday, 2, "A", "else else else")]
    [InlineData(DayOfWeek.Sunday, 0, null, "else else")]
    public void ASwitchTakesTheCaseEvenIfItLeadsNowhere(DayOfWeek day, int number, string? text, string expected)
    {
        using var test = new TestRuntime();
        test.Own(graph =>
        {
            // Sunday has a case with nothing wired to it. It still counts as a match, so Else
            // stays silent and the last row has only two notes, from the number and the null text.
            Wire(day, DayOfWeek.Monday, "monday").Case(DayOfWeek.Sunday);
            Wire(number, 1, "one");
            Wire(text, "a", "a");

            SwitchNode<T> Wire<T>(T value, T known, string note)
            {
                var choice = graph.OnStart().Switch<T>(value);
                choice.Case(known).Note(_notes, note);
                choice.Else.Note(_notes, "else");
                // The wires made above must survive the rebuilding of the ports, or no note would
                // be written.
                choice.RebuildPorts();
                return choice;
            }
        });

        Assert.Equal(expected, _notes.Taken());
    }

    [Fact]
    public void WaitsFollowGameTimeAndTheirConditionAndCanBeCancelled()
    {
        using var test = new TestRuntime();
        var owner = test.Own(graph =>
        {
            var delay = graph.On("Wait").Wait(1);
            delay.WaitUntil(graph.Variable("Ready", false)).Note(_notes, "done");
            graph.On("Cancel").Then(delay.Cancel);
        });

        owner.Send("Wait");
        test.Run(2);
        // The delay is over by now, but the flow is held by the second wait until Ready is true.
        Assert.Empty(_notes);
        owner.Blackboard.Write("Ready", true);
        test.Step();
        Assert.Equal("done", _notes.Taken());

        owner.Send("Wait");
        // Cancel drops the first flow, and the delay can be used again at once. Ready is still
        // true, so only the delay holds the new flow, and a single "done" shows that the cancelled
        // one never came back.
        owner.Send("Cancel");
        owner.Send("Wait");
        test.Runtime.Clock.TimeScale = 0;
        test.Run(2);
        Assert.Empty(_notes);
        test.Runtime.Clock.TimeScale = 1;
        test.Run(1);
        Assert.Equal("done", _notes.Taken());
    }

    [Fact]
    public void WhatWaitedInAnEarlierRunNeverGoesOnInALaterOne()
    {
        using var test = new TestRuntime();
        var work = new TaskCompletionSource();
        var owner = test.Own(graph =>
        {
            graph.On("Go").Wait(1).Note(_notes, "delay");
            graph.On("Go").Await(() => work.Task).Note(_notes, "work");
        });

        owner.Send("Go");
        // Both flows are waiting when the graph restarts. Their delay runs out and their task ends
        // afterwards, but neither may go on in the new run.
        owner.Restart();
        work.SetResult();
        test.Run(2);
        Assert.Empty(_notes);

        owner.Send("Go");
        // The task is finished already, so this flow goes through without a step, while the other
        // one has only begun its second of waiting.
        Assert.Equal("work", _notes.Taken());
    }

    [Fact]
    public void FunctionsAnswerAtOnceOrByCallbackAndMayCallThemselves()
    {
        using var test = new TestRuntime();
        var owner = test.Own(graph =>
        {
            var factorial = graph.Function("Factorial");
            var n = factorial.Argument<int>();
            var isBig = factorial.If(n > 1);
            // Each call needs its own n, because the inner calls run before the outer product is
            // finished: 5 * 4 * 3 * 2 * 1 = 120. With a shared n the outer factors would be
            // overwritten.
            isBig.True.Return(Light.Function(value => (int)graph.CallFunction("Factorial", value)!, n - 1) * n);
            isBig.False.Return(n);

            var slow = graph.Function("Slow");
            slow.Wait(slow.Argument<float>()).Return(new Value<string>("done"));
        });

        Assert.Equal(120, owner.CallFunction("Factorial", 5));
        // Two calls wait in the same function at once. The second needs 1 s and the first 2 s, so
        // they end in reverse order, each with its own callback.
        owner.CallFunctionAsync("Slow", result => _notes.Add($"first {result}"), 2f);
        owner.CallFunctionAsync("Slow", result => _notes.Add($"second {result}"), 1f);
        test.Run(3);
        Assert.Equal("second done first done", _notes.Taken());
        Assert.Throws<GraphException>(() => owner.CallFunction("Unknown"));
    }

    [Fact]
    public void AFlowFindsWhatIsOnTheAgentAndReachesOtherGraphs()
    {
        using var test = new TestRuntime();
        var thing = test.Runtime.CreateObject("Thing", new Vector3(1, 2, 3));
        var animator = thing.Add<Animator>();
        var dust = thing.AddChild("Dust");
        // The graph has to find the child while it is switched off, or it could never activate it.
        dust.IsActive = false;
        var other = test.Own(graph => graph.On("Hello").Note(_notes, "heard"));
        thing.Add(new GraphOwner(new FlowGraph("Test", graph => graph.OnStart()
            .Activate(graph.Self.Child("Dust"))
            .Then(Light.Action<Animator>(found => Assert.Equal(animator, found), graph.Self.As<Animator>()))
            .Note(_notes, Formulas.Format("{0:0.0} at {1}", new Value<float>(7) / 2, graph.Self.Position()))
            .Send("Hello", other))));
        test.Step(2);

        Assert.True(dust.IsActive);
        Assert.Equal("3.5 at <1, 2, 3> heard", _notes.Taken());
    }

    [Fact]
    public void AFlowWithParametersThroughTenNodesAllocatesNothing()
    {
        using var test = new TestRuntime();
        var thing = test.Runtime.CreateObject("Lamp");
        // Made outside the graph so that the test can call its input directly and measure the flow
        // alone.
        var first = new MergeNode();
        var owner = test.Own(graph =>
        {
            var (count, day) = (graph.Variable("Count", 0), graph.Variable("Day", DayOfWeek.Monday));
            graph.Add(first).If(count >= 0 & day.Is(DayOfWeek.Monday)).Switch(day).Case(DayOfWeek.Monday).InTurn().Next()
                .Deactivate(thing).Activate(thing).Then(Light.Action(static _ => { }, count)).Send("Count");
            graph.On("Count").Set(count, count + 1);
        });
        // The parameter makes the flow carry data of its own, which must pass through the nodes
        // without being copied to the heap.
        var (entry, flow) = (first.In, default(Flow));
        flow.WriteParameter("QuestId", 3);
        // The first call may allocate while code is compiled and buffers are made. Only the second
        // is measured, and the two together bring Count to 2.
        entry.Call(flow);

        var before = GC.GetAllocatedBytesForCurrentThread();
        entry.Call(flow);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(2, owner.Blackboard.Read<int>("Count"));
    }
}
