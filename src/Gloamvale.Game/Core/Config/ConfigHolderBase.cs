/*
 * Turns a record type or an explicit name into JSON text, parses it and keeps the result until
 * Clear. A subclass can supply text of its own through GetJsonInternal, and sets IsInit once
 * observers may be served. Attach stores a callback that reads through Get. Clear empties the
 * cache before it runs those callbacks, so that they see the current text.
 */
using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Core.Config;

/// <summary>Parses, caches and delivers records. By itself it knows only the built-in ones.</summary>
public class ConfigHolderBase(Runtime runtime) : IConfigHolder
{
    private const string BuiltInFolder = "RemoteConfigs/";
    /// <summary>
    /// Searched for as plain text anywhere in the JSON. Without it Find gives up before parsing, so
    /// a missing record, whose text is empty, logs no parse error.
    /// </summary>
    private const string Marker = "correctParseMarker";

    /// <summary>
    /// Holds successful parses only: a broken record is read, and its error logged, again on every
    /// Get. The type is part of the key because one name may be read as different records.
    /// </summary>
    private readonly Dictionary<(Type Record, string Name), object> _cache = [];
    private readonly List<Observer> _observers = [];

    public bool IsInit { get; protected set; }

    public void Attach<T>(IConfigObserver<T> observer) where T : struct
    {
        // Attaching twice adds no second entry, yet a ready holder still delivers the record
        // again. One observer may attach for several record types, each with its own entry.
        if (!_observers.Exists(entry => entry.Is(typeof(T), observer)))
            _observers.Add(new Observer(typeof(T), observer, Update));
        if (IsInit)
            Update();

        void Update()
        {
            // If the record cannot be read, the observer keeps what it had and is not handed the
            // empty record.
            if (Get(out T config))
                observer.Config1 = config;
        }
    }

    public void Detach<T>(IConfigObserver<T> observer) where T : struct => _observers.RemoveAll(entry => entry.Is(typeof(T), observer));

    public bool Get<T>(out T config, string? name = null) where T : struct
    {
        var found = Find(typeof(T), NameOf(typeof(T), name));
        config = found is T record ? record : default;
        return found is not null;
    }

    public string GetJson<T>(string? configName = null) => GetJson(NameOf(typeof(T), configName));

    /// <summary>Forgets what was parsed and hands every observer its record again. One that fails does not hold up the others.</summary>
    public void Clear()
    {
        _cache.Clear();
        // Observers of the same record type are served one after another. The array is a snapshot,
        // since a callback may attach or detach observers; the check inside the loop skips those
        // detached meanwhile.
        foreach (var observer in _observers.GroupBy(entry => entry.Record).SelectMany(sameRecord => sameRecord).ToArray())
        {
            if (_observers.Contains(observer))
                runtime.Log.Raise(observer.Update);
        }
    }

    protected virtual string? GetJsonInternal(string name) => null;

    private static string NameOf(Type type, string? name) => string.IsNullOrEmpty(name) ? type.FormattedName() : name;

    /// <summary>
    /// The choice rests on length alone: null or empty text falls back to the built-in record,
    /// while any other text wins before its marker is looked at.
    /// </summary>
    private string GetJson(string name) => GetJsonInternal(name) is { Length: > 0 } remote
        ? remote
        : runtime.Content.Get<string>(BuiltInFolder + name) ?? "";

    private object? Find(Type type, string name)
    {
        if (_cache.TryGetValue((type, name), out var cached))
            return cached;

        var json = GetJson(name);
        if (!json.Contains(Marker))
            return null;

        try
        {
            return _cache[(type, name)] = Json.Read(json, type);
        }
        catch (JsonException error)
        {
            runtime.Log.Error("Json deserialization error: " + json);
            runtime.Log.Error(error.Message);
            return null;
        }
    }

    private sealed record Observer(Type Record, IBaseConfigObserver ConfigObserver, Action Update)
    {
        public bool Is(Type record, IBaseConfigObserver observer) => Record == record && ConfigObserver == observer;
    }
}
