using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

/// <summary>A value along a horizontal track, which runs between the left and right padding.</summary>
public class Slider() : ValueControl<float>(0), IDragTarget
{
    private const int KeySteps = 20;

    public float Min { get; set => Change(ref field, value); }

    public float Max { get; set => Change(ref field, value); } = 1;

    public bool WholeNumbers { get; set; }

    /// <summary>A child whose fill follows the value.</summary>
    public Image? Bar { get; set => Change(ref field, value); }

    /// <summary>A child that is moved along the track.</summary>
    public Element? Handle { get; set => Change(ref field, value); }

    /// <summary>The value as a part of its range, 0 to 1.</summary>
    public float Fraction => Max > Min ? Math.Clamp((Value - Min) / (Max - Min), 0, 1) : 0;

    float IDragTarget.DragThreshold => 0;

    void IDragTarget.OnDrag(in PointerEvent pointer) => MoveTo(pointer.Position);

    internal override bool Nudge(Vector2 direction)
    {
        var step = (Max - Min) / KeySteps;
        Value += direction.X * (WholeNumbers ? MathF.Ceiling(step) : step);
        return direction.X != 0;
    }

    protected override void ShowValue()
    {
        Bar?.Fill = Fraction;
        Handle?.Position = new Vector2((Fraction - 0.5f) * (Size.X - Padding.Total.X) + (Padding.Left - Padding.Right) / 2, 0);
    }

    private protected override float Limit(float value) =>
        Math.Clamp(WholeNumbers ? MathF.Round(value) : MathF.Round(value, 6), Min, Math.Max(Min, Max));

    private protected override void ArrangeChildren()
    {
        base.ArrangeChildren();
        ShowValue();
    }

    private protected override void OnPress(in PointerEvent pointer)
    {
        if (!pointer.IsKey)
            MoveTo(pointer.Position);
    }

    private void MoveTo(Vector2 pixel) =>
        Value = float.Lerp(Min, Max, (FromScreen(pixel).X - Padding.Left) / Math.Max(1, Size.X - Padding.Total.X));
}
