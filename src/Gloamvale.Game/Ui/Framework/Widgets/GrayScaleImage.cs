/*
 * Tweens the grey amount of the image on its object, which must be there before this is attached.
 */
namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Fades the image on its object to grey and back.</summary>
public sealed class GrayScaleImage(bool isGrayScaleOnStart = false) : Component
{
    private const float FadeTime = 0.5f;

    private Image _image = null!;

    public void SetGrayScale(bool enable)
    {
        // The running fade is stopped first, so that two never pull at the same value; the new one
        // starts from the grey reached so far.
        Runtime.Tweens.StopFor(this);
        Runtime.Tweens.To(this, () => _image.Grey, grey => _image.Grey = grey, enable ? 1 : 0, FadeTime).Unscaled();
    }

    protected override void OnAttach() => _image = Object.Require<Image>().With(image => image.Grey = isGrayScaleOnStart ? 1 : 0);
}
