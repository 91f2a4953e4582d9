/*
 * Keeps one mesh of fixed size and rewrites its vertices in each late update. Every strip has four
 * corners: base and tip of the frame before, then base and tip of this one. The oldest strip comes
 * first and the newest last.
 */
namespace Gloamvale.Game.World.Effects;

/// <summary>The sheet that a swung blade leaves behind: a strip for each of the last frames, fainter with age.</summary>
public sealed class SwordTrailRenderer(SceneObject bladeBase, SceneObject tip, Color color, int trailFrameLength = 10)
    : Component, ILateUpdate
{
    private const int Corners = 4;

    private MeshRenderer _trail = null!;
    private (Vector3 Base, Vector3 Tip)? _previous;
    private int _framesLeft;

    /// <summary>The trail then shrinks away, a strip in each frame, and begins afresh where the blade is.</summary>
    public bool IsDisabled { get; set; }

    public void LateUpdate()
    {
        _framesLeft = IsDisabled ? Math.Max(0, _framesLeft - 1) : trailFrameLength;
        _trail.Enabled = _framesLeft > 0;
        var now = (Base: bladeBase.Position, Tip: tip.Position);
        // Without a previous place the new strip has no width, so a trail that begins again isn't
        // joined to where the last one ended.
        var before = IsDisabled ? now : _previous ?? now;
        _previous = IsDisabled ? null : now;
        if (!_trail.Enabled)
            return;

        var vertices = _trail.Mesh.Vertices;
        // Moves all strips one place down; the oldest drops out and the last four corners are free
        // for the new one.
        Array.Copy(vertices, Corners, vertices, 0, vertices.Length - Corners);
        (vertices[^4].Position, vertices[^3].Position) = before;
        (vertices[^2].Position, vertices[^1].Position) = now;
        for (var index = 0; index < vertices.Length; index++)
        {
            var (strip, isTip) = (index / Corners, index % 2 == 1);
            // Strips meet at the same alpha: with 10 frames, strip 0 ends at 1.5 / 10 = 0.15,
            // where strip 1 begins.
            vertices[index].Paint = Color.White with { A = isTip ? (strip + index % Corners / 2f) / trailFrameLength : 0 };
            // At a fresh start, or when the blade has not moved, the older strips are drawn
            // together into one point. While disabled they are left to run out.
            if (strip < trailFrameLength - 1 && before == now && !IsDisabled)
                vertices[index].Position = now.Base;
        }

        _trail.Object.Layer = Object.Layer;
        // The vertices are world positions, so the child must not follow its parent's pose.
        _trail.Object.SetPose(Vector3.Zero, Quaternion.Identity);
        _trail.MarkReshaped();
    }

    protected override void OnAttach()
    {
        var vertices = Enumerable.Repeat(new Vertex(default, Vector3.UnitY, default), trailFrameLength * Corners).ToArray();
        int[] strip = [0, 1, 2, 2, 1, 3];
        int[] indices = [.. Enumerable.Range(0, trailFrameLength).SelectMany(frame => strip.Select(corner => frame * Corners + corner))];
        var material = new Material(color, Shading.Unlit) { Blend = Blend.Alpha, IsTwoSided = true };
        _trail = Object.AddChild("Trail").Add(new MeshRenderer(new Mesh(vertices, indices), material) { Enabled = false });
        _trail.CastsShadow = false;
    }

    protected override void OnDisable() => (_previous, _framesLeft, _trail.Enabled) = (null, 0, false);
}
