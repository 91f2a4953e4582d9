/*
 * Writes a text to the runtime's log, read anew for each flow.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class LogNode : ActionNode
{
    public required Value<string> Text { get; init; }

    public override string Title => $"Log {Text}";

    protected override void Run(ref Flow flow) => Runtime.Log.Info(Text.Read());
}
