using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Game.Ui.Wardrobe;

public enum SwipeMode
{
    None = 0,

    /// <summary>At most one step for each drag and axis.</summary>
    Discrete = 1,

    /// <summary>Follows the pointer.</summary>
    Continuous = 2,
}

/// <summary>Recognises what a drag over its element means. Distances are the interface's units; only the longer axis counts.</summary>
public sealed class SelectSkinSwipeHelper : Component, IDragTarget
{
    private Vector2 _start;
    private bool _isHandledX;
    private bool _isHandledY;

    public event Action? OnSwipeStart;

    /// <summary>The way it goes: X to the right, Y downwards.</summary>
    public event Action<Vector2>? OnSwipeDiscrete;

    /// <summary>How far it has gone since its start, in <see cref="BaseContinuousSwipeDistance"/>.</summary>
    public event Action<Vector2>? OnSwipeContinuous;

    public float MinDiscreteSwipeDistance { get; set; } = 100;

    public float BaseContinuousSwipeDistance { get; set; } = 100;

    public SwipeMode HorizontalSwipeMode { get; set; }

    public SwipeMode VerticalSwipeMode { get; set; }

    private Element Area => Object.Require<Element>();

    void IDragTarget.OnDragStart(in PointerEvent pointer)
    {
        (_start, _isHandledX, _isHandledY) = (Area.FromScreen(pointer.PressPosition), false, false);
        OnSwipeStart?.Invoke();
    }

    void IDragTarget.OnDrag(in PointerEvent pointer)
    {
        var way = Area.FromScreen(pointer.Position) - _start;
        if (Math.Abs(way.X) >= Math.Abs(way.Y))
            Recognise(HorizontalSwipeMode, way * Vector2.UnitX, ref _isHandledX);
        else
            Recognise(VerticalSwipeMode, way * Vector2.UnitY, ref _isHandledY);
    }

    protected override void OnAttach() => Area.CatchesPointer = true;

    private void Recognise(SwipeMode mode, Vector2 way, ref bool isHandled)
    {
        if (mode == SwipeMode.Continuous)
        {
            OnSwipeContinuous?.Invoke(way / BaseContinuousSwipeDistance);
        }
        else if (mode == SwipeMode.Discrete && !isHandled && way.Length() > MinDiscreteSwipeDistance)
        {
            isHandled = true;
            OnSwipeDiscrete?.Invoke(Vector2.Normalize(way));
        }
    }
}
