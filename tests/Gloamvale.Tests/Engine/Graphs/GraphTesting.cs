using Gloamvale.Engine.Graphs;

namespace Gloamvale.Tests.Engine.Graphs;

internal static class GraphTesting
{
    /// <summary>Puts the graph on an object of its own and steps a frame, in which it starts.</summary>
    public static GraphOwner Own(this TestRuntime test, Graph graph)
    {
        var owner = test.Runtime.CreateObject("Thing").Add(new GraphOwner(graph));
        test.Step();
        return owner;
    }

    public static GraphOwner Own(this TestRuntime test, Action<FlowGraph> build) => test.Own(new FlowGraph("Test", build));

    /// <summary>Notes the text, followed by the flow's "Tag" if it has one.</summary>
    public static ActionNode Note(this IFlowSource source, List<string> notes, Value<string> text) =>
        source.Then(new NoteNode(notes) { Text = text });

    public static ActionNode Tag(this IFlowSource source, string tag) => source.Then(new TagNode(tag));

    /// <summary>What was noted since the last call.</summary>
    public static string Taken(this List<string> notes)
    {
        var taken = string.Join(" ", notes);
        notes.Clear();
        return taken;
    }

    private sealed class NoteNode(List<string> notes) : ActionNode
    {
        public required Value<string> Text { get; init; }

        protected override void Run(ref Flow flow) => notes.Add(Text.Read() + flow.ReadParameter<string>("Tag"));
    }

    private sealed class TagNode(string tag) : ActionNode
    {
        protected override void Run(ref Flow flow) => flow.WriteParameter("Tag", $"#{tag}");
    }
}

internal sealed class Purse
{
    public int Coins { get; set; }
}

internal sealed class PayNode : ActionNode
{
    [Inject]
    private readonly Purse _purse = null!;

    protected override void Run(ref Flow flow) => _purse.Coins++;
}

internal sealed class CanAfford
{
    [Inject]
    private readonly Purse _purse = null!;

    public bool Invoke(int price) => _purse.Coins >= price;
}
