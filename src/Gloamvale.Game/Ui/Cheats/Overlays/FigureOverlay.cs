/*
 * Base for overlays with one text label on a canvas of their own. OnAttach creates the label
 * hidden, and enabling or disabling the component shows or hides it, while subclasses write its
 * text.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats.Overlays;

public enum Corner
{
    None = 0,
    UpLeft = 1,
    UpRight = 2,
    DownLeft = 3,
    DownRight = 4,
    Center = 5,
}

/// <summary>A few figures over everything else, shown while the component is enabled.</summary>
public abstract class FigureOverlay(Color color) : Component
{
    protected Label Label { get; private set; } = null!;

    /// <summary>
    /// None falls to the default and is centred like Center.
    /// </summary>
    public virtual void SetCornerPosition(Corner corner) => Label.At(corner switch
    {
        Corner.UpLeft => Anchor.TopLeft,
        Corner.UpRight => Anchor.TopRight,
        Corner.DownLeft => Anchor.BottomLeft,
        Corner.DownRight => Anchor.BottomRight,
        _ => Anchor.Center,
    });

    protected override void OnAttach()
    {
        var canvas = Object.Add(new Canvas { Order = short.MaxValue });
        // The font is a twentieth of the reference height: 1080 would give 54.
        Label = canvas.AddStyled("Figures", null, SkinText.Outlined, canvas.ReferenceSize.Y / 20, color).Aligned(Anchor.TopLeft).Hidden();
    }

    protected override void OnEnable() => Label.Shown = true;

    protected override void OnDisable() => Label.Shown = false;
}
