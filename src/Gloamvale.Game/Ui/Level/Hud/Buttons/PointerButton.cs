using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Game.Ui.Level.Hud.Buttons;

/// <summary>For what acts while the button on its object is held.</summary>
public sealed class PointerButton : Component
{
    public event Action? OnPress;

    public event Action? OnRelease;

    protected override void OnWake()
    {
        var button = Object.Require<Button>();
        button.Pressed += () => OnPress?.Invoke();
        button.Released += () => OnRelease?.Invoke();
    }
}

/// <summary>Marks an object as a control on the screen.</summary>
public sealed class CommonOnScreenControl : Component;
