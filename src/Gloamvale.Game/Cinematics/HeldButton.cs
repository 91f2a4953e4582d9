using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Game.Cinematics;

/// <summary>Answers a click at once. Its keys must be held until it is full: a stray one must not end a film.</summary>
public sealed class HeldButton(Button button, Image filling) : Component, IUpdate, IPointerTarget
{
    private const float Seconds = 0.7f;

    private float _held;

    public event Action? Completed;

    public bool Shown
    {
        get => button.Shown;
        set => button.Shown = value;
    }

    public void Update()
    {
        if (!button.IsPressed)
            Runtime.Interface.PressWithHeldKeys(button);

        var wasFull = filling.Fill >= 1;
        _held = button.IsPressed ? _held + Clock.UnscaledDelta : 0;
        filling.Fill = Math.Min(1, _held / Seconds);
        if (filling.Fill >= 1 && !wasFull)
            Log.Raise(Completed);
    }

    void IPointerTarget.OnPointerClick(in PointerEvent pointer)
    {
        if (!pointer.IsKey)
            Log.Raise(Completed);
    }
}
