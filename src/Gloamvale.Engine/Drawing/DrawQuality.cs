namespace Gloamvale.Engine.Drawing;

/// <param name="Samples">Samples a pixel; more than one smooth the edges.</param>
/// <param name="IsFine">Softer shadows and sharper pictures at a slant.</param>
public readonly record struct DrawQuality(int Samples, bool IsFine)
{
    public static DrawQuality Fine => new(4, true);

    /// <summary>What a machine without a graphics card begins with.</summary>
    public static DrawQuality Plain => new(1, false);
}
