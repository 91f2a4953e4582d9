namespace Gloamvale.Engine.Navigation;

/// <summary>A box that blocks the floor where it stands when it is enabled, until it is disabled: a closed door or gate.</summary>
public sealed class NavObstacle : Component
{
    private OrientedBox _box;

    public Vector3 Size { get; init; } = Vector3.One;

    public Vector3 Center { get; init; }

    protected override void OnEnable()
    {
        _box = new OrientedBox(Object.ToWorld(Center), Size * Object.Scale, Object.Rotation);
        Runtime.Navigation.Block(_box);
    }

    protected override void OnDisable() => Runtime.Navigation.Unblock(_box);
}
