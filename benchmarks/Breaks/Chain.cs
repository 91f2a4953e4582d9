namespace Gloamvale.Benchmarks.Breaks;

/// <summary>Acts of which each begins with the saves that the one before it has left.</summary>
internal sealed record Chain(IReadOnlyList<Act> Acts)
{
    /// <summary>The act after which the branches begin, all with its saves.</summary>
    public Act? Fork { get; init; }

    public IReadOnlyList<Chain> Branches { get; init; } = [];

    public bool Has(Func<Act, bool> wanted) => Acts.Any(wanted) || Branches.Any(branch => branch.Has(wanted));

    public IEnumerable<Chain> AfterFirst()
    {
        IReadOnlyList<Act> rest = [.. Acts.Skip(1)];
        return Acts[0] == Fork ? [.. Branches, new Chain(rest)] : [this with { Acts = rest }];
    }
}
