/*
 * An event node with a name fixed at construction, shown in its title.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class ReceiveEventNode(string name) : EventNode
{
    public string Name => name;

    public override string Title => $"On {name}";
}
