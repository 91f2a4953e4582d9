/*
 * Draws the view cone of the enemy on the same object, his line to the player and the places he is
 * thinking of, reading his state afresh at each call and changing none of it.
 */
using Gloamvale.Engine.Drawing.Tools;

namespace Gloamvale.Game.Ai;

/// <summary>Shows a developer what an enemy can see and where he is searching.</summary>
public sealed class EnemyOverlay : Component, IOverlayDrawer
{
    private static readonly Color Cone = Color.Hex(0xFFE066);
    private static readonly Color Free = Color.Hex(0xFF4040);
    private static readonly Color Blocked = Color.Hex(0x9090A0);
    private static readonly Color Thought = Color.Hex(0x40E0FF);

    public void DrawOverlay(OverlayLines lines)
    {
        var enemy = Object.Require<BaseAI>();
        var (eye, debug) = (enemy.Eye, enemy.DebugInfo);
        var last = eye;
        // Nine points span the arc from -ViewAngle to +ViewAngle: with 60 degrees they lie 15
        // apart. As last begins at the eye, the first line is also one side of the cone.
        for (var step = -4; step <= 4; step++)
        {
            var edge = eye + Vector3.Transform(Object.Forward * enemy.DistToDetect, Rotations.FromAngles(0, enemy.ViewAngle * step / 4));
            lines.Line(last, last = edge, Cone);
        }

        lines.Line(last, eye, Cone);
        var way = (enemy.PlayerPosition - Object.Position).Normalized();
        // The line ends at the first thing hit, Free for the player and Blocked for anything else.
        // Without a hit within DistToDetect, none is drawn.
        if (Runtime.Physics.Raycast(new Ray(eye, way), enemy.DistToDetect, enemy.DetectionLayer, out var hit))
            lines.Line(eye, hit.Point, hit.Collider.Object == enemy.PlayerController.Object ? Free : Blocked);

        if (debug.PredictedDestination is { } guess)
            lines.Circle(guess, 0.3f, Free);
        if (enemy is Neighbor neighbor)
            lines.Circle(neighbor.NoiseLocation, 0.4f, Thought);
        if (debug.SearchCenter is { } center)
            lines.Circle(center, debug.SearchRadius, Thought);
        for (var i = 0; i < debug.SearchPoints.Count; i++)
            lines.Circle(debug.SearchPoints[i], i == debug.CurrentSearchPoint ? 0.5f : 0.2f, Thought);
    }
}
