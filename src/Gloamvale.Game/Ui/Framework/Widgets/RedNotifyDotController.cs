using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>The dot at the corner of a button that says there is something new. It begins hidden.</summary>
public sealed class RedNotifyDotController : Image
{
    public void Enable() => SetEnable(true);

    public void Disable() => SetEnable(false);

    public void SetEnable(bool value) => Shown = value;

    protected override void OnAttach()
    {
        (Artwork, Color) = (SkinArt.Dot, SkinColors.Berry);
        this.At(Anchor.TopRight, 8, -8).Hidden();
    }
}
