using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Core.Util;

public readonly record struct LinePointTransform(int pointNumber, SceneObject pointTargetPos);

/// <summary>Ties points of the line on its object to things that move, as for a rope.</summary>
public sealed class AnimatedLineRenderer(params LinePointTransform[] points) : Component, ILateUpdate
{
    private LineRenderer Line => field ??= Object.Require<LineRenderer>();

    public void LateUpdate()
    {
        foreach (var (number, target) in points)
            Line.Points[number] = Line.IsLocal ? target.LocalPosition : target.Position;
    }
}
