namespace Gloamvale.Engine.Drawing;

/// <summary>Draws a mesh at its object. All that share mesh and material are drawn in one call.</summary>
public sealed class MeshRenderer : Drawable
{
    private MeshPieces? _pieces;
    private Mesh? _measuredMesh;
    private int _measuredVersion;

    public MeshRenderer(Mesh mesh, params Material[] materials) : base(materials)
    {
        Mesh = mesh;
        CastsShadow = true;
    }

    public Mesh Mesh { get; set; }

    /// <summary>For a large still mesh without copies: what is out of sight at either end of it is left out.</summary>
    public bool IsCulledInPieces { get; init; }

    internal override Mesh Geometry => Mesh;

    internal override void Draw(DrawList list) => list.Add(this, Mesh, Object.WorldMatrix, Tint, _pieces);

    private protected override Bounds Measure()
    {
        (_measuredMesh, _measuredVersion) = (Mesh, Mesh.Version);
        _pieces = IsCulledInPieces ? new MeshPieces(Mesh, Object.WorldMatrix) : null;
        return Mesh.Bounds.Transformed(Object.WorldMatrix);
    }

    private protected override bool HasChangedShape() => _measuredMesh != Mesh || _measuredVersion != Mesh.Version;
}
