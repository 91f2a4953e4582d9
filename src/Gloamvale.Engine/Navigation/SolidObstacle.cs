namespace Gloamvale.Engine.Navigation;

/// <summary>Blocks the floor under a collider that the mesh was not made with, wherever it comes to rest and while it is solid.</summary>
public sealed class SolidObstacle(Collider solid) : Component, IUpdate
{
    private const int FramesBetweenLooks = 16;

    private OrientedBox? _lastSeen;
    private OrientedBox? _blocked;
    private int _turn;

    private OrientedBox? Box => solid switch
    {
        { IsLive: false } or { IsTrigger: true } => null,
        BoxCollider box => new OrientedBox(box.Object.ToWorld(box.Center), Vector3.Abs(box.Size * box.Object.Scale), box.Object.Rotation),
        _ => new OrientedBox(solid.Bounds.Center, solid.Bounds.Size),
    };

    public void Update()
    {
        if (Clock.Frame % FramesBetweenLooks != _turn)
            return;

        var box = Box;
        Block(box == _lastSeen ? box : null);
        _lastSeen = box;
    }

    protected override void OnWake() => _turn = Runtime.Navigation.Solids++ % FramesBetweenLooks;

    protected override void OnEnable() => _lastSeen = Box;

    protected override void OnDisable() => Block(null);

    private void Block(OrientedBox? box)
    {
        if (box == _blocked)
            return;

        if (_blocked is { } before)
            Runtime.Navigation.Unblock(before);
        if ((_blocked = box) is { } now)
            Runtime.Navigation.Block(now);
    }
}
