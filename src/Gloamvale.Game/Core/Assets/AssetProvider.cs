namespace Gloamvale.Game.Core.Assets;

/// <summary>
/// Loads content for an owner, and lets a scene swap what is found under a key. A variant of the content "Apple" has a key such as
/// "Apple@Pixel" and carries a label; while that label overrides, "Apple" loads the variant.
/// </summary>
public sealed class AssetProvider(ContentCatalog content)
{
    public const char VariantMark = '@';

    private readonly Dictionary<(Type, string), string> _overrides = [];
    private readonly Dictionary<(Type, string), Use> _uses = [];
    private readonly Dictionary<IAssetRequestor, List<Use>> _usesByRequestor = new(ReferenceEqualityComparer.Instance);

    /// <summary>Templates, and what is loaded already, are there within the call. An unknown key without a stand-in fails.</summary>
    public Task<T> Get<T>(IAssetRequestor requestor, string name) where T : class
    {
        var key = KeyOf<T>(name);
        if (!_usesByRequestor.TryGetValue(requestor, out var uses))
        {
            _usesByRequestor[requestor] = uses = [];
            requestor.Disposed += OnRequestorDisposed;
        }

        uses.Add(Hold<T>(key));
        return Load<T>(key, requestor.GetType().Name);
    }

    public Task<T> Get<T>(IAssetRequestor requestor, Enum value) where T : class => Get<T>(requestor, $"{value.GetType().Name}-{value}");

    public Task<bool> Contains<T>(string name) where T : class => Task.FromResult(content.Has<T>(KeyOf<T>(name)));

    /// <summary>Everything of the type under these keys or labels. It stays loaded for the rest of the run.</summary>
    public async Task<List<T>> LoadResources<T>(IEnumerable<string> keys) where T : class
    {
        var found = Locate<T>(keys.Select(KeyOf<T>));
        found.ForEach(key => Hold<T>(key));
        return [.. await Task.WhenAll(found.Select(key => Load<T>(key, nameof(AssetProvider))))];
    }

    /// <summary>As <see cref="LoadResources"/>, but finding nothing is a failure.</summary>
    public async Task<List<T>> LoadResourcesStrict<T>(IReadOnlyList<string> keys) where T : class =>
        await LoadResources<T>(keys) is { Count: > 0 } assets
            ? assets
            : throw new KeyNotFoundException($"There is no {typeof(T).Name} under {string.Join(", ", keys)}.");

    public Task CacheResourcesOverrides<T>(IEnumerable<string> keys) where T : class
    {
        foreach (var key in Locate<T>(keys))
            _overrides.TryAdd((typeof(T), key.Split(VariantMark)[0]), key);
        return Task.CompletedTask;
    }

    public void ClearResourcesOverrides() => _overrides.Clear();

    private string KeyOf<T>(string name) => _overrides.GetValueOrDefault((typeof(T), name), name);

    private List<string> Locate<T>(IEnumerable<string> keysOrLabels) where T : class =>
        [.. keysOrLabels.SelectMany(name => content.Labelled(name).Prepend(name)).Distinct().Where(content.Has<T>)];

    private async Task<T> Load<T>(string key, string asker) where T : class =>
        await content.GetAsync<T>(key, asker) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} \"{key}\".");

    private Use Hold<T>(string key) where T : class
    {
        if (!_uses.TryGetValue((typeof(T), key), out var use))
        {
            // A template is only code and its one prototype; and what somebody else loaded is not ours to unload.
            var staysLoaded = typeof(T) == typeof(Template) || content.IsLoaded<T>(key);
            _uses[(typeof(T), key)] = use = new Use(staysLoaded ? null : () => content.Unload<T>(key));
        }

        use.Count++;
        return use;
    }

    private void OnRequestorDisposed(IAssetRequestor requestor)
    {
        requestor.Disposed -= OnRequestorDisposed;
        _usesByRequestor.Remove(requestor, out var uses);
        foreach (var use in uses ?? [])
        {
            if (--use.Count == 0)
                use.Unload?.Invoke();
        }
    }

    private sealed record Use(Action? Unload)
    {
        public int Count { get; set; }
    }
}
