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

    /// <summary>What a machine without a graphics card begins with. Smoothing is a quarter of its work, and few cores can't spare that.</summary>
    internal static DrawQuality ForSoftware(int cores) => cores >= 6 ? Plain : Plain with { Edges = Edges.Stepped };
}
