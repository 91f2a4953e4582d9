namespace Gloamvale.Game.Player;

/// <summary>How loud a noise is for enemies.</summary>
public static class NoiseLevel
{
    public const int Footstep = 1;
    public const int Landing = 2;
    public const int Alarm = 3;
}
