namespace Gloamvale.Engine.Drawing;

public enum Edges
{
    Stepped,

    /// <summary>Smoothed in the finished picture, which software drawing can afford.</summary>
    Blurred,

    /// <summary>Four samples for each pixel.</summary>
    Sampled,
}

/// <param name="IsFine">Softer shadows, and pictures that stay sharp at a slant.</param>
public readonly record struct DrawQuality(Edges Edges, bool IsFine)
{
    public static DrawQuality Fine => new(Edges.Sampled, true);

    public static DrawQuality Plain => new(Edges.Blurred, false);

    internal int Samples => Edges == Edges.Sampled ? 4 : 1;

    /// <summary>Without a graphics card smoothing is a quarter of the work, which few cores can't spare.</summary>
    internal static DrawQuality ForSoftware(int cores) => cores >= 6 ? Plain : Plain with { Edges = Edges.Stepped };
}
