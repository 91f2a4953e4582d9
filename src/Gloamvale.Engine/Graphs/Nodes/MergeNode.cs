namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>A meeting point that several ways lead to before what follows is written.</summary>
public sealed class MergeNode : ActionNode
{
    public override string Title => "Merge";

    protected override void Run(ref Flow flow)
    {
    }
}
