using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public interface IQuestDataObserver<in T>
{
    /// <summary>Called inside the write, also when the record has not changed.</summary>
    void Update(int questId, T data);
}

/// <summary>One saved record for each quest. It outlives every scene and holds its observers strongly, so they must detach.</summary>
public class QuestsDataHolder<T> : DataHolder<DataContainer<T>>
{
    private readonly Dictionary<int, int> _indexCache = [];
    private readonly Dictionary<int, List<IQuestDataObserver<T>>> _concreteObservers = [];
    private readonly List<IQuestDataObserver<T>> _everyoneObservers = [];

    public QuestsDataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registryHolder)
        : base(localDataProvider, registryHolder)
    {
        foreach (var (position, container) in (Data.containers ?? []).Index())
            _indexCache.TryAdd(container.id, position);
    }

    public bool Contains(int questId) => _indexCache.ContainsKey(questId);

    /// <exception cref="KeyNotFoundException">The quest has no record.</exception>
    public T GetData(int questId) => Data.containers![_indexCache[questId]].data;

    public T? GetOrDefault(int questId) => Contains(questId) ? GetData(questId) : default;

    public void SetData(int questId, T data)
    {
        _indexCache.TryAdd(questId, Data.containers?.Length ?? 0);
        Data.Set(questId, data);
        foreach (var observer in _concreteObservers.GetValueOrDefault(questId)?.ToArray() ?? [])
            Tell(observer, questId, data);
        foreach (var observer in _everyoneObservers.ToArray())
            Tell(observer, questId, data);
    }

    /// <summary>The observer hears of the quest's record at once, if there is one.</summary>
    public void Attach(int questId, IQuestDataObserver<T> observer)
    {
        _concreteObservers.TryAdd(questId, []);
        _concreteObservers[questId].Add(observer);
        if (Contains(questId))
            observer.Update(questId, GetData(questId));
    }

    public void Detach(int questId, IQuestDataObserver<T> observer)
    {
        if (_concreteObservers.TryGetValue(questId, out var observers) && observers.LastIndexOf(observer) is >= 0 and var index)
            observers.RemoveAt(index);
    }

    /// <summary>The observer hears of every stored record at once.</summary>
    public void Attach(IQuestDataObserver<T> observer)
    {
        if (!_everyoneObservers.Contains(observer))
            _everyoneObservers.Add(observer);
        foreach (var container in Data.containers ?? [])
            observer.Update(container.id, container.data);
    }

    public void Detach(IQuestDataObserver<T> observer) => _everyoneObservers.Remove(observer);

    /// <summary>Observers stay attached, and are not told.</summary>
    public override void Clear()
    {
        base.Clear();
        _indexCache.Clear();
    }

    protected override DataContainer<T> CreateDefault() => new() { containers = [] };

    // A quest goes on after the write, whatever its listeners do.
    private void Tell(IQuestDataObserver<T> observer, int questId, T data) =>
        Log.Guard(observer, (questId, data), static (observer, change) => observer.Update(change.questId, change.data));
}

internal static class QuestRecords
{
    /// <summary>A new list, in which the entry has taken the place of the first one that matches, or stands at the end.</summary>
    public static List<T> Put<T>(this IEnumerable<T>? entries, T entry, Predicate<T> matches)
    {
        List<T> list = [.. entries ?? []];
        if (list.FindIndex(matches) is >= 0 and var index)
            list[index] = entry;
        else
            list.Add(entry);
        return list;
    }
}
