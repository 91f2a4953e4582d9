namespace Gloamvale.Engine.Drawing;

/// <summary>
/// Draws a mesh that follows bones, wherever its own object is. The processor bends it, once for shadow and picture and only
/// while it is seen: that is several times faster than a vertex shader in software drawing, and cheap beside a graphics card.
/// </summary>
public sealed class SkinnedRenderer : Drawable
{
    private Mesh _rest;
    private (Mesh? Mesh, int Version)[] _bent;
    private readonly MeshSkin _skin;
    private readonly SceneObject[] _bones;
    private readonly Matrix4x4[] _meshToWorld;
    private int _boneVersions;

    public SkinnedRenderer(Mesh mesh, MeshSkin skin, SceneObject[] bones, params Material[] materials) : base(materials)
    {
        (_rest, _skin, _bones) = (mesh, skin, bones);
        _bent = new (Mesh?, int)[mesh.FarShapes.Length + 1];
        _meshToWorld = new Matrix4x4[bones.Length];
        CastsShadow = true;
    }

    public IReadOnlyList<SceneObject> Bones => _bones;

    /// <summary>At rest. Another one must have the same vertices in the same order, since it is bent by the same weights.</summary>
    public Mesh Mesh
    {
        get => _rest;
        set => (_rest, _bent) = (value, new (Mesh?, int)[value.FarShapes.Length + 1]);
    }

    /// <summary>Told from its first bone alone, with room for limbs that reach out.</summary>
    internal Bounds RoughBounds => _rest.Bounds.Transformed(_skin.MeshToBone[0] * _bones[0].WorldMatrix).Grown(1);

    internal override Mesh Geometry => GeometryAt(0);

    internal override ReadOnlySpan<FarShape> FarShapes => _rest.FarShapes;

    internal override Mesh GeometryAt(int step)
    {
        var rest = _rest.AtStep(step);
        return _bent[step].Mesh ??= new Mesh([.. rest.Vertices], rest.Indices, rest.Parts);
    }

    internal override void Draw(DrawList list)
    {
        // A clip hides a prop by scaling its bone to nothing.
        if (LastBounds.Size == Vector3.Zero || !IsAnyLimbIn(list))
            return;
        var step = StepIn(list.Grain);
        if (_bent[step].Version != ShapeVersion)
            Bend(step);
        _bent[step].Version = ShapeVersion;
        list.Add(this, GeometryAt(step), Matrix4x4.Identity, Tint);
    }

    private protected override Bounds Measure()
    {
        var bounds = Bounds.Empty;
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_skin.BoneBounds[i] is { } moved)
                bounds = bounds.Including(moved.Transformed(_bones[i].WorldMatrix));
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

    // Each limb has a box of its own: the one around all is mostly air, and hanging arms would always count as in view.
    private bool IsAnyLimbIn(DrawList list)
    {
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_skin.BoneBounds[i] is { } moved && list.Shows(this, moved.Transformed(_bones[i].WorldMatrix)))
                return true;
        }
        return false;
    }

    private void Bend(int step)
    {
        var matrices = _meshToWorld;
        for (var i = 0; i < matrices.Length; i++)
            matrices[i] = _skin.MeshToBone[i] * _bones[i].WorldMatrix;

        var (rest, bent, weights) = (_rest.AtStep(step).Vertices, GeometryAt(step).Vertices, _skin.Weights);
        var sources = step == 0 ? null : _rest.FarShapes[step - 1].Sources;
        for (var i = 0; i < rest.Length; i++)
        {
            var (a, b, c, d, share) = weights[sources?[i] ?? i];
            var matrix = matrices[a];
            if (share.Y > 0)
                matrix = matrix * share.X + matrices[b] * share.Y + matrices[c] * share.Z + matrices[d] * share.W;
            bent[i].Position = Vector3.Transform(rest[i].Position, matrix);
            bent[i].Normal = Vector3.TransformNormal(rest[i].Normal, matrix);
        }
        GeometryAt(step).MarkChanged(LastBounds);
    }
}
