namespace Gloamvale.Benchmarks.Breaks;

/// <param name="Acts">Each begins with the saves that the one before it has left.</param>
internal sealed record Chain(IReadOnlyList<Act> Acts)
{
    /// <summary>With the saves of this act the branches begin, beside the next one.</summary>
    public Act? Fork { get; init; }

    public IReadOnlyList<Chain> Branches { get; init; } = [];

    public bool Has(Func<Act, bool> wanted) => Acts.Any(wanted) || Branches.Any(branch => branch.Has(wanted));

    public IEnumerable<Chain> AfterFirst()
    {
        IReadOnlyList<Act> rest = [.. Acts.Skip(1)];
        return Acts[0] == Fork ? [.. Branches, new Chain(rest)] : [this with { Acts = rest }];
    }
}
