namespace Gloamvale.Engine.Core;

/// <summary>A set of the 32 layers.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static LayerMask All => new(uint.MaxValue);

    public static LayerMask None => default;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);

    public static LayerMask operator &(LayerMask a, LayerMask b) => new(a.Bits & b.Bits);

    public static LayerMask operator ~(LayerMask mask) => new(~mask.Bits);

    public static LayerMask Of(params ReadOnlySpan<int> layers)
    {
        var bits = 0u;
        foreach (var layer in layers)
            bits |= 1u << layer;
        return new LayerMask(bits);
    }

    public bool Contains(int layer) => (Bits >> layer & 1) != 0;
}

/// <summary>The names that the game gives the layers, for content that speaks of them by name.</summary>
public sealed class LayerNames(Log log)
{
    public const int Count = 32;

    private readonly Dictionary<string, int> _layers = new() { ["Default"] = 0 };

    /// <summary>An unknown name is logged and stands for layer 0.</summary>
    public int this[string name]
    {
        get
        {
            if (!_layers.TryGetValue(name, out var layer))
                log.ErrorOnce($"There is no layer \"{name}\".");
            return layer;
        }

        set
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)value, (uint)Count);
            _layers[name] = value;
        }
    }
}
