namespace Gloamvale.Gallery;

/// <summary>Does something whenever a key is pressed.</summary>
public sealed class KeyAction(Key key, Action action) : Component, IUpdate
{
    public void Update()
    {
        if (Runtime.Input.WasPressed(key))
            action();
    }
}
