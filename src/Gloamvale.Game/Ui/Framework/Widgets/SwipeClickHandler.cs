/*
 * Turns pointer events on its element into at most one click or swipe for each press. Pressing
 * resets the state, dragging measures the travel and raises a swipe as soon as it is long enough,
 * and a click is tried when the pointer reports one. Both go through RaiseOnce, which checks the
 * allowed bits and whether this press has already raised something.
 */
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Tells a click from a swipe on its image, and raises one action for each press.</summary>
public sealed class SwipeClickHandler : Component, IPointerTarget, IDragTarget
{
    private Vector2 _travel;
    private bool _isInvoked;

    // The actions' numbers themselves are the bits: a click is always allowed, and left and right together allow up.
    private ActionType _allowedActions;

    public enum ActionType
    {
        Click = 0,
        SwipeLeft = 1,
        SwipeRight = 2,
        SwipeUp = 3,
        SwipeDown = 4,
    }

    public event Action<ActionType>? OnSwipeClick;

    /// <summary>In pixels.</summary>
    public float MaxClickDistance { get; set; } = 20;

    /// <summary>In pixels.</summary>
    public float MinSwipeDistance { get; set; } = 20;

    public bool IsSwipe => _travel.Length() >= MinSwipeDistance;

    public bool IsClick => _travel.Length() <= MaxClickDistance;

    /// <summary>
    /// Just below the swipe distance, so that a travel of exactly 20 pixels, which IsSwipe accepts,
    /// already exceeds the threshold.
    /// </summary>
    float IDragTarget.DragThreshold => float.BitDecrement(MinSwipeDistance);

    public void AddAllowedAction(ActionType action) => _allowedActions |= action;

    public void RemoveAllowedAction(ActionType action) => _allowedActions ^= action;

    public void ReplaceAllwedAction(ActionType oldAction, ActionType newAction) =>
        _allowedActions = oldAction ^ (newAction | _allowedActions);

    /// <summary>
    /// With only SwipeLeft allowed the mask is 1: SwipeUp still has bit 2 left over and is refused,
    /// while Click has no bits and passes.
    /// </summary>
    public bool IsActionAllowed(ActionType action) => (action & ~_allowedActions) == 0;

    public void SetColor(Color color) => Object.Require<Image>().Color = color;

    /// <summary>
    /// A tie counts as sideways, so (-30, 30) is SwipeLeft. Positive Y means down.
    /// </summary>
    public ActionType GetSwipeDirection() => Math.Abs(_travel.X) >= Math.Abs(_travel.Y)
        ? _travel.X < 0 ? ActionType.SwipeLeft : ActionType.SwipeRight
        : _travel.Y > 0 ? ActionType.SwipeDown : ActionType.SwipeUp;

    void IPointerTarget.OnPointerDown(in PointerEvent pointer) => (_travel, _isInvoked) = (default, false);

    void IDragTarget.OnDrag(in PointerEvent pointer)
    {
        _travel = pointer.Position - pointer.PressPosition;
        if (IsSwipe)
            RaiseOnce(GetSwipeDirection());
    }

    void IPointerTarget.OnPointerClick(in PointerEvent pointer)
    {
        _travel = pointer.Position - pointer.PressPosition;
        if (IsClick)
            RaiseOnce(ActionType.Click);
    }

    protected override void OnAttach() => Object.Get<Element>()?.CatchesPointer = true;

    private void RaiseOnce(ActionType action)
    {
        if (_isInvoked || !IsActionAllowed(action))
            return;

        // Set only for an allowed action, so a refused swipe doesn't use up the press. It is set
        // before the event, so a listener that leads back here raises nothing more.
        _isInvoked = true;
        OnSwipeClick?.Invoke(action);
    }
}
