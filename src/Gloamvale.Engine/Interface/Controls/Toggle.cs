using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

public sealed class Toggle() : ValueControl<bool>(false)
{
    /// <summary>A child that is shown while it is on.</summary>
    public Element? OnMark
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    }

    /// <summary>A child that is shown while it is off.</summary>
    public Element? OffMark
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    }

    /// <summary>Right switches it on, and left off.</summary>
    internal override bool Nudge(Vector2 direction)
    {
        if (direction.X == 0 || !FocusNeighbours.HasRowToItself(this))
            return false;

        Value = direction.X > 0;
        return true;
    }

    protected override void ShowValue()
    {
        OnMark?.Shown = Value;
        OffMark?.Shown = !Value;
    }

    private protected override void OnClick(in PointerEvent pointer) => Value = !Value;
}
