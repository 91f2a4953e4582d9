namespace Gloamvale.Engine.Input;

/// <summary>Virtual axes and buttons: the game asks by name, and one place says which keys and sticks feed them.</summary>
public sealed class InputActions(InputState input)
{
    private readonly Dictionary<string, Func<InputState, float>> _axes = [];
    private readonly Dictionary<string, Key[]> _buttons = [];

    public void BindAxis(string name, Func<InputState, float> read) => _axes[name] = read;

    public void BindButton(string name, params Key[] keys) => _buttons[name] = keys;

    public void Unbind(string name)
    {
        _axes.Remove(name);
        _buttons.Remove(name);
    }

    /// <summary>An axis that nothing feeds is 0.</summary>
    public float Axis(string name) => _axes.TryGetValue(name, out var read) ? read(input) : 0;

    public bool IsHeld(string button) => Any(button, static (input, key) => input.IsHeld(key));

    public bool WasPressed(string button) => Any(button, static (input, key) => input.WasPressed(key));

    public bool WasReleased(string button) => Any(button, static (input, key) => input.WasReleased(key)) && !IsHeld(button);

    private bool Any(string button, Func<InputState, Key, bool> test)
    {
        foreach (var key in _buttons.GetValueOrDefault(button) ?? [])
        {
            if (test(input, key))
                return true;
        }

        return false;
    }
}
