namespace Gloamvale.Engine.Drawing.Effects;

public sealed class LineRenderer(Material? material = null) : Ribbon(material ?? PlainMaterial())
{
    /// <summary>May be rewritten every frame.</summary>
    public List<Vector3> Points { get; } = [];

    /// <summary>The points are the object's own, not the world's.</summary>
    public bool IsLocal { get; set; }

    private protected override int PointCount => Points.Count;

    private protected override (Vector3 Point, float Share) PointAt(int index) =>
        (IsLocal ? Object.ToWorld(Points[index]) : Points[index], index / MathF.Max(1, Points.Count - 1));
}
