namespace Gloamvale.Engine.Drawing;

/// <summary>Draws a mesh at its object. All that share mesh and material are drawn in one call.</summary>
public sealed class MeshRenderer : Drawable
{
    private MeshPieces[]? _pieces;
    private Mesh? _measuredMesh;
    private int _measuredVersion;

    public MeshRenderer(Mesh mesh, params Material[] materials) : base(materials)
    {
        Mesh = mesh;
        CastsShadow = true;
    }

    public Mesh Mesh { get; set => Change(ref field, value); }

    /// <summary>For a large still mesh without copies: the stretches of it that are out of sight are left out.</summary>
    public bool IsCulledInPieces { get; init; }

    internal override bool IsRestless => false;

    internal override Mesh Geometry => Mesh;

    internal override ReadOnlySpan<FarShape> FarShapes => Mesh.FarShapes;

    internal override Mesh GeometryAt(int step) => Mesh.AtStep(step);

    /// <summary>Call it after moving corners of the mesh, which must be this object's own.</summary>
    public void MarkReshaped()
    {
        Mesh.MarkChanged();
        NoteChange();
    }

    internal override void Draw(DrawList list)
    {
        var step = StepIn(list.Grain);
        list.Add(this, GeometryAt(step), Object.WorldMatrix, Tint, step == 0 ? _pieces : null);
    }

    private protected override Bounds Measure()
    {
        if (IsCulledInPieces && HasChangedShape())
            _pieces = CutUp(Mesh);
        (_measuredMesh, _measuredVersion) = (Mesh, Mesh.Version);
        foreach (var pieces in _pieces.AsSpan())
            pieces.Place(Object.WorldMatrix);
        return Mesh.Bounds.Transformed(Object.WorldMatrix);
    }

    private protected override bool HasChangedShape() => _measuredMesh != Mesh || _measuredVersion != Mesh.Version;

    private static MeshPieces[] CutUp(Mesh mesh) =>
        [.. mesh.Parts.Zip(mesh.MeasurePieces(), static (part, bounds) => new MeshPieces(part, bounds))];
}
