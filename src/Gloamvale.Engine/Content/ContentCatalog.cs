using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Content;

/// <summary>
/// The one manifest of content. A file's key is its path below the content folder without the extension; code adds
/// templates and other things that it makes. A key is only ever looked up here, never joined to a path.
/// </summary>
public sealed class ContentCatalog
{
    private readonly Runtime _runtime;
    private readonly HashSet<string> _folders = [];
    private readonly Dictionary<Type, object> _loaders = [];
    private readonly Dictionary<string, List<string>> _labels = [];
    private readonly ConcurrentDictionary<(Type Type, string Key), Func<object>> _made = new();
    private readonly ConcurrentDictionary<(Type Type, string Key), Lazy<object?>> _loaded = new();
    private ILookup<string, string> _files = Array.Empty<string>().ToLookup(path => path);

    internal ContentCatalog(Runtime runtime, string? folder)
    {
        _runtime = runtime;
        if (folder is not null)
            AddFolder(folder);
        AddLoader(new TextLoader());
    }

    public static string KeyOf(string folder, string file) =>
        Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');

    /// <summary>More files, such as downloaded ones. Where two folders have the same file, the earlier one is used.</summary>
    public void AddFolder(string folder)
    {
        if (!Directory.Exists(folder) || !_folders.Add(folder))
            return;

        // Replaced and not changed, since other threads may be looking keys up.
        var added = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(path => (Key: KeyOf(folder, path), Path: path));
        var known = _files.SelectMany(file => file, (file, path) => (file.Key, Path: path));
        _files = known.Concat(added).ToLookup(file => file.Key, file => file.Path);
    }

    public void AddLoader<T>(IContentLoader<T> loader)
        where T : class => _loaders[typeof(T)] = loader;

    /// <summary>Content that code makes when it is first asked for. It takes the place of whatever had the key.</summary>
    public void Add<T>(string key, Func<T> make)
        where T : class
    {
        _made[(typeof(T), key)] = make;
        Unload<T>(key);
    }

    public void AddTemplate(string key, Action<SceneObject> build) => Add(key, () => new Template(_runtime, key, build));

    /// <summary>A label names a group of keys.</summary>
    public void Label(string label, params IEnumerable<string> keys)
    {
        _labels.TryAdd(label, []);
        _labels[label].AddRange(keys.Except(_labels[label]).ToList());
    }

    public IReadOnlyList<string> Labelled(string label) => _labels.GetValueOrDefault(label) ?? [];

    public bool Has<T>(string key)
        where T : class => _made.ContainsKey((typeof(T), key)) || PathOf<T>(key) is not null;

    /// <summary>In ordinal order.</summary>
    public List<string> Keys<T>(string prefix = "")
        where T : class =>
    [
        .. _files.Select(file => file.Key).Union(_made.Keys.Select(made => made.Key))
            .Where(key => key.StartsWith(prefix, StringComparison.Ordinal) && Has<T>(key))
            .Order(StringComparer.Ordinal),
    ];

    public bool IsLoaded<T>(string key)
        where T : class => _loaded.TryGetValue((typeof(T), key), out var entry) && entry.IsValueCreated;

    /// <summary>An unknown key or a broken file is logged once and gives the kind's stand-in, or null. Any thread may ask.</summary>
    public T? Get<T>(string key, [CallerFilePath] string asker = "")
        where T : class
    {
        if (!_loaded.TryGetValue((typeof(T), key), out var entry))
            entry = Enter<T>(key, asker);
        return (T?)entry.Value;
    }

    /// <summary>For content that the program itself names and can't do without.</summary>
    public T Require<T>(string key, [CallerFilePath] string asker = "")
        where T : class => Get<T>(key, asker) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} \"{key}\".");

    /// <summary>Reads a file on another thread. What is loaded already, or made by code, is there within the call.</summary>
    public Task<T?> GetAsync<T>(string key, [CallerFilePath] string asker = "")
        where T : class => IsLoaded<T>(key) || _made.ContainsKey((typeof(T), key)) || PathOf<T>(key) is null
        ? Task.FromResult(Get<T>(key, asker))
        : _runtime.Scheduler.InBackground(() => Get<T>(key, asker));

    /// <summary>The file itself, for what is streamed and not kept.</summary>
    public Stream? Open(string key, string extension) => PathOf(key, [extension]) is { } path ? File.OpenRead(path) : null;

    /// <summary>Forgets the loaded thing; those who hold it keep it, and the next to ask gets a new one.</summary>
    public void Unload<T>(string key)
        where T : class => _loaded.TryRemove((typeof(T), key), out _);

    private Lazy<object?> Enter<T>(string key, string asker)
        where T : class => _loaded.GetOrAdd((typeof(T), key), new Lazy<object?>(() => Load<T>(key, asker) ?? LoaderOf<T>()?.StandIn));

    private T? Load<T>(string key, string asker)
        where T : class
    {
        using var step = _runtime.Trace?.Begin(key);
        try
        {
            if (_made.TryGetValue((typeof(T), key), out var make))
                return (T)make();
            if (PathOf<T>(key) is { } path)
            {
                using var file = File.OpenRead(path);
                return LoaderOf<T>()!.Load(key, file);
            }

            _runtime.Log.Error($"There is no {typeof(T).Name} \"{key}\", which {Path.GetFileNameWithoutExtension(asker)} asks for.");
        }
        catch (Exception exception)
        {
            _runtime.Log.Error($"The {typeof(T).Name} \"{key}\" is broken: {exception.Message}");
        }

        return null;
    }

    private IContentLoader<T>? LoaderOf<T>()
        where T : class => (IContentLoader<T>?)_loaders.GetValueOrDefault(typeof(T));

    private string? PathOf<T>(string key)
        where T : class => PathOf(key, LoaderOf<T>()?.Extensions ?? []);

    private string? PathOf(string key, IReadOnlyList<string> extensions) =>
        _files[key].FirstOrDefault(path => extensions.Contains(Path.GetExtension(path)));
}
