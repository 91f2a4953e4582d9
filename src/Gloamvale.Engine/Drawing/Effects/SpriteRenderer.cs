namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>A flat picture in the world.</summary>
public class SpriteRenderer(Material material) : Drawable([material])
{
    private (Vector2, float) _measured;

    public SpriteRenderer(Picture picture)
        : this(new Material(Shading.Unlit) { Picture = picture, Blend = Blend.Alpha, IsTwoSided = true }) =>
        Size = new Vector2((float)picture.Width / picture.Height, 1);

    /// <summary>In metres, before the object's scale.</summary>
    public Vector2 Size { get; set => Change(ref field, value); } = Vector2.One;

    /// <summary>Otherwise it is read by somebody who looks along the object's forward.</summary>
    public bool FacesViewer { get; set; } = true;

    /// <summary>Drawn so many metres nearer to the viewer, as a halo before its lamp.</summary>
    public float Lead { get; set => Change(ref field, value); }

    internal override bool IsRestless => false;

    internal override Mesh Geometry => Runtime.Drawing.Quad;

    private Vector2 WorldSize => Size * Object.Scale.AsVector4().AsVector2();

    internal override void Draw(DrawList list)
    {
        var matrix = FacesViewer
            ? list.Viewpoint.Facing(Object.Position, WorldSize)
            : Matrix4x4.CreateScale(Size.X, Size.Y, 1) * Object.WorldMatrix;
        matrix.Translation += (list.Viewpoint.Eye - Object.Position).Normalized() * Lead;
        list.Add(this, Geometry, matrix, FacesViewer ? Tint with { A = Tint.A * ShareSeenFrom(list.Viewpoint.Eye) } : Tint);
    }

    private protected override Bounds Measure()
    {
        _measured = (Size, Lead);
        return Bounds.Around(Object.Position, new Vector3(WorldSize.Length() + 2 * Lead));
    }

    private protected override bool HasChangedShape() => _measured != (Size, Lead);

    // A halo into which one steps would veil the whole picture.
    private float ShareSeenFrom(Vector3 eye)
    {
        var distance = Vector3.Distance(eye, Object.Position) - Lead;
        return Maths.Fraction(0, MathF.Max(WorldSize.Y, 0.01f) / 2, distance);
    }
}
