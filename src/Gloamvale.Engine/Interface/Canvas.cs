using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface;

/// <summary>How a canvas' reference size is fitted to a window of another shape.</summary>
public enum CanvasFit
{
    /// <summary>By width, by height or by something in between, as <see cref="Canvas.Match"/> says.</summary>
    Match,

    /// <summary>The whole reference size is always in view.</summary>
    Expand,

    /// <summary>Nothing beyond the reference size is ever in view.</summary>
    Shrink,
}

/// <summary>The root of a tree of elements. It covers the screen, and is scaled so that layouts can think in one size.</summary>
public class Canvas : Element
{
    private const float QuietTime = 1;

    private double _shownAt;
    private long _shownInFrame;
    private double _quietAt;
    private (Vector2 Pixels, int Fonts) _laidOutFor;

    /// <summary>Higher orders are drawn later and get the pointer first. Among equals, the one shown last is on top.</summary>
    public int Order { get; set => Change(ref field, value); }

    public Vector2 ReferenceSize { get; set => Change(ref field, value); } = new(1920, 1080);

    public CanvasFit Fit { get; set => Change(ref field, value); } = CanvasFit.Expand;

    /// <summary>0 follows the screen's width, 1 its height.</summary>
    public float Match { get; set => Change(ref field, value); } = 1;

    /// <summary>While it is shown, the pointer is free even if the game has caught it.</summary>
    public bool NeedsPointer { get; set; }

    /// <summary>
    /// For a window that comes unasked: for so many seconds it takes neither click nor key, as they were meant for the game. If keys are
    /// pressed meanwhile, it takes only Enter until they have been quiet for a moment. It never takes Space, the key for jumping.
    /// </summary>
    public float DeafTime { get; set; }

    /// <summary>Pixels to a unit.</summary>
    public float Density => DensityFor(PixelSize, ReferenceSize, Fit, Match);

    /// <summary>The player can hardly have seen it yet.</summary>
    public bool IsNew => IsYoungerThan(Aim.ChangeTime);

    internal bool TakesClicks => !IsYoungerThan(NeedsPointer ? Math.Max(DeafTime, Aim.ChangeTime) : DeafTime);

    /// <summary>None before the player has moved the focus in it.</summary>
    internal FocusPlace? FocusPlace { get; set; }

    /// <summary>Something in it has changed.</summary>
    internal bool IsStale { private get; set; } = true;

    internal PlacementList Placements { get; } = new();

    internal virtual Vector2 PixelSize => Runtime.Interface.ScreenSize;

    internal override Matrix3x2 ToPixels => Matrix3x2.CreateScale(Density);

    public static float DensityFor(Vector2 pixels, Vector2 referenceSize, CanvasFit fit, float match)
    {
        var ratio = pixels / referenceSize;
        return fit switch
        {
            CanvasFit.Expand => Math.Min(ratio.X, ratio.Y),
            CanvasFit.Shrink => Math.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(ratio.X, 1 - match) * MathF.Pow(ratio.Y, match),
        };
    }

    public override void LayOutNow() => Arrange(new Rect(default, PixelSize / Density));

    public override Vector2 FromScreen(Vector2 pixel) => pixel / Density;

    /// <summary>Lays it out, unless everything stands as it stood: then it is false.</summary>
    internal bool Refresh()
    {
        var now = (PixelSize, Runtime.Interface.Fonts.Version);
        if (!IsStale && _laidOutFor == now && !Placements.HasNewPixels)
            return false;

        // Cleared first: what a layout itself changes, such as the thumb of a list, is laid out in the next frame.
        (IsStale, _laidOutFor) = (false, now);
        Placements.Set(this);
        return true;
    }

    internal bool TakesKey(Key key)
    {
        if (DeafTime == 0)
            return true;
        if (!IsYoungerThan(DeafTime) && (Clock.UnscaledTime >= _quietAt || key is Key.Return or Key.KeypadEnter))
            return key != Key.Space;

        _quietAt = Clock.UnscaledTime + QuietTime;
        return false;
    }

    protected override void OnEnable()
    {
        _shownAt = Clock.RealTime;
        _shownInFrame = Clock.Frame;
        FocusPlace = null;
        IsStale = true;
        Runtime.Interface.Add(this);
    }

    protected override void OnDisable() => Runtime.Interface.Remove(this);

    /// <summary>Also in the next frame: what that brings was pressed before the first picture came, however long that took.</summary>
    private bool IsYoungerThan(float seconds) => Clock.Frame <= _shownInFrame + 1 || Clock.RealTime < _shownAt + seconds;
}
