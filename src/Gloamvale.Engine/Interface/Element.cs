using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Painting;

namespace Gloamvale.Engine.Interface;

/// <summary>
/// A rectangle of the interface, one to a scene object. X runs right and Y down. The object's local position, roll and scale
/// move, turn and scale it about its pivot, so that whatever tweens an object tweens an element.
/// </summary>
public class Element : Component
{
    /// <summary>Places in the parent. Where the two differ on an axis, the element stretches between them.</summary>
    public Vector2 AnchorMin { get; set => Change(ref field, value); } = Anchor.Center;

    public Vector2 AnchorMax { get; set => Change(ref field, value); } = Anchor.Center;

    public Vector2 Pivot { get; set => Change(ref field, value); } = Anchor.Center;

    /// <summary>The distance from its anchor, or from the place that its parent's layout gives it.</summary>
    public Vector2 Position
    {
        get => Object.LocalPosition.AsVector2();
        set => Object.LocalPosition = new Vector3(value, 0);
    }

    /// <summary>Null for as wide as the content.</summary>
    public float? Width { get; set => Change(ref field, value); }

    /// <summary>Null for as high as the content.</summary>
    public float? Height { get; set => Change(ref field, value); }

    public Vector2 MinSize { get; set => Change(ref field, value); }

    /// <summary>The largest that its content may make it.</summary>
    public Vector2 MaxSize { get; set => Change(ref field, value); } = Vector2.PositiveInfinity;

    /// <summary>Kept free towards the anchors on the axes on which it stretches.</summary>
    public Insets Margin { get; set => Change(ref field, value); }

    /// <summary>Kept free around its text, or around the children that its layout places.</summary>
    public Insets Padding { get; set => Change(ref field, value); }

    /// <summary>Places the children. Without one, each goes by its anchors.</summary>
    public Layout? Layout { get; set => Change(ref field, value); }

    /// <summary>Its share of the room that is left over in a row or column.</summary>
    public float Grow { get; set => Change(ref field, value); }

    /// <summary>Goes by its anchors although the parent has a layout.</summary>
    public bool IgnoresLayout { get; set => Change(ref field, value); }

    /// <summary>Applies to its children too.</summary>
    public float Opacity { get; set => Change(ref field, value); } = 1;

    /// <summary>When false, it and its children take no input, but still shield what lies behind them.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>The opacity and the interactable flag of its parents don't reach it.</summary>
    public bool StandsApart { get; set => Change(ref field, value); }

    /// <summary>The pointer stops here, and its events go to the nearest handler from here upwards.</summary>
    public bool CatchesPointer { get; set => Change(ref field, value); }

    /// <summary>The pointer passes through it and all its children.</summary>
    public bool IgnoresPointer { get; set => Change(ref field, value); }

    /// <summary>Children are cut off at its edges.</summary>
    public bool Masks { get; set => Change(ref field, value); }

    /// <summary>Lifts it out of its canvas' drawing order, and out of the masks above it.</summary>
    public int? OrderOverride { get; set => Change(ref field, value); }

    /// <summary>Whether its object is active.</summary>
    public bool Shown
    {
        get => Object.IsActive;
        set => Object.IsActive = value;
    }

    /// <summary>Its place in the parent as last laid out, before its position, roll and scale.</summary>
    public Rect Frame { get; private set; }

    /// <summary>Reads the size as last laid out; writing fixes width and height.</summary>
    public Vector2 Size
    {
        get => Frame.Size;
        set
        {
            (Width, Height) = (value.X, value.Y);
            Frame = new Rect(Frame.Position, value);
        }
    }

    public Element? Parent => Object.Parent?.Element;

    public ShownChildren Children => new(Object.Children, laidOutOnly: false);

    public bool IsInteractable => Interactable && (StandsApart || (Parent?.IsInteractable ?? true));

    /// <summary>The pixels it covers on its canvas.</summary>
    public Rect ScreenRect => new Rect(default, Size).Transform(ToPixels);

    internal ShownChildren LaidOutChildren => new(Object.Children, laidOutOnly: true);

    internal virtual Matrix3x2 ToPixels => ToParent * (Parent?.ToPixels ?? Matrix3x2.Identity);

    internal Matrix3x2 ToParent
    {
        get
        {
            var pivot = Pivot * Size;
            var matrix = Matrix3x2.CreateScale(Object.LocalScale.AsVector2() * Swell);
            if (Object.LocalRotation is { Z: not 0 } rotation)
                matrix *= Matrix3x2.CreateRotation(2 * MathF.Atan2(rotation.Z, rotation.W));
            matrix.Translation = Frame.Position + Position + pivot - Vector2.TransformNormal(pivot, matrix);
            return matrix;
        }
    }

    /// <summary>A control's own reaction to the pointer, kept apart from the scale and colours that the game sets.</summary>
    internal float Swell { get; private protected set => Change(ref field, value); } = 1;

    internal Color Shade { get; private protected set => Change(ref field, value); } = Color.White;

    /// <summary>A hash of everything that decides what it paints.</summary>
    internal virtual int Look => 0;

    /// <summary>What the layout that is placing it has measured, between its look at all children and its placing of each.</summary>
    internal Vector2 Wanted { get; set; }

    /// <summary>The size it wants when it may be at most so wide.</summary>
    public Vector2 Measure(float widthLimit = float.PositiveInfinity)
    {
        if (Width is { } width && Height is { } height)
            return new Vector2(width, height);

        var room = Math.Max(0, (Width ?? Math.Min(widthLimit, MaxSize.X)) - Padding.Total.X);
        var content = Vector2.Clamp(MeasureContent(room) + Padding.Total, MinSize, MaxSize);
        return new Vector2(Width ?? content.X, Height ?? content.Y);
    }

    /// <summary>Lays out the whole tree it belongs to, for code that needs sizes before the end of the frame.</summary>
    public virtual void LayOutNow()
    {
        if (Parent is not { } parent)
        {
            Arrange(new Rect(default, Measure()));
            return;
        }

        parent.LayOutNow();
        if (!Shown)
            ArrangeByAnchors(parent.Size);
    }

    /// <summary>The point of its own space, measured from its top left corner, that lies under a pixel of the screen.</summary>
    public virtual Vector2 FromScreen(Vector2 pixel) =>
        Matrix3x2.Invert(ToParent, out var inverse) ? Vector2.Transform(Parent?.FromScreen(pixel) ?? pixel, inverse) : default;

    /// <summary>Its canvas is laid out at the end of this frame.</summary>
    internal void NoteChange()
    {
        for (var above = IsAttached ? Object : null; above is not null; above = above.Parent)
            (above.Element as Canvas)?.IsStale = true;
    }

    internal void Arrange(Rect frame)
    {
        Frame = frame;
        ArrangeChildren();
    }

    /// <summary>The part of its own space that it paints on.</summary>
    internal virtual Rect Ink(Vector2 size) => default;

    internal virtual void Paint(Brush brush, Vector2 size)
    {
    }

    /// <summary>For every property on which a layout or a picture depends.</summary>
    private protected void Change<T>(ref T property, T value)
    {
        if (EqualityComparer<T>.Default.Equals(property, value))
            return;

        property = value;
        NoteChange();
    }

    private protected virtual Vector2 MeasureContent(float widthLimit) => Layout?.Measure(LaidOutChildren, widthLimit) ?? default;

    private protected virtual void ArrangeChildren()
    {
        Layout?.Arrange(LaidOutChildren, new Rect(default, Size).Inset(Padding));
        foreach (var child in Children)
        {
            if (Layout is null || child.IgnoresLayout)
                child.ArrangeByAnchors(Size);
        }
    }

    internal void ArrangeByAnchors(Vector2 parentSize)
    {
        var span = new Rect(AnchorMin * parentSize, (AnchorMax - AnchorMin) * parentSize);
        var stretched = span.Inset(Margin);
        var (stretchesX, stretchesY) = (AnchorMin.X != AnchorMax.X, AnchorMin.Y != AnchorMax.Y);
        var size = stretchesX && stretchesY ? default : Measure(stretchesX ? stretched.Width : float.PositiveInfinity);
        var corner = span.Position - Pivot * size;
        Arrange(new Rect(
            stretchesX ? stretched.X : corner.X,
            stretchesY ? stretched.Y : corner.Y,
            stretchesX ? stretched.Width : size.X,
            stretchesY ? stretched.Height : size.Y));
    }
}
