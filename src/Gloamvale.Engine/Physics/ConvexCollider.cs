using Gloamvale.Engine.Physics.Solving;

namespace Gloamvale.Engine.Physics;

/// <summary>A box, sphere or capsule. Its measures are scaled with its object.</summary>
public abstract class ConvexCollider : Collider
{
    private (Volume Volume, int Layer, bool IsTrigger) _fitted;

    private protected ConvexCollider()
    {
        Shape = new ConvexShape(this);
        Shapes.Add(Shape);
    }

    public Vector3 Center
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The space that it fills in the world.</summary>
    public Volume Volume => Scaled(ScaleOf(Object)).Placed(Object.Position, Object.Rotation);

    public override Bounds Bounds => Volume.Bounds;

    internal ConvexShape Shape { get; }

    /// <summary>The volume in the space of its body's object.</summary>
    internal Volume Fitted => _fitted.Volume;

    private protected abstract Volume Scaled(Vector3 scale);

    private protected void Change<T>(ref T measure, T value)
    {
        measure = value;
        Invalidate();
    }

    private protected override bool Fit(SceneObject space)
    {
        // Built from local poses, so that it stays the same to the last bit while the whole body moves.
        var volume = Scaled(ScaleOf(Object));
        for (var at = Object; at != space; at = at.Parent!)
            volume = volume.Placed(at.LocalPosition * ScaleOf(at.Parent), at.LocalRotation);

        var fitted = (volume, Object.Layer, IsTrigger);
        if (IsInWorld && fitted == _fitted)
            return false;

        _fitted = fitted;
        Shape.Local = volume;
        Shape.UpdateWorldBoundingBox();
        return true;
    }
}
