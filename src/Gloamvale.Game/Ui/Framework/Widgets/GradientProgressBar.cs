/*
 * Colours a slider's bar by its value, for display only, since it takes neither pointer nor focus.
 * OnAttach makes the bar, and ShowValue recolours it through ColorAt after the base class has done
 * its part.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>A bar whose colour runs from green through yellow to red as it fills, or the other way round.</summary>
public sealed class GradientProgressBar : Slider
{
    /// <summary>
    /// A new colour is first seen at the next ShowValue, because setting it redraws nothing.
    /// </summary>
    public Color StartColor { get; set; } = new(0, 0.8f, 0);

    public Color FinishColor { get; set; } = new(1, 0, 0);

    public bool Reverse { get; set; }

    protected override void OnAttach()
    {
        (Color, CatchesPointer, Focusable) = (Color.Clear, false, false);
        Bar = this.AddProgressBar().Filling().Bar;
    }

    protected override void ShowValue()
    {
        base.ShowValue();
        Bar?.Color = ColorAt(Value);
        // At 0.01 or less the bar is hidden altogether.
        Bar?.Shown = Value > 0.01f;
    }

    private Color ColorAt(float value)
    {
        var (start, finish) = (StartColor, FinishColor);
        // Each case moves one channel and holds the other two. Unreversed with the default
        // colours, 0.75 gives red 1 and green 0.4, halfway from 0.8 to 0.
        return Reverse switch
        {
            false when value < 0.5f => new Color(float.Lerp(start.R, finish.R, value), start.G, start.B),
            false => new Color(finish.R, float.Lerp(start.G, finish.G, 2 * value - 1), finish.B),
            true when value <= 0.5f => new Color(finish.R, float.Lerp(finish.G, start.G, value), start.B),
            true => new Color(float.Lerp(finish.R, start.R, value), start.G, start.B),
        };
    }
}
