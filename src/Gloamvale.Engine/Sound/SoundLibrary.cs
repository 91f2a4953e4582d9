using System.Text.Json;
using Gloamvale.Engine.Sound.Output;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Engine.Sound;

/// <summary>The event tables and their files. A file that no group has loaded ahead is read when it is first played.</summary>
public sealed class SoundLibrary
{
    private const string TableFolder = "SoundEvents/";

    private readonly ContentCatalog _content;
    private readonly Log _log;
    private readonly Random _random;
    /// <summary>
    /// Index into Files of the last play; an event not yet played counts as -1.
    /// </summary>
    private readonly Dictionary<SoundEvent, int> _lastChoices = [];
    private readonly Dictionary<string, int> _groupUsers = [];
    private readonly Dictionary<string, SoundEvent> _standIns = [];
    private readonly HashSet<string> _missing = [];
    private Dictionary<string, SoundEvent>? _events;
    private Task _loading = Task.CompletedTask;

    internal SoundLibrary(ContentCatalog content, Log log, Random random)
    {
        (_content, _log, _random) = (content, log, random);
        content.AddLoader(new SoundFile.Loader(content, log));
    }

    internal event Action<SoundFile>? Unloading;

    public IEnumerable<SoundEvent> All => Events.Values;

    public bool IsLoading => !_loading.IsCompleted;

    private Dictionary<string, SoundEvent> Events => _events ??= ReadTables();

    /// <summary>A path that no table has is logged once.</summary>
    public SoundEvent? Find(string path)
    {
        if (_standIns.TryGetValue(path, out var standIn))
            return standIn;
        if (!Events.TryGetValue(path, out var found) && _missing.Add(path))
            _log.Error($"There is no sound event \"{path}\".");
        return found;
    }

    public bool HasFile(string key) => _content.Has<SoundFile>(key);

    /// <summary>Loads on another thread. Loads are counted, since a scene asks for its groups before the last one lets go.</summary>
    public void LoadGroup(string group)
    {
        _groupUsers[group] = _groupUsers.GetValueOrDefault(group) + 1;
        foreach (var sound in EventsOf(group))
        {
            foreach (var path in sound.InPlaceOf)
                _standIns[path] = sound;
        }
        // Joined to the earlier loads, so IsLoading stays true until all of them have ended.
        _loading = Task.WhenAll([_loading, .. KeysOf(group).Select(key => _content.GetAsync<SoundFile>(key))]);
    }

    /// <summary>With the last user the group's short sounds end and are freed; streams play on.</summary>
    public void UnloadGroup(string group)
    {
        // The count drops only from above zero, so an unload without a matching load changes
        // nothing.
        if (_groupUsers.GetValueOrDefault(group) == 0 || --_groupUsers[group] > 0)
            return;

        foreach (var path in EventsOf(group).SelectMany(sound => sound.InPlaceOf))
            _standIns.Remove(path);
        // Evaluated after the count has dropped: this group no longer holds its own files, but
        // those shared with another loaded group stay.
        var stillUsed = _groupUsers.Where(user => user.Value > 0).SelectMany(user => KeysOf(user.Key));
        // Without the IsLoaded check, Get would read a file only to free it.
        foreach (var key in KeysOf(group).Except(stillUsed).Where(_content.IsLoaded<SoundFile>))
        {
            if (_content.Get<SoundFile>(key) is { IsStreamed: false } file)
                Unloading?.Invoke(file);
            _content.Unload<SoundFile>(key);
        }
    }

    internal SoundFile? ChooseFile(SoundEvent sound)
    {
        int count = sound.Files.Length;
        if (count == 0)
            return null;

        // A random step of 1 to count - 1 can't come round to the same file: of 3 files with index
        // 2 played last, it gives 0 or 1. A single file gets step 1 and index 0.
        int step = sound.Choice == SoundChoice.InTurn ? 1 : _random.Next(1, count);
        int choice = _lastChoices[sound] = (_lastChoices.GetValueOrDefault(sound, -1) + step) % count;
        return _content.Get<SoundFile>(sound.Files[choice]);
    }

    private IEnumerable<SoundEvent> EventsOf(string group) => All.Where(sound => sound.Group == group);

    private IEnumerable<string> KeysOf(string group) => EventsOf(group).SelectMany(sound => sound.Files);

    private Dictionary<string, SoundEvent> ReadTables()
    {
        Dictionary<string, SoundEvent> events = [];
        foreach (var key in _content.Keys<string>(TableFolder))
        {
            foreach (var sound in ReadTable(key))
            {
                if (!events.TryAdd(sound.Path, sound))
                    _log.Error($"The table \"{key}\" repeats the sound event \"{sound.Path}\".");
            }
        }
        return events;
    }

    /// <summary>
    /// An absent text counts as an empty table, and a broken one costs only its own events.
    /// </summary>
    private SoundEvent[] ReadTable(string key)
    {
        try
        {
            return Json.Read<SoundEvent[]>(_content.Get<string>(key) ?? "[]");
        }
        catch (JsonException error)
        {
            _log.Error($"The table \"{key}\" is broken: {error.Message}");
            return [];
        }
    }
}
