/*
 * Holds the town's quarters in an array, with a lookup from quarter id to array position beside
 * it. Init has to run before anything is read or set, since it fills that lookup from whatever was
 * loaded, and again after the array is replaced from outside. Set then writes a bundle into the
 * array and raises the event, and listeners read the outcome back through Slots and BundleOf.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Skins.City;

/// <summary>Which look each part of the town wears.</summary>
public struct CitySkinMap : IHasBookkeeping
{
    public Quarter[]? quarters;

    /// <summary>
    /// Positions stay valid because quarters are only appended. When two entries share an id, the
    /// later one is found.
    /// </summary>
    private Dictionary<QuarterId, int>? _quarterIndex;

    /// <summary>A category wears something else now.</summary>
    public event Action<BundleId, QuarterId, CategoryId>? SkinChangedEvent;

    public readonly IReadOnlyList<Quarter> Quarters => quarters ?? [];

    /// <summary>Each once, even if a broken save lists it twice.</summary>
    public readonly IEnumerable<(QuarterId Quarter, CategoryId Category)> Slots
    {
        get
        {
            // A lambda in a struct can't capture this, so the query uses a copy, which shares the
            // same arrays and lookup.
            var map = this;
            return
                from quarter in map.Quarters.Select(each => each.quarterId).Distinct()
                from category in map.Get(quarter).categories!.Select(each => each.categoryId).Distinct()
                select (quarter, category);
        }
    }

    /// <summary>Completes what was loaded. Quarters that the configuration doesn't know any more stay.</summary>
    public void Init(CitySkinConfig config)
    {
        if (quarters is null or [])
            quarters = CreateDefault(config);

        _quarterIndex = [];
        for (var i = 0; i < quarters.Length; i++)
        {
            quarters[i].categories ??= [];
            _quarterIndex[quarters[i].quarterId] = i;
        }

        // With A and B loaded and A and C configured, A keeps position 0, B keeps 1, and C is
        // appended at 2.
        foreach (var quarter in config.quarters ?? [])
        {
            if (!_quarterIndex.ContainsKey(quarter.quarterId))
                Add(quarter);
        }
    }

    public static Quarter[] CreateDefault(CitySkinConfig config) => [.. (config.quarters ?? []).Select(Create)];

    /// <summary>
    /// The id must be new, or the dictionary throws. Its position is the array's length before it
    /// grows.
    /// </summary>
    public void Add(QuarterConfig quarterConfig)
    {
        quarters ??= [];
        (_quarterIndex ??= []).Add(quarterConfig.quarterId, quarters.Length);
        quarters = [.. quarters, Create(quarterConfig)];
    }

    /// <summary>
    /// Can be readonly because it changes an array element and no field. Choosing what is already
    /// worn raises nothing.
    /// </summary>
    public readonly void Set(QuarterId quarter, CategoryId category, BundleId bundle)
    {
        ref var worn = ref Find(quarter, category);
        if (worn.bundleId == bundle)
            return;

        worn.bundleId = bundle;
        // Comes after the write, so that a listener who reads the map sees the new bundle.
        SkinChangedEvent?.Invoke(bundle, quarter, category);
    }

    public readonly BundleId BundleOf(QuarterId quarter, CategoryId category) => Find(quarter, category).bundleId;

    /// <summary>Its categories are those of the map, not a copy.</summary>
    public readonly Quarter Get(QuarterId quarter) =>
        _quarterIndex is not null && _quarterIndex.TryGetValue(quarter, out var index)
            ? quarters![index]
            : throw new KeyNotFoundException($"The town has no quarter {quarter}.");

    /// <summary>The town's own looks are not worth a question which save to keep.</summary>
    public readonly object? GetProgress()
    {
        string[] chosen =
        [
            .. from quarter in Quarters
               from category in quarter.categories ?? []
               where category.bundleId is not (BundleId.None or BundleId.Default)
               select IdParser.SpriteName(quarter.quarterId, category.categoryId, category.bundleId),
        ];
        return chosen is [] ? null : chosen;
    }

    /// <summary>
    /// Gives a reference into the array, so that Set can write through it. An unknown quarter
    /// throws in Get, an unknown category at index -1.
    /// </summary>
    private readonly ref Category Find(QuarterId quarter, CategoryId category)
    {
        var categories = Get(quarter).categories!;
        return ref categories[Array.FindIndex(categories, each => each.categoryId == category)];
    }

    /// <summary>
    /// Makes new categories instead of sharing the configuration's, which a later Set must not
    /// alter.
    /// </summary>
    private static Quarter Create(QuarterConfig config) => new()
    {
        quarterId = config.quarterId,
        categories =
            [.. (config.categories ?? []).Select(each => new Category { categoryId = each.categoryId, bundleId = each.bundleId })],
    };

    public struct Quarter
    {
        public QuarterId quarterId;
        public Category[]? categories;
    }

    public struct Category
    {
        public CategoryId categoryId;
        public BundleId bundleId;
    }
}
