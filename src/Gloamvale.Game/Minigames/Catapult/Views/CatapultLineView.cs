/*
 * Redraws the line in LateUpdate between the two points, through the same OnArc that moves a
 * stone, so the preview and the flight share one curve.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Minigames.Catapult.Views;

/// <summary>The way that the next stone will fly.</summary>
public sealed class CatapultLineView(LineRenderer line, SceneObject pointStart, SceneObject pointEnd) : Component, IAimView, ILateUpdate
{
    private const int Segments = 20;

    public bool Show
    {
        set => line.Enabled = Enabled = value;
    }

    public void LateUpdate()
    {
        line.Points.Clear();
        // Both ends are included, which makes 21 points. The counter is a float so that the
        // division keeps its fraction: point 10 gives 0.5, the top of the arc.
        for (var point = 0f; point <= Segments; point++)
            line.Points.Add(BaseBulletView.OnArc(pointStart.Position, pointEnd.Position, point / Segments));
    }
}
