/*
 * Checks that GraphCheck finds the mistakes in graphs that are held by scenes, templates and
 * behaviour trees. A table pairs the text that a mistake should give with a builder that makes it;
 * the theory gets the table's keys as its cases and looks the builder up again by key. A second
 * test is about services, where it matters which scene adds the template and what that scene
 * binds. The private nodes below provoke single mistakes that the shared test nodes can't.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Nodes;
using Gloamvale.Engine.Graphs.Tools;

namespace Gloamvale.Tests.Engine.Graphs;

public sealed class GraphCheckTests
{
    /// <summary>
    /// The key is both the case's name and a part of the expected message. A builder must make one
    /// mistake and no second, as the theory accepts a single line only. The node numbers follow the
    /// order of the graph: after OnStart as node 1 comes If as 2, and the HubNode that If reads is
    /// 3.
    /// </summary>
    private static readonly Dictionary<string, Action<FlowGraph>> Faulty = new()
    {
        ["input \"Target\" of node 2 (Activate ) in \"Test\" is required"] = graph => graph.OnStart().Activate((SceneObject)null!),
        ["input \"Second\" of node 2 (JoinNode) in \"Test\" is required"] = graph => graph.OnStart().Then(new JoinNode().First),
        ["input \"Count\" of node 2 (Exit) in \"Test/Inside\" is required"] = graph => graph.Add(new Forgetful()),
        ["node id \"hub\" is doubled"] = graph => graph.OnStart().Then(new MergeNode { Id = "hub" }).Then(new MergeNode { Id = "hub" }),
        ["function \"Open\" is doubled"] = graph => _ = (graph.Function("Open"), graph.Function("Open")),
        ["variable \"Count\" is doubled"] = graph => _ = (graph.Variable("Count", 0), graph.Variable("Count", "")),
        ["port id \"Key\" is doubled"] = graph => graph.OnStart().Then(new HubNode("Key", "Key")),
        ["node 1 (Merge) in \"Test\" is never reached"] = graph => graph.Add(new MergeNode()),
        ["node 3 (HubNode) in \"Test\" is never reached"] = graph => graph.OnStart().If(new HubNode().Result),
        ["node 2 (Merge) in \"Test/Inside\" is never reached"] = graph => graph.Add(new Inside(body => body.Add(new MergeNode()))),
        ["(PayNode) in \"Test/Inside\" needs Purse"] = graph => graph.Add(new Inside(body => body.OnStart().Then(new PayNode()))),
        ["(CanAfford) in \"Test\" needs Purse"] = graph => graph.OnStart().If(!Light.Function<int, bool>(new CanAfford().Invoke, 2)),
        ["leads to Once already"] = graph => Array.ForEach([graph.OnStart()], start => _ = (start.Once(), start.Once())),
        ["String can't be turned into a Single"] = graph => graph.OnStart().Wait(graph.Variable("Text", "").As<float>()),
    };

    public static TheoryData<string> Mistakes => [.. Faulty.Keys];

    [Theory]
    [MemberData(nameof(Mistakes))]
    public void EachKindOfMistakeIsNamedOnce(string mistake)
    {
        using var test = new TestRuntime();
        // The object is inactive, so the check has to find the graph although nothing would start
        // it.
        AddScene(test, "Shed", scene =>
            scene.Add("Thing").Add(new GraphOwner(new FlowGraph("Test", Faulty[mistake]))).Object.IsActive = false);

        // Single fails in both directions: a missed mistake gives no line, and one that is told
        // twice or brings on another gives two.
        var named = Assert.Single(new GraphCheck(test.Runtime).Mistakes);

        Assert.StartsWith("Shed", named);
        Assert.Contains(mistake, named);
    }

    [Fact]
    public void TemplatesAndTreesNeedTheirServicesInTheSceneThatAddsThemOrElseInAny()
    {
        using var test = new TestRuntime();
        var content = test.Runtime.Content;
        // Added outside of any scene, unlike OfPoor and OfRich, which are added while their scene
        // is built and so are judged by that scene's bindings.
        content.AddTemplate("Shared", AddPayingTree);
        AddScene(test, "Poor", _ => content.AddTemplate("OfPoor", AddPayingTree));
        AddScene(test, "Rich", scene =>
        {
            scene.Container.Bind<Purse>();
            content.AddTemplate("OfRich", AddPayingTree);
        });

        var check = new GraphCheck(test.Runtime);
        Assert.Equal(3, check.Graphs);
        // Shared passes, because it is enough that Rich binds a Purse. OfPoor fails, because Poor
        // itself doesn't.
        Assert.StartsWith("Poor: OfPoor: node 2 (CanAfford) in \"Tree\" needs Purse", Assert.Single(check.Mistakes));

        // With an empty scene under the name of Rich, no scene binds a Purse any longer, so Shared
        // is now reported too.
        AddScene(test, "Rich", _ => { });
        Assert.Contains(new GraphCheck(test.Runtime).Mistakes, line =>
            line.Contains(": Shared: node 2 (CanAfford) in \"Tree\" needs Purse"));

        static void AddPayingTree(SceneObject root) => root.Add(new GraphOwner(
            new BehaviourTree("Tree", _ => new WhileTask(Light.Function<int, bool>(new CanAfford().Invoke, 1), new WaitTask(1)))));
    }

    private static void AddScene(TestRuntime test, string name, Action<Scene> build) =>
        test.Runtime.Scenes.Add(new TestRuntime.InlineScene(name, build));

    /// <summary>
    /// Connecting First alone leaves Second as the only mistake.
    /// </summary>
    private sealed class JoinNode : FlowNode
    {
        public FlowInput First => FlowIn(_ => { }, isRequired: true);

        public FlowInput Second => FlowIn(_ => { }, isRequired: true);
    }

    /// <summary>
    /// A name that is given twice makes two ports with one id. Result can be read without any flow
    /// coming in, which is the case of a node that is used but never reached.
    /// </summary>
    private sealed class HubNode(params string[] conditions) : FlowNode, IFlowTarget
    {
        public FlowInput In => FlowIn(_ => { });

        public Value<bool> Result => ValueOut(() => true);

        protected override void RegisterPorts()
        {
            base.RegisterPorts();
            foreach (var name in conditions)
                ValueIn(new Value<bool>(true), name);
        }
    }

    /// <summary>
    /// Puts the mistake one level down, so that its path reads "Test/Inside".
    /// </summary>
    private class Inside(Action<FlowGraph> build) : MacroNode
    {
        public override string Title => nameof(Inside);

        protected override void Build(FlowGraph body) => build(body);
    }

    /// <summary>
    /// Its empty body never gives Count, which shows as a missing input of the body's Exit. The
    /// inherited Title keeps the path at "Test/Inside".
    /// </summary>
    private sealed class Forgetful() : Inside(_ => { })
    {
        public Value<int> Count => Result<int>();
    }
}
