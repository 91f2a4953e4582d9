/*
 * Gives mechanisms a common set of signal colours, and paints a whole list of lamps in one of
 * them; an empty list is left alone.
 */
namespace Gloamvale.Game.World;

/// <summary>Lamps that tell how a mechanism stands.</summary>
public static class SignalLamp
{
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Yellow = new(1, 0.92156863f, 0.015686275f);
    public static readonly Color Off = Color.Hex(0x242430);

    public static void Show(this IReadOnlyList<Drawable> lamps, Color color)
    {
        foreach (var lamp in lamps)
            lamp.Tint = color;
    }
}
