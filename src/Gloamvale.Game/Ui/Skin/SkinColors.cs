namespace Gloamvale.Game.Ui.Skin;

/// <summary>Lamplight against the dusk. Amber is for what matters most in a window; everything else stays cool.</summary>
public static class SkinColors
{
    public static readonly Color Ink = Color.Hex(0x1A1230);
    public static readonly Color Night = Color.Hex(0x231C4A);
    public static readonly Color Violet = Color.Hex(0x4B3680);
    public static readonly Color Blue = Color.Hex(0x5566B8);
    public static readonly Color Lilac = Color.Hex(0xC3B6EA);
    public static readonly Color Cream = Color.Hex(0xFFF3DC);
    public static readonly Color Amber = Color.Hex(0xFFB53F);
    public static readonly Color Ember = Color.Hex(0xD9772B);
    public static readonly Color Moss = Color.Hex(0x4C9160);
    public static readonly Color Berry = Color.Hex(0xC9485B);

    /// <summary>Lies between a dialog and whatever is behind it.</summary>
    public static readonly Color Tint = Color.Hex(0x0E0A22, 0.66f);

    /// <summary>Shadows lean towards violet and lights towards cream, never towards plain black and white.</summary>
    public static Color Darker(this Color color, float amount) => Color.Lerp(color, Color.Hex(0x2A1038, color.A), amount);

    public static Color Lighter(this Color color, float amount) => Color.Lerp(color, Cream with { A = color.A }, amount);
}
