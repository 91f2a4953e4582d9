namespace Gloamvale.Game.Core.Util;

public static class LayerMaskUtils
{
    public static bool IsInLayer(int layer, int mask) => (mask >> layer & 1) != 0;

    /// <summary>The highest layer of the mask; 31 for an empty one.</summary>
    public static int GetLayerNumber(int mask) => mask == 0 ? 31 : BitOperations.Log2((uint)mask);
}
