using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Lets keys press controls through the same handlers as the pointer: down with the key, up and click with its release.</summary>
internal sealed class KeyPresses(InputState input, InterfaceSystem system)
{
    private readonly List<(Key Key, Control Control)> _held = [];

    private PlacementList Placed => system.Keyed;

    /// <summary>Each key goes to the topmost button that has it and can be reached.</summary>
    public void PressButtonsWithKeys()
    {
        ReleaseLiftedKeys(alsoIfDownAgain: true);
        for (var i = Placed.Items.Length - 1; i >= 0 && input.AnyPressed; i--)
        {
            if (Placed.Items[i].Element is not Button button)
                continue;

            for (var k = 0; k < button.Keys.Count; k++)
            {
                var key = button.Keys[k];
                if (input.WasPressed(key) && IsForButtons(key) && Placed.CanUse(i))
                    Press(key, button);
            }
        }
    }

    /// <summary>Unless something else took that key when it went down.</summary>
    public void PressWithHeldKeys(Button button)
    {
        var place = Placed.IndexOf(button);
        for (var k = 0; k < button.Keys.Count; k++)
        {
            var key = button.Keys[k];
            if (input.IsHeld(key) && IsForButtons(key) && Placed.CanUse(place))
                Press(key, button);
        }
    }

    public bool Holds(Key key)
    {
        foreach (var held in _held)
        {
            if (held.Key == key)
                return true;
        }

        return false;
    }

    public void Press(Key key, Control control)
    {
        if (Holds(key) || control.IsPressed || control.Object.GetInParents<Canvas>()?.TakesKey(key) == false)
            return;

        _held.Add((key, control));
        PointerTargets.Press(control.Object, EventOn(control));
    }

    /// <param name="alsoIfDownAgain">Before this frame's presses: a key may come up and go down again within one frame.</param>
    public void ReleaseLiftedKeys(bool alsoIfDownAgain = false)
    {
        for (var i = _held.Count - 1; i >= 0; i--)
        {
            var (key, control) = _held[i];
            if (input.IsHeld(key) && !(alsoIfDownAgain && input.WasReleased(key)))
                continue;

            _held.RemoveAt(i);
            var hadFocus = control.HasFocus;
            PointerTargets.Release(control.Object, EventOn(control), clicks: control.IsPressed && Placed.CanUse(Placed.IndexOf(control)));

            if (!hadFocus && control is { IsChosen: true, IsLive: true })
                system.Focus.TurnTo(control);
        }
    }

    /// <summary>A free pointer clicks on what it points at, not on whichever button has the mouse as its key.</summary>
    private bool IsForButtons(Key key) => key != Key.MouseLeft || input.IsPointerCaught;

    private static PointerEvent EventOn(Control control)
    {
        var center = control.ScreenRect.Center;
        return new PointerEvent(center, center, default, control.Object, null) { IsKey = true };
    }
}
