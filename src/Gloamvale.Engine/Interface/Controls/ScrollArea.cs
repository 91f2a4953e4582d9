using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

/// <summary>A mask over content that is longer than itself, moved by dragging, by the wheel and by the focus.</summary>
public sealed class ScrollArea : Element, IDragTarget, IUpdate
{
    private const float WheelStep = 120;
    private const float SpeedKeptPerSecond = 0.02f;
    private const float RestingSpeed = 12;
    private const float RevealMargin = 24;
    private const float ShortestThumb = 48;

    private float _offset;
    private float _draggedThisFrame;
    private bool _isDragged;
    private bool _isDraggedByThumb;

    public ScrollArea() => (Masks, CatchesPointer) = (true, true);

    public event Action? Scrolled;

    /// <summary>Something in it was brought into view, as what gets the focus of keys and pad is.</summary>
    public event Action<Element>? Revealed;

    public bool IsHorizontal { get; set => Change(ref field, value); }

    /// <summary>The child that moves. It is as long as it wants, and as broad as the area within its padding.</summary>
    public Element? Content { get; set => Change(ref field, value); }

    /// <summary>A child of fixed breadth that shows the position along the right or bottom edge, and can be dragged.</summary>
    public Element? Thumb { get; set => Change(ref field, value); }

    /// <summary>How far the content has moved from its start.</summary>
    public float Offset
    {
        get => _offset;
        set
        {
            var before = _offset;
            SetSilently(value);
            if (_offset != before)
                Log.Raise(Scrolled);
        }
    }

    /// <summary>0 at the top or left, 1 at the other end.</summary>
    public float Fraction
    {
        get => Range > 0 ? _offset / Range : 0;
        set => Offset = value * Range;
    }

    /// <summary>Units a second with which it glides on after a drag.</summary>
    public float Velocity { get; set; }

    /// <summary>How much longer the content is than the area, as last laid out.</summary>
    public float Range => Math.Max(0, Along(Content?.Size ?? default) - Along(Size - Padding.Total));

    private Vector2 Axis => IsHorizontal ? Vector2.UnitX : Vector2.UnitY;

    private float ThumbLength => Math.Max(ShortestThumb, Along(Size) * Along(Size) / (Along(Size) + Range));

    /// <summary>Whether it can be scrolled that way by more than the margin that is left beside what was brought into view.</summary>
    public bool HasMore(Vector2 direction) => (Along(direction) > 0 ? Range - _offset : _offset) > RevealMargin;

    public void SetSilently(float offset)
    {
        _offset = Math.Clamp(offset, 0, Range);
        Content?.Position = -_offset * Axis;
    }

    /// <summary>
    /// Puts the line at that height of a laid out column to the upper edge, or the last one that can be there: the edge cuts none in two.
    /// </summary>
    public void BeginWithLineAt(float y)
    {
        var top = Content is null ? 0 : TopOfLineAt(Content, Math.Min(y, Range - Padding.Top));
        Offset = top > 0 ? top + Padding.Top : 0;
    }

    /// <summary>Scrolls as little as is needed to bring an element of the content into view.</summary>
    public void Reveal(Element element)
    {
        LayOutNow();
        if (!Matrix3x2.Invert(ToPixels, out var fromPixels))
            return;

        var place = element.ScreenRect.Transform(fromPixels).Inset(-RevealMargin);
        Velocity = 0;
        Offset += Math.Min(Along(place.Position), Math.Max(0, Along(place.End - Size)));
        Log.Raise(Revealed, element);
    }

    void IDragTarget.OnDragStart(in PointerEvent pointer)
    {
        (_isDragged, Velocity) = (true, 0);
        _isDraggedByThumb = Thumb is { Shown: true }
            && new Rect(default, Thumb.Size).Inset(-8).Contains(Thumb.FromScreen(pointer.PressPosition));
    }

    void IDragTarget.OnDrag(in PointerEvent pointer)
    {
        var moved = Along(FromScreen(pointer.Position) - FromScreen(pointer.Position - pointer.Delta));
        _draggedThisFrame = _isDraggedByThumb ? 0 : -moved;
        Offset += _isDraggedByThumb ? moved * Range / Math.Max(1, Along(Size) - ThumbLength) : -moved;
    }

    void IDragTarget.OnDragEnd(in PointerEvent pointer) => _isDragged = false;

    void IUpdate.Update()
    {
        var seconds = Clock.UnscaledDelta;
        if (_isDragged && seconds > 0)
        {
            Velocity = float.Lerp(Velocity, _draggedThisFrame / seconds, 0.5f);
            _draggedThisFrame = 0;
        }
        else if (Velocity != 0)
        {
            Offset += Velocity * seconds;
            Velocity = Math.Abs(Velocity) > RestingSpeed ? Velocity * MathF.Pow(SpeedKeptPerSecond, seconds) : 0;
        }
    }

    internal void Wheel(float notches)
    {
        Velocity = 0;
        Offset -= notches * WheelStep;
    }

    private static float TopOfLineAt(Element column, float y)
    {
        var top = 0f;
        foreach (var line in column.Children)
        {
            var place = line.Frame.Position.Y;
            if (place <= y)
                top = place + (line.Layout is Column ? TopOfLineAt(line, y - place) : 0);
        }

        return top;
    }

    protected override void OnDisable() => (_isDragged, Velocity) = (false, 0);

    private protected override Vector2 MeasureContent(float widthLimit) => Content?.Measure(widthLimit) ?? default;

    private protected override void ArrangeChildren()
    {
        foreach (var child in Children)
        {
            if (child != Content && child != Thumb)
                child.ArrangeByAnchors(Size);
        }

        var room = new Rect(default, Size).Inset(Padding);
        Content?.Arrange(IsHorizontal ? room with { Width = Content.Measure().X } : room with { Height = Content.Measure(room.Width).Y });
        SetSilently(_offset);
        if (Thumb is null)
            return;

        Thumb.Shown = Range > 0.5f;
        var (breadth, start) = (Thumb.Measure(), Fraction * (Along(Size) - ThumbLength));
        Thumb.Arrange(IsHorizontal
            ? new Rect(start, Size.Y - breadth.Y, ThumbLength, breadth.Y)
            : new Rect(Size.X - breadth.X, start, breadth.X, ThumbLength));
    }

    private float Along(Vector2 vector) => IsHorizontal ? vector.X : vector.Y;
}
