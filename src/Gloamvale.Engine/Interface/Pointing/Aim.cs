using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>
/// What the pointer or the focus is on. A control that has come there by itself, because the screen has changed, takes no press for a
/// moment: that was meant for what was there before. Moving ends the wait.
/// </summary>
internal sealed class Aim(Clock clock)
{
    /// <summary>So long after the screen has changed, a press may still be meant for what was there before.</summary>
    public const float ChangeTime = 0.4f;

    private Control? _control;
    private double _takesPressesAt;

    public void Follow(Control? control, bool isMoved)
    {
        if (isMoved)
            _takesPressesAt = 0;
        else if (control != _control)
            _takesPressesAt = clock.RealTime + ChangeTime;
        _control = control;
    }

    public bool TakesPressOn(Control? control) => control == _control && clock.RealTime >= _takesPressesAt;
}
