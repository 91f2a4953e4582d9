/*
 * Lets collections treat two weak references as one key when their targets are equal and of the
 * same type.
 */
namespace Gloamvale.Game.Core.Util;

/// <summary>Compares weak references by their targets.</summary>
public sealed class WeakReferenceEqualityComparer : IEqualityComparer<WeakReference>
{
    public static readonly WeakReferenceEqualityComparer BindsComparer = new();

    public bool Equals(WeakReference? x, WeakReference? y)
    {
        if (x is null || y is null)
            return x == y;
        var (a, b) = (x.Target, y.Target);
        return a?.GetType() == b?.GetType() && object.Equals(a, b);
    }

    /// <summary>
    /// A reference without a target hashes to 0, in step with Equals, which takes two such
    /// references for equal.
    /// </summary>
    public int GetHashCode(WeakReference reference) => reference.Target?.GetHashCode() ?? 0;
}
