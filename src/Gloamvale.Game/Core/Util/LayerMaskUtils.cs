namespace Gloamvale.Game.Core.Util;

public static class LayerMaskUtils
{
    public static bool IsInLayer(int layer, LayerMask mask) => mask.Contains(layer);

    /// <summary>The highest layer of the mask; 31 for an empty one.</summary>
    public static int GetLayerNumber(LayerMask mask) => mask.Bits == 0 ? 31 : BitOperations.Log2(mask.Bits);
}
