namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Positions are pixels from the top left of the screen; <paramref name="Delta"/> is the movement of this frame.</summary>
/// <param name="Over">What lies under the pointer now.</param>
/// <param name="Dragged">What is being dragged, if anything.</param>
public readonly record struct PointerEvent(Vector2 Position, Vector2 PressPosition, Vector2 Delta, SceneObject? Over, SceneObject? Dragged)
{
    /// <summary>A key or a pad button stands in for the pointer.</summary>
    public bool IsKey { get; init; }
}

/// <summary>A component that hears of the pointer on its element or collider, or on a child that doesn't listen itself.</summary>
public interface IPointerTarget
{
    void OnPointerEnter(in PointerEvent pointer)
    {
    }

    void OnPointerExit(in PointerEvent pointer)
    {
    }

    void OnPointerDown(in PointerEvent pointer)
    {
    }

    /// <summary>Follows every press, wherever the pointer is by then.</summary>
    void OnPointerUp(in PointerEvent pointer)
    {
    }

    /// <summary>Pressed and released here, with no drag in between.</summary>
    void OnPointerClick(in PointerEvent pointer)
    {
    }
}

public interface IDragTarget
{
    /// <summary>How many pixels a press may wander before it becomes a drag.</summary>
    float DragThreshold => 8;

    void OnDragStart(in PointerEvent pointer)
    {
    }

    /// <summary>Once in each frame in which the pointer moved.</summary>
    void OnDrag(in PointerEvent pointer);

    void OnDragEnd(in PointerEvent pointer)
    {
    }
}

public interface IDropTarget
{
    /// <summary>A drag ended over this object. It is told before the dragged one.</summary>
    void OnDrop(in PointerEvent pointer);
}
