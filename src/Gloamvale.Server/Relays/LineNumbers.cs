namespace Gloamvale.Server.Relays;

/// <summary>
/// Which numbers a match gives its lines at a moment. A number given twice would mean a key used twice, and a database that was restored
/// has forgotten what it gave since its backup. So every few seconds have numbers of their own, whatever the database says.
/// </summary>
internal readonly record struct LineNumbers(int First, int Last)
{
    /// <summary>Whatever is restored, that takes longer, together with a new node's first silence of the same length.</summary>
    public static readonly TimeSpan Stretch = TimeSpan.FromSeconds(3);

    /// <summary>Enough for a whole match that comes at once, and few enough for a relay's whole life to fit into 16 bits.</summary>
    private const int Each = 9;

    /// <param name="last">The one that was given last. If it is from a later stretch, the clock was put back, and the numbers go on from
    /// there.</param>
    public static LineNumbers At(TimeSpan age, int last)
    {
        var stretch = Math.Max(0, (int)(age / Stretch));
        return last <= (stretch + 1) * Each
            ? new LineNumbers(stretch * Each + 1, (stretch + 1) * Each)
            : new LineNumbers(last + 1, Math.Min(last + Each, ushort.MaxValue));
    }
}
