/*
 * Holds lazy queries that turn a graph into texts, one for each mistake, covering its macros as
 * well. InWiring needs nothing but the graph, while MissingServices also needs the container of a
 * built scene. The caller adds where the graph stands, so a text names just the node, port or name
 * at fault. As nothing is computed before the result is enumerated, the graph and container must
 * still be usable then.
 */
using Gloamvale.Engine.Graphs.Nodes;

namespace Gloamvale.Engine.Graphs.Tools;

/// <summary>What is wrong with a graph and its macros, found without running anything.</summary>
public static class GraphMistakes
{
    public static IEnumerable<string> InWiring(Graph graph) =>
        graph.WithMacros.SelectMany(each => Unfed(each).Concat(Doubled(each)).Concat(Unreached(each)));

    /// <summary>
    /// Asks the container about the type of the node's Injected object, then lets an ICheckedNode
    /// add its own findings, which are read against the container's scene.
    /// </summary>
    public static IEnumerable<string> MissingServices(Graph graph, Container container) =>
        from each in graph.WithMacros
        from node in each.Nodes
        from mistake in Unbound(node.Injected.GetType(), container)
            .Concat((node as ICheckedNode)?.MistakesIn(container.Resolve<Scene>()) ?? [])
        select $"{node} {mistake}";

    public static IEnumerable<string> Unbound(Type type, Container container) =>
        from dependency in container.MissingDependencies(type)
        select $"needs {dependency}, which is not bound";

    private static IEnumerable<string> Unfed(Graph graph) =>
        from node in graph.Nodes
        from port in node.Ports
        where port is { IsRequired: true, IsConnected: false }
        select $"the input {port} is required and not connected";

    private static IEnumerable<string> Doubled(Graph graph) =>
    [
        .. Twice(graph.Nodes.Select(node => node.Id)).Select(id => $"the node id \"{id}\" is doubled in {graph}"),
        .. Twice(graph.Nodes.OfType<FunctionNode>().Select(node => node.Name))
            .Select(name => $"the function \"{name}\" is doubled in {graph}"),
        .. Twice(graph.Blackboard.Variables.Select(entry => entry.Name)).Select(name => $"the variable \"{name}\" is doubled in {graph}"),
        .. graph.Nodes.SelectMany(node => node.DoubledPorts).Select(port => $"the port id \"{port.Id}\" is doubled in {port.Node}"),
    ];

    /// <summary>
    /// Gives each repeated name once and leaves nulls out, so nodes without an id don't count as
    /// doubles: a, b, a, null, null gives a.
    /// </summary>
    private static IEnumerable<string> Twice(IEnumerable<string?> names) =>
        names.OfType<string>().CountBy(name => name).Where(name => name.Value > 1).Select(name => name.Key);

    /// <summary>
    /// Walks from the nodes that run by themselves, along flow outputs and back to the sources of
    /// value inputs. If A runs by itself, leads to B, and B reads a pure value node C, these three
    /// are reached; a D that nothing leads to is reported.
    /// </summary>
    private static IEnumerable<string> Unreached(Graph graph)
    {
        HashSet<Node> reached = [];
        var open = new Stack<Node>(graph.Nodes.Where(node => node.RunsByItself));
        while (open.TryPop(out var node))
        {
            // A node can be pushed by several others or lie on a loop; going on from it just once
            // lets the walk end.
            if (!reached.Add(node))
                continue;

            foreach (var next in node.Ports.Select(Behind).OfType<Node>())
                open.Push(next);
        }

        return graph.Nodes.Except(reached).Select(node => $"{node} is never reached");
    }

    // Reading a node's result doesn't run it: one with a flow input needs a flow as well.
    private static Node? Behind(Port port) => port switch
    {
        FlowOutput { Target: { IsListed: true } target } => target.Node,
        ValuePort { Kind: PortKind.ValueIn, Value.Source: { } source } when !source.Ports.OfType<FlowInput>().Any() => source,
        _ => null,
    };
}
