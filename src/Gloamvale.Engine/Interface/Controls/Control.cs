using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

/// <summary>What a control and its children are multiplied with in each of its states.</summary>
public sealed record ControlColors(Color Normal, Color Hovered, Color Pressed, Color Disabled)
{
    public static ControlColors Default { get; } =
        new(new Color(0.94f, 0.94f, 0.94f), Color.White, new Color(0.8f, 0.8f, 0.8f), new Color(0.6f, 0.6f, 0.6f, 0.6f));
}

/// <summary>An image that the player can work with the pointer, the keyboard or a pad.</summary>
public abstract class Control : Image, IPointerTarget, IUpdate
{
    private const float ReactionsPerSecond = 14;

    protected Control() => CatchesPointer = true;

    public ControlColors Colors { get; set; } = ControlColors.Default;

    /// <summary>How much it grows under the pointer or the focus, as a fraction of its size.</summary>
    public float HoverGrowth { get; set; }

    /// <summary>Whether arrow keys and pad can move to it.</summary>
    public bool Focusable { get; set; } = true;

    /// <summary>Gets the focus when its window opens.</summary>
    public bool IsDefault { get; set; }

    /// <summary>The tab in front, or the card that is picked: gets the focus when it comes to its group from elsewhere.</summary>
    public bool IsChosen { get; set; }

    /// <summary>What it shows or offers: an arrow that leads that way out of its group goes in there, whatever else is nearer.</summary>
    public Element? Page { get; set; }

    /// <summary>Costs or destroys something or leads elsewhere: it gets the focus when its window opens only if nothing else can.</summary>
    public bool StandsBack { get; set; }

    /// <summary>A child that is shown while it has the focus of keyboard or pad.</summary>
    public Element? FocusMark { get; set; }

    /// <summary>It is lit as well while this holds: what the player is on counts for it.</summary>
    public Func<bool>? LitWhile { get; set; }

    public bool IsHovered { get; private set; }

    public bool IsPressed { get; private set; }

    public bool HasFocus => Runtime.Interface.Focus.Current == this;

    /// <summary>The pointer is on it or, with keys and pad, the focus.</summary>
    public bool IsPointedAt => Runtime.Interface.Focus.IsVisible ? HasFocus : IsHovered;

    void IPointerTarget.OnPointerEnter(in PointerEvent pointer) => IsHovered = true;

    void IPointerTarget.OnPointerExit(in PointerEvent pointer) => IsHovered = false;

    void IPointerTarget.OnPointerDown(in PointerEvent pointer)
    {
        IsPressed = true;
        OnPress(pointer);
    }

    void IPointerTarget.OnPointerUp(in PointerEvent pointer)
    {
        IsPressed = false;
        OnRelease();
    }

    void IPointerTarget.OnPointerClick(in PointerEvent pointer) => OnClick(pointer);

    void IUpdate.Update() => React(Math.Min(1, Clock.UnscaledDelta * ReactionsPerSecond));

    /// <summary>Offers it an arrow key; true when it used the key itself, so that the focus stays.</summary>
    internal virtual bool Nudge(Vector2 direction) => false;

    protected override void OnEnable() => React(1);

    protected override void OnDisable() => (IsHovered, IsPressed) = (false, false);

    private protected virtual void OnPress(in PointerEvent pointer)
    {
    }

    private protected virtual void OnRelease()
    {
    }

    private protected virtual void OnClick(in PointerEvent pointer)
    {
    }

    private void React(float step)
    {
        var isLit = IsPointedAt || LitWhile?.Invoke() == true;
        FocusMark?.Shown = HasFocus && Runtime.Interface.Focus.IsVisible;
        var (shade, swell) =
            !IsInteractable ? (Colors.Disabled, 1)
            : IsPressed ? (Colors.Pressed, 1 - HoverGrowth / 2)
            : isLit ? (Colors.Hovered, 1 + HoverGrowth)
            : (Colors.Normal, 1);

        var gap = shade.ToVector4() - Shade.ToVector4();
        var hasArrived = gap.Length() < 0.02f && Math.Abs(swell - Swell) < 0.003f;
        (Shade, Swell) = hasArrived ? (shade, swell) : (Color.Lerp(Shade, shade, step), float.Lerp(Swell, swell, step));
    }
}
