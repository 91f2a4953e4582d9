/*
 * Routes one frame of pointer input at a time to the components beneath it. Update compares the
 * object under the pointer with remembered state and reports hover first, then a drag, the end of
 * an old press, a new press, and the end of one that is already over. Press fixes who hears the
 * rest of the gesture, Drag may promote that to a drag, and Release ends either. PointerTargets
 * picks the receivers and calls their handlers.
 */
using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Turns the left button and the pointer's movement into enter, press, drag, drop and click.</summary>
internal sealed class PointerRouter(InputState input)
{
    private SceneObject? _hovered;
    private SceneObject? _pressed;
    private SceneObject? _draggable;
    private SceneObject? _dragged;
    private Vector2 _pressPosition;
    private Vector2 _lastPosition;
    private bool _isDown;

    public void Update(Vector2 position, SceneObject? over, bool isPressed)
    {
        var pointer = new PointerEvent(position, _pressPosition, position - _lastPosition, over, _dragged);
        _lastPosition = position;
        Hover(pointer);
        if (input.WasPressed(Key.MouseLeft))
            over?.GetInParents<ScrollArea>()?.Velocity = 0;
        // Runs before the release, so movement in the frame of the release still counts towards
        // the drag.
        if (_isDown && pointer.Delta != default)
            Drag(pointer);
        if (_isDown && input.WasReleased(Key.MouseLeft))
            Release(pointer);
        if (isPressed)
            Press(pointer with { PressPosition = position });
        // Catches a press that began and ended within this frame, as the check above ran while
        // nothing was down.
        if (_isDown && !input.IsHeld(Key.MouseLeft))
            Release(pointer with { PressPosition = position });
    }

    private void Hover(in PointerEvent pointer)
    {
        var target = PointerTargets.Nearest<IPointerTarget>(pointer.Over);
        if (target == _hovered)
            return;

        PointerTargets.Tell<IPointerTarget>(_hovered, pointer, static (handler, e) => handler.OnPointerExit(e));
        _hovered = target;
        PointerTargets.Tell<IPointerTarget>(target, pointer, static (handler, e) => handler.OnPointerEnter(e));
    }

    private void Press(in PointerEvent pointer)
    {
        (_isDown, _pressPosition) = (true, pointer.Position);
        _pressed = PointerTargets.Nearest<IPointerTarget>(pointer.Over);
        _draggable = PointerTargets.Nearest<IDragTarget>(pointer.Over);
        PointerTargets.Press(_pressed, pointer);
    }

    private void Drag(PointerEvent pointer)
    {
        if (_draggable is not { IsActiveInHierarchy: true })
            return;

        if (_dragged is null)
        {
            // A distance equal to the threshold is still a click: with 8 pixels, 8 stays a press
            // and 8.1 drags. A missing handler gives null, which compares false, so no drag
            // starts.
            if (!(Vector2.Distance(pointer.Position, _pressPosition) > _draggable.Get<IDragTarget>()?.DragThreshold))
                return;

            // A button in a list lets go once the list begins to move.
            if (_pressed != _draggable)
            {
                PointerTargets.Release(_pressed, pointer, clicks: false);
                _pressed = null;
            }

            _dragged = _draggable;
            // The first delta covers the whole way from the press, so nothing is lost to the
            // threshold.
            pointer = pointer with { Dragged = _dragged, Delta = pointer.Position - _pressPosition };
            PointerTargets.Tell<IDragTarget>(_dragged, pointer, static (handler, e) => handler.OnDragStart(e));
        }

        PointerTargets.Tell<IDragTarget>(_dragged, pointer, static (handler, e) => handler.OnDrag(e));
    }

    private void Release(PointerEvent pointer)
    {
        // State is cleared before any handler runs; the copies serve the calls below.
        var (pressed, dragged) = (_pressed, _dragged);
        _isDown = false;
        _pressed = null;
        _draggable = null;
        _dragged = null;
        pointer = pointer with { Dragged = dragged };
        PointerTargets.Release(
            pressed, pointer, clicks: dragged is null && PointerTargets.Nearest<IPointerTarget>(pointer.Over) == pressed);
        if (dragged is null)
            return;

        PointerTargets.Tell<IDropTarget>(
            PointerTargets.Nearest<IDropTarget>(pointer.Over), pointer, static (handler, e) => handler.OnDrop(e));
        PointerTargets.Tell<IDragTarget>(dragged, pointer, static (handler, e) => handler.OnDragEnd(e));
    }
}
