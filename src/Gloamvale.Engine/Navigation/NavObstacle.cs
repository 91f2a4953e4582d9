namespace Gloamvale.Engine.Navigation;

/// <summary>A box that blocks the floor where it stands when it is enabled, until it is disabled: a closed door or gate.</summary>
public sealed class NavObstacle : Component
{
    private (NavMesh Mesh, OrientedBox Box)? _carved;

    public Vector3 Size { get; init; } = Vector3.One;

    public Vector3 Center { get; init; }

    protected override void OnEnable()
    {
        if (Runtime.Navigation.Mesh is { } mesh)
            _carved = (mesh, new OrientedBox(Object.ToWorld(Center), Size * Object.Scale, Object.Rotation));
        Carve(covers: true);
    }

    protected override void OnDisable()
    {
        Carve(covers: false);
        _carved = null;
    }

    private void Carve(bool covers)
    {
        _carved?.Mesh.Carve(_carved.Value.Box, covers);
        Runtime.Navigation.MarkChanged();
    }
}
