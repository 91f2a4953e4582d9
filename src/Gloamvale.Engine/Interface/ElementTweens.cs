using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface;

/// <summary>Tweens of what elements have beyond their object's pose; the element is their target.</summary>
public static class ElementTweens
{
    /// <summary>The opacity of the element and its children.</summary>
    public static Tween FadeTo(this Element element, float opacity, float seconds) =>
        element.Runtime.Tweens.To(element, () => element.Opacity, value => element.Opacity = value, opacity, seconds);

    public static Tween FillTo(this Image image, float fill, float seconds) =>
        image.Runtime.Tweens.To(image, () => image.Fill, value => image.Fill = value, fill, seconds);

    public static Tween ColorTo(this Label label, Color color, float seconds) =>
        label.Runtime.Tweens.To(label, () => label.Color, value => label.Color = value, color, seconds);

    public static Tween ValueTo(this Slider slider, float end, float seconds) =>
        slider.Runtime.Tweens.To(slider, () => slider.Value, value => slider.Value = value, end, seconds);
}
