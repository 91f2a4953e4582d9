namespace Gloamvale.Engine.Drawing;

/// <summary>
/// Draws a mesh that follows bones, wherever its own object is. The processor bends it, once for shadow and picture and only
/// while it is seen: that is several times faster than a vertex shader in software drawing, and cheap beside a graphics card.
/// </summary>
public sealed class SkinnedRenderer : Drawable
{
    private Mesh _rest;
    private Mesh? _bent;
    private readonly MeshSkin _skin;
    private readonly SceneObject[] _bones;
    private readonly Matrix4x4[] _meshToWorld;
    private int _boneVersions;
    private int _bentVersion = -1;

    public SkinnedRenderer(Mesh mesh, MeshSkin skin, SceneObject[] bones, params Material[] materials) : base(materials)
    {
        (_rest, _skin, _bones) = (mesh, skin, bones);
        _meshToWorld = new Matrix4x4[bones.Length];
        CastsShadow = true;
    }

    public IReadOnlyList<SceneObject> Bones => _bones;

    /// <summary>At rest. Another one must have the same vertices in the same order, since it is bent by the same weights.</summary>
    public Mesh Mesh
    {
        get => _rest;
        set => (_rest, _bent, _bentVersion) = (value, null, -1);
    }

    internal override Mesh Geometry => _bent ??= new Mesh([.. _rest.Vertices], _rest.Indices, _rest.Parts);

    internal override void Draw(DrawList list)
    {
        // A clip hides a prop by scaling its bone to nothing.
        if (LastBounds.Size == Vector3.Zero)
            return;
        if (_bentVersion != ShapeVersion)
            Bend();
        _bentVersion = ShapeVersion;
        list.Add(this, Geometry, Matrix4x4.Identity, Tint);
    }

    private protected override Bounds Measure()
    {
        var bounds = Bounds.Empty;
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_skin.BoneReach[i] == 0)
                continue;
            var scale = _bones[i].Scale;
            var reach = _skin.BoneReach[i] * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
            bounds = bounds.Including(Bounds.Around(_bones[i].Position, new Vector3(2 * reach)));
        }
        return bounds;
    }

    private protected override bool HasChangedShape()
    {
        var before = _boneVersions;
        _boneVersions = 0;
        foreach (var bone in _bones)
            _boneVersions += bone.PoseVersion;
        return _boneVersions != before;
    }

    private void Bend()
    {
        var matrices = _meshToWorld;
        for (var i = 0; i < matrices.Length; i++)
            matrices[i] = _skin.MeshToBone[i] * _bones[i].WorldMatrix;

        var (rest, bent, weights) = (_rest.Vertices, Geometry.Vertices, _skin.Weights);
        for (var i = 0; i < rest.Length; i++)
        {
            var (a, b, c, d, share) = weights[i];
            var matrix = matrices[a];
            if (share.Y > 0)
                matrix = matrix * share.X + matrices[b] * share.Y + matrices[c] * share.Z + matrices[d] * share.W;
            bent[i].Position = Vector3.Transform(rest[i].Position, matrix);
            bent[i].Normal = Vector3.TransformNormal(rest[i].Normal, matrix);
        }
        Geometry.MarkChanged(LastBounds);
    }
}
