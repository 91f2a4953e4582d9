namespace Gloamvale.Game.Core.Input;

/// <summary>The virtual axes. Walking goes from -1 to 1; looking is the way of this frame in pixels, to the right and upwards.</summary>
public static class Axes
{
    public const string Horizontal = "Horizontal";
    public const string Vertical = "Vertical";
    public const string HorizontalLook = "Horizontal_M";
    public const string VerticalLook = "Vertical_M";
}
