/*
 * Sets whether a scene object is active when a flow arrives, reading the target and the state at
 * that moment.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class ActivateNode : ActionNode
{
    public required Value<SceneObject> Target { get; init; }

    public Value<bool> IsActive { get; init; } = true;

    public override string Title =>
        IsActive.Getter is null ? $"{(IsActive.Read() ? "Activate" : "Deactivate")} {Target}" : $"Activate {Target} if {IsActive}";

    protected override void Run(ref Flow flow) => Target.Read().IsActive = IsActive.Read();
}
