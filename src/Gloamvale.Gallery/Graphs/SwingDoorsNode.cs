/*
 * Turns two doors by opposite angles about the vertical axis and ends only when both have stopped,
 * the slower right one after 0.8 seconds.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Gallery.Graphs;

public sealed class SwingDoorsNode(SceneObject left, SceneObject right) : AwaitedNode
{
    public required Value<float> Angle { get; init; }

    public override string Title => $"Swing doors to {Angle}°";

    protected override Task RunAsync(Flow flow)
    {
        var angles = Vector3.UnitY * Angle.Read();
        return Task.WhenAll(left.RotateLocalTo(angles, 0.7f).Ended, right.RotateLocalTo(-angles, 0.8f).Ended);
    }
}
