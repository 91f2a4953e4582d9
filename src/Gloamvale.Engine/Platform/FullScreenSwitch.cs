using Gloamvale.Engine.Storage;

namespace Gloamvale.Engine.Platform;

/// <summary>F11 and Alt+Enter switch to full screen and back, and the choice is kept. The game never sees those presses.</summary>
internal sealed class FullScreenSwitch(InputState input, IDesktop desktop, StoredSettings settings)
{
    private const string Setting = "Window.FullScreen";

    private bool _hasBegun;

    public void HandleInput()
    {
        // Not earlier: a runtime may be made before its window is open.
        if (!_hasBegun && settings.GetInt(Setting) == 1)
            desktop.IsFullScreen = true;
        _hasBegun = true;

        var isAltHeld = input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt) || input.WasReleased(Key.LeftAlt);
        if (!Take(Key.F11) && !(isAltHeld && (Take(Key.Return) || Take(Key.KeypadEnter))))
            return;

        var wanted = !desktop.IsFullScreen;
        desktop.IsFullScreen = wanted;
        settings.SetInt(Setting, wanted ? 1 : 0);
    }

    private bool Take(Key key)
    {
        var wasPressed = input.WasPressed(key);
        input.Consume(key);
        return wasPressed;
    }
}
