using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Shows a slider's value as a percentage, also when it is set silently. Without a slider it takes its object's.</summary>
public sealed class SliderHelper(Label sliderValue, Slider? slider = null) : Component, ILateUpdate
{
    // In binary 0.29 falls just short, and would be cut down to 28.
    private const float RoundingError = 0.001f;

    private int? _shown;

    public void LateUpdate()
    {
        var percent = (int)((slider ??= Object.Require<Slider>()).Value * 100 + RoundingError);
        if (percent != _shown)
            (_shown, sliderValue.Text) = (percent, $"{percent}%");
    }

    protected override void OnEnable() => LateUpdate();
}
