/*
 * Covers what carries flows and values between nodes: the registration of ports, light functions
 * as nodes, the conversion of values and the lookup of variables in nested blackboards. The tests
 * of ports and light functions run a graph in a TestRuntime, while those of conversions and
 * variables call Value and Blackboard directly. OddNode has blank, empty and shared port names and
 * a changing number of outputs, to strain the registration.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Tests.Engine.Graphs;

public sealed class PortTests
{
    [Fact]
    public void PortsAreRegisteredAsWrittenAndKeepTheirConnectionsThroughANewRegistration()
    {
        using var test = new TestRuntime();
        List<string> notes = [];
        var node = new OddNode { Text = "typed" };
        var owner = test.Own(graph =>
        {
            graph.On("Go").Then(node.Start);
            node.Next.Note(notes, node.Echo);
            node.Extra(0).Note(notes, "extra");
        });

        // Ports come in the order of their declaration, followed by those that RegisterPorts adds.
        // A name may be blank or empty, and an input may share its name with an output. Name and
        // id differ only where the Port attribute says so.
        Assert.Equal(
            [
                "FlowIn ' ' ' '", "FlowOut '' ''", "ValueIn 'Text' 'input_text'", "ValueIn 'Times' 'Times'", "ValueOut 'Text' 'Text'",
                "FlowOut '0' '0'",
            ],
            node.Ports.Select(port => $"{port.Kind} '{port.Name}' '{port.Id}'"));
        // The only extra that is connected is number 0. With 1 it is there, with 0 it goes away,
        // and with 2 it comes back and must still lead to its note. "typed2" is the text followed
        // by the default of Times, and 5 is the number of ports besides the extras.
        foreach (var (extras, expected) in (ReadOnlySpan<(int, string)>)[(1, "typed2 extra"), (0, "typed2"), (2, "typed2 extra")])
        {
            node.Extras = extras;
            node.RebuildPorts();
            owner.Send("Go");
            Assert.Equal((expected, 5 + extras), (notes.Taken(), node.Ports.Count()));
        }

        Assert.Equal((true, false), (node.Extra(0).IsConnected, node.Extra(1).IsConnected));
    }

    [Fact]
    public void ALightNodeHasTheParametersOfItsMethodAsInputsAndGetsItsServices()
    {
        using var test = new TestRuntime();
        var purse = new Purse();
        test.Runtime.Project.BindInstance(purse);
        var canAfford = Light.Function<int, bool>(new CanAfford().Invoke, 2);
        // Using the value in a graph that starts is what injects the Purse into CanAfford; before
        // that its field is null.
        test.Own(graph => graph.OnStart().If(canAfford));

        Assert.Equal(["price", "Value"], canAfford.Source!.Ports.Select(port => port.Name));
        // The value is worked out when it is read: with no coins 0 >= 2 is false, and with 2 coins
        // the same value gives true.
        Assert.False(canAfford.Read());
        purse.Coins = 2;
        Assert.True(canAfford.Read());
    }

    [Fact]
    public void ValuesConvert()
    {
        using var test = new TestRuntime();
        var thing = test.Runtime.CreateObject("Thing");
        var (lamp, body) = (thing.Add<Lamp>(), thing.Add<BoxCollider>());

        // An object converts to a component on it, and a component to its object, to another
        // component beside it, or up and down its own type hierarchy.
        Assert.Same(body, Converted<SceneObject, Collider>(thing));
        Assert.Same(thing, Converted<IDestroyable, SceneObject>(lamp));
        Assert.Same(body, Converted<Lamp, BoxCollider>(lamp));
        Assert.Same(lamp, Converted<Component, Lamp>(lamp));
        Assert.Same(lamp, Converted<Lamp, Component>(lamp));
        // A component that isn't there gives null, as does a null object; neither is an error.
        Assert.Null(Converted<SceneObject, Camera>(thing));
        Assert.Null(Converted<SceneObject?, Camera>(null));
        // Enums convert by their number, and Tuesday is 2.
        Assert.Equal(DayOfWeek.Tuesday, Converted<int, DayOfWeek>(2));
        Assert.Equal(DayOfWeek.Tuesday, Converted<TimeKind, DayOfWeek>(TimeKind.Real));
        Assert.Equal(2f, Converted<DayOfWeek, float>(DayOfWeek.Tuesday));
        // Lists convert item by item. Two components of one object therefore give that object
        // twice.
        Assert.Equal([lamp], Converted<SceneObject[], List<Lamp>>([thing]));
        Assert.Equal([thing, thing], Formulas.ListOf<Component>(lamp, body).As<IReadOnlyList<SceneObject>>().Read());
        // Types that can't fit are refused as such: the empty array throws although it has no item
        // that could fail.
        Assert.Throws<GraphException>(() => Converted<string, SceneObject>("Thing"));
        Assert.Throws<GraphException>(() => Converted<string[], List<int>>([]));

        static TTo Converted<TFrom, TTo>(TFrom value) => new Value<TFrom>(value).As<TTo>().Read();
    }

    [Fact]
    public void VariablesAreFoundInParentsAndAWrongNameOrTypeIsRefused()
    {
        var parent = new Blackboard();
        var points = parent.Add<IReadOnlyList<int>>("Points", []);
        parent.Add("Speed", 1f);
        var board = new Blackboard { Parent = parent };
        board.Add("Speed", 2f);

        // A write goes to the nearest board that has the name: Points to the parent, Speed to the
        // child, so that the parent's Speed stays 1. A List is accepted for the declared
        // IReadOnlyList.
        board.Write("Points", new List<int> { 4 });
        board.Write("Speed", 3f);
        Assert.Equal([4], points.Read());
        Assert.Equal((1f, 3f), (parent.Read<float>("Speed"), board.Read<float>("Speed")));
        // Writing neither changes a variable's type nor adds a variable that is missing.
        Assert.Throws<GraphException>(() => board.Write("Speed", "fast"));
        Assert.Throws<GraphException>(() => board.Write("Sped", 1f));
    }

    private sealed class OddNode : FlowNode
    {
        /// <summary>
        /// Never shrinks. Fire therefore also calls outputs that the latest registration left out,
        /// and such a call must lead nowhere.
        /// </summary>
        private readonly List<FlowOutput> _extras = [];

        public FlowInput Start => FlowIn(Fire, " ");

        public FlowOutput Next => FlowOut("");

        [Port("Text", Id = "input_text")]
        public required Value<string> Text { get; init; }

        public Value<int> Times { get; init; } = 2;

        public Value<string> Echo => ValueOut(() => Text.Read() + Times.Read(), "Text");

        public int Extras { get; set; } = 1;

        public FlowOutput Extra(int index) => FlowOut($"{index}");

        protected override void RegisterPorts()
        {
            base.RegisterPorts();
            // Calling Extra is what registers an output, so all of them are asked for each time;
            // Except only keeps known ones from entering the list twice.
            _extras.AddRange([.. Enumerable.Range(0, Extras).Select(Extra).Except(_extras)]);
        }

        private void Fire(Flow flow)
        {
            Next.Call(flow);
            _extras.ForEach(extra => extra.Call(flow));
        }
    }
}
