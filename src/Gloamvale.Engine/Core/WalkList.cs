/*
 * Keeps items in the order in which they were added, with a dictionary from each item to its slot.
 * Removing one only empties its slot, so the places of the others hold during a walk. Slots close
 * up only while _walks counts no open walk.
 */
namespace Gloamvale.Engine.Core;

/// <summary>
/// An ordered set that may change while it is walked, without allocating: a walk skips what was removed meanwhile
/// and leaves what was added to the next walk.
/// </summary>
public sealed class WalkList<T>
    where T : class
{
    private readonly List<T?> _items = [];
    private readonly Dictionary<T, int> _places = new(ReferenceEqualityComparer.Instance);
    private int _walks;

    public int Count => _places.Count;

    public bool Contains(T item) => _places.ContainsKey(item);

    public void Add(T item)
    {
        CloseGaps();
        if (_places.TryAdd(item, _items.Count))
            _items.Add(item);
    }

    public void Remove(T item)
    {
        if (_places.Remove(item, out var place))
            _items[place] = null;
    }

    /// <summary>The latest first.</summary>
    public T[] ToReversedArray() => [.. _items.OfType<T>().Reverse()];

    public Enumerator GetEnumerator()
    {
        CloseGaps();
        _walks++;
        return new Enumerator(this);
    }

    private void CloseGaps()
    {
        // With 4 items, 8 slots stay as they are and 9 are closed up.
        if (_walks > 0 || _items.Count <= 2 * Count)
            return;

        _items.RemoveAll(static item => item is null);
        for (var i = 0; i < _items.Count; i++)
            _places[_items[i]!] = i;
    }

    public ref struct Enumerator(WalkList<T> list)
    {
        /// <summary>
        /// Fixed at the start: an item removed and added again meanwhile gets a slot past this end.
        /// </summary>
        private readonly int _end = list._items.Count;
        private int _next;

        public T Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (_next < _end)
            {
                if (list._items[_next++] is { } item)
                {
                    Current = item;
                    return true;
                }
            }

            return false;
        }

        /// <summary>
        /// A foreach calls this even after a break; without it the gaps would never close again.
        /// </summary>
        public readonly void Dispose() => list._walks--;
    }
}
