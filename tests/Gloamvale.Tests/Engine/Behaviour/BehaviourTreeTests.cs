/*
 * Checks how behaviour trees run their tasks: in which order these start and end, what cuts them
 * short, and how a tree restarts, fails or moves an agent. All trees but the moving one use Probe
 * tasks, made by Good and Bad, which write their start and end into the shared _notes list.
 * Taken() hands over the notes since its last call, joined by spaces. Handing a tree to test.Own
 * already runs its first frame, so those notes come before any step.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;
using Gloamvale.Tests.Engine.Graphs;

namespace Gloamvale.Tests.Engine.Behaviour;

public sealed class BehaviourTreeTests
{
    private readonly List<string> _notes = [];

    // "+a" and "-a" are the start and the end of a task, "|" is the end of a frame.
    [Theory]
    [InlineData("sequence", "+a | -a +b -b +c -c False")]
    [InlineData("selector", "+a | -a +b -b True")]
    [InlineData("parallel", "+a -a +b +c | -c | -b True")]
    [InlineData("parallel with a failure", "+a +b | -b -a False")]
    [InlineData("race", "+a +b | -b -a True")]
    [InlineData("repeat", "+a -a | +a -a | +a -a True")]
    [InlineData("wait", "| | | +a -a False")]
    public void TasksStartAndEndInOrder(string tree, string expected)
    {
        using var test = new TestRuntime();
        var graph = new BehaviourTree("Test", _ => tree switch
        {
            "sequence" => new SequenceTask(Good("a", 2), Good("b"), Bad("c"), Good("d")),
            "selector" => new SelectorTask(Bad("a", 2), new WhileTask(false, Good("x")), Good("b"), Good("c")),
            "parallel" => new ParallelTask(Good("a"), Good("b", 3), Good("c", 2)),
            "parallel with a failure" => new ParallelTask(Good("a", 9), Bad("b", 2)),
            "race" => new ParallelTask(Bad("a", 9), Good("b", 2)) { EndsWithFirst = true },
            "repeat" => new RepeatTask(Bad("a")) { Times = 3 },
            _ => new SequenceTask(new WaitTask(3 * TestRuntime.FrameTime), Bad("a")),
        });
        graph.Stopped += success => _notes.Add($"{success}");

        // The limit of 30 notes ends the loop for a tree that never stops, so that the comparison
        // fails instead of the test hanging.
        for (test.Own(graph); graph.IsRunning && _notes.Count < 30; test.Step())
            _notes.Add("|");
        Assert.Equal(expected, _notes.Taken());
    }

    [Fact]
    public void AVariableThatCodeWritesCutsALesserTaskShortBeforeTheOtherStarts()
    {
        using var test = new TestRuntime();
        var owner = test.Own(new BehaviourTree("Test", tree => new RepeatTask(new SelectorTask(
            new WhileTask(tree.Variable("Health", 3) <= 0, Good("die", 99)),
            new WhileTask(true, Bad("hopeless")),
            Good("fight", 99)))));
        test.Step(3);
        Assert.Equal("+hopeless -hopeless +fight", _notes.Taken());

        owner.Blackboard.Write("Health", 0);
        test.Step(3);
        Assert.Equal("-fight +die", _notes.Taken());
        owner.Blackboard.Write("Health", 1);
        test.Step(3);
        Assert.Equal("-die +hopeless -hopeless +fight", _notes.Taken());
        owner.Enabled = false;
        Assert.Equal("-fight", _notes.Taken());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATaskThatPutsItsObjectAwayEndsTheTreeAndItBeginsAnewWhenThatComesBack(bool comesBackAtOnce)
    {
        using var test = new TestRuntime();
        // The tuple assigns from left to right, so the object is first put away and then, with
        // comesBackAtOnce, brought back within the same task. Either way neither b nor c may start
        // in that run.
        var owner = test.Own(new BehaviourTree("Test", tree => new SelectorTask(
            new SequenceTask(
                Good("a", 2), new DoTask(() => (tree.Agent.IsActive, tree.Agent.IsActive) = (false, comesBackAtOnce)), Good("b")),
            Good("c", 9))));
        test.Step();
        Assert.Equal("+a -a", _notes.Taken());

        owner.Object.IsActive = true;
        test.Step();
        Assert.Equal("+a", _notes.Taken());
    }

    [Fact]
    public void ATaskThatThrowsFailsAndIsLoggedOnce()
    {
        using var test = new TestRuntime();
        test.Own(new BehaviourTree("Test", _ => new RepeatTask(new SelectorTask(
            new DoTask(() => throw new InvalidOperationException()), Good("a")))));
        test.Step(2);

        // The tree ran in Own and in two steps, so the task threw three times and each time sent
        // the selector on to a, but just one exception is logged.
        Assert.Equal("+a -a +a -a +a -a", _notes.Taken());
        Assert.Single(test.TakeExceptions());
    }

    [Fact]
    public void MovingFollowsTargetAndSpeedWithoutAllocatingAndFailsWhenTheAgentIsOff()
    {
        using var test = new TestRuntime();
        var floor = new OrientedBox(-Vector3.UnitY / 2, new Vector3(30, 1, 30), Quaternion.Identity);
        test.Runtime.Navigation.Mesh = NavMesh.Bake([new NavBox(floor)]);
        var target = test.Runtime.CreateObject("Target", new Vector3(10, 0, 0));
        var walker = test.Runtime.CreateObject("Walker");
        var agent = walker.Add<NavAgent>();
        var owner = walker.Add(new GraphOwner(new BehaviourTree(
            "Test", tree => new MoveToTask { Target = target, Speed = tree.Variable("Speed", 1f), KeepDistance = 2 })));
        owner.Graph.Stopped += success => _notes.Add($"{success}");

        // The first second takes up one-off allocations, so that the second one can be held to
        // none. At speed 1 both together bring the walker to about x = 2.
        test.Run(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        test.Run(1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(2, walker.Position.X, 0.2f);

        owner.Blackboard.Write("Speed", 5f);
        target.Position = new Vector3(2, 0, 10);
        // From about (2, 0, 0) the target is 10 away and 2 are kept, so 8 units at speed 5 take
        // 1.6 of the 3 seconds; the tree then stops with True.
        test.Run(3);
        Assert.Equal(2, Vector3.Distance(walker.Position, target.Position), 0.2f);

        target.Position = Vector3.Zero;
        owner.Restart();
        // Five frames leave the walker far from the target, so the task still runs when the agent
        // goes off.
        test.Step(5);
        agent.Enabled = false;
        test.Step();
        Assert.Equal("True False", _notes.Taken());
    }

    private Probe Good(string name, int frames = 1) => new(_notes, name, frames, Status.Success);

    private Probe Bad(string name, int frames = 1) => new(_notes, name, frames, Status.Failure);

    private sealed class Probe(List<string> notes, string name, int frames, Status outcome) : BehaviourTask
    {
        private int _frame;

        protected override void OnStart()
        {
            // The same probe starts again and again under a RepeatTask, so the count has to begin
            // anew.
            _frame = 0;
            notes.Add($"+{name}");
        }

        /// <summary>
        /// With frames = 2 the first update counts to 1 and is Running, the second counts to 2 and
        /// gives the outcome.
        /// </summary>
        protected override Status OnUpdate(float seconds) => ++_frame < frames ? Status.Running : outcome;

        protected override void OnEnd() => notes.Add($"-{name}");
    }
}
