namespace Gloamvale.Engine.Interface.Typography;

public enum FontWeight
{
    Regular = 400,
    Medium = 500,
    SemiBold = 600,
    Bold = 700,
}

/// <summary>How letters look, apart from their size and colour. Lengths are fractions of the font size.</summary>
public sealed record TextStyle
{
    public static TextStyle Plain { get; } = new();

    public FontWeight Weight { get; init; } = FontWeight.Medium;

    /// <summary>A font of the system to use in place of the packaged one.</summary>
    public string? Family { get; init; }

    public float LineHeight { get; init; } = 1.28f;

    public float LetterSpacing { get; init; }

    public float OutlineWidth { get; init; }

    public Color OutlineColor { get; init; }

    public Vector2 ShadowOffset { get; init; }

    public Color ShadowColor { get; init; }

    /// <summary>Above 0, letters look sawn from a board so thick: fatter, with cut corners, a lit rim and a dark edge below.</summary>
    public float Relief { get; init; }

    /// <summary>Each letter leans by up to so many degrees, as if set by hand. Scripts whose letters join stay straight.</summary>
    public float Wobble { get; init; }

    /// <summary>How far letters lean to the right, as handwriting does: the top's way for a height of 1.</summary>
    public float Slant { get; init; }

    /// <summary>What <c>&lt;sprite=0&gt;</c>, <c>&lt;sprite=1&gt;</c> ... show.</summary>
    public IReadOnlyList<Artwork> InlinePictures { get; init; } = [];
}
