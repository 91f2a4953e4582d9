using Gloamvale.Engine.Storage;

namespace Gloamvale.Engine.Platform;

/// <summary>F11 and Alt+Enter switch to full screen and back, and the choice is kept. The game never sees those presses.</summary>
internal sealed class FullScreenSwitch
{
    private const string Setting = "Window.FullScreen";

    private readonly InputState _input;
    private readonly IDesktop _desktop;
    private readonly StoredSettings _settings;

    public FullScreenSwitch(InputState input, IDesktop desktop, StoredSettings settings)
    {
        (_input, _desktop, _settings) = (input, desktop, settings);
        if (settings.GetInt(Setting) == 1)
            desktop.IsFullScreen = true;
    }

    public void HandleInput()
    {
        var isAltHeld = _input.IsHeld(Key.LeftAlt) || _input.IsHeld(Key.RightAlt) || _input.WasReleased(Key.LeftAlt);
        if (!Take(Key.F11) && !(isAltHeld && (Take(Key.Return) || Take(Key.KeypadEnter))))
            return;

        var wanted = !_desktop.IsFullScreen;
        _desktop.IsFullScreen = wanted;
        _settings.SetInt(Setting, wanted ? 1 : 0);
    }

    private bool Take(Key key)
    {
        var wasPressed = _input.WasPressed(key);
        _input.Consume(key);
        return wasPressed;
    }
}
