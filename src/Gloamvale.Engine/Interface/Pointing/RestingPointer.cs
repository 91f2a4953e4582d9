using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>
/// Notices when the screen puts another control under a pointer that rests: a page was turned, a window opened or closed. Whoever clicks
/// twice means what was there before, so that the new one takes no press yet. One that the player moves onto does at once.
/// </summary>
internal sealed class RestingPointer(InputState input, Clock clock, InterfaceSystem system)
{
    /// <summary>So long after the screen has changed, a press may still be meant for what was there before.</summary>
    public const float ChangeTime = 0.4f;

    private Vector2 _position;
    private Control? _control;
    private Canvas? _canvas;
    private double _takesPressesAt;

    public void Update(Vector2 position, SceneObject? over)
    {
        var control = over?.GetInParents<Control>();
        if (control != _control)
            _takesPressesAt = control is not null && HasComeByItself(control) ? clock.RealTime + ChangeTime : 0;
        (_position, _control, _canvas) = (position, control, over?.GetInParents<Canvas>());
    }

    public bool IsTooEarlyFor(SceneObject? over) =>
        over?.GetInParents<Control>() is { } control && (control == _control ? clock.RealTime < _takesPressesAt : HasComeByItself(control));

    /// <summary>A list that is scrolled, and what moves about in a game, bring nothing new.</summary>
    private bool HasComeByItself(Control control) =>
        !input.IsPointerCaught
        && (control.IsNew || control.Object.GetInParents<Canvas>() != _canvas)
        && system.ObjectAt(_position)?.GetInParents<Control>() == control;
}
