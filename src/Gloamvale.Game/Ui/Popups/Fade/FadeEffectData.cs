namespace Gloamvale.Game.Ui.Popups.Fade;

public enum FadeEffectType
{
    CinematicBorder = 0,
}

/// <summary>A run of the mask from one value to another: at 1 the screen is clear, at 0 the borders are fully in.</summary>
public readonly record struct FadeEffectData
{
    public static FadeEffectData CinematicBorders => new() { Duration = 1, Color = Color.Black, From = 1, To = 0 };

    public FadeEffectType EffectType { get; init; }

    public float Duration { get; init; }

    public bool Invert { get; init; }

    public Color Color { get; init; }

    public float MaskSpread { get; init; }

    public int MaskStep { get; init; }

    public float From { get; init; }

    public float To { get; init; }

    public Action? Callback { get; init; }

    /// <summary>Closes the window when it is done.</summary>
    public bool Destroy { get; init; }
}
