using SDL;

namespace Gloamvale.Engine.Play;

internal static class ScriptKeys
{
    /// <summary>Keys by their SDL names ("W", "Left Ctrl", "1"); mouse and pad buttons as in <see cref="Key"/>.</summary>
    public static Key Named(string name)
    {
        if (!int.TryParse(name, out _) && Enum.TryParse<Key>(name.Replace(" ", ""), ignoreCase: true, out var key))
            return key;

        key = (Key)SDL3.SDL_GetScancodeFromName(name);
        return key != Key.None ? key : throw new ScriptException($"there is no key \"{name}\"");
    }
}
