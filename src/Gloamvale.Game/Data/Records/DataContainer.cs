/*
 * Stores records in an array that is searched by quest id. TryGet and Set both rely on IndexOf,
 * which takes a null array as empty and answers -1 for an unknown id.
 */
namespace Gloamvale.Game.Data.Records;

/// <summary>The saved body of a store that keeps one record for each quest.</summary>
public struct DataContainer<T>
{
    public Container[]? containers;

    public readonly bool TryGet(int id, out T data)
    {
        var position = IndexOf(id);
        data = position < 0 ? default! : containers![position].data;
        return position >= 0;
    }

    public void Set(int id, T data)
    {
        var position = IndexOf(id);
        // A new id goes to the end, so existing positions hold; the index cache of
        // QuestsDataHolder depends on that.
        if (position < 0)
            containers = [.. containers ?? [], new Container { id = id, data = data }];
        else
            containers![position].data = data;
    }

    private readonly int IndexOf(int id) => Array.FindIndex(containers ?? [], container => container.id == id);

    public struct Container
    {
        public int id;
        public T data;
    }
}
