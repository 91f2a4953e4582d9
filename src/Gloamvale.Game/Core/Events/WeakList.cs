namespace Gloamvale.Game.Core.Events;

/// <summary>An ordered list that keeps nobody alive, passes by what was destroyed, and may change while it is walked.</summary>
public sealed class WeakList
{
    private readonly List<WeakReference> _items = [];
    private int _walks;

    public void Add(object item)
    {
        if (_items.Count == _items.Capacity)
            Compact();
        _items.Add(new WeakReference(item));
    }

    public void Remove(object item)
    {
        foreach (var slot in _items)
        {
            if (slot.Target == item)
                slot.Target = null;
        }
    }

    public Walk GetEnumerator() => new(this);

    // Walks go by index, so holes are closed only while none is under way.
    private void Compact()
    {
        if (_walks == 0)
            _items.RemoveAll(static slot => slot.Target.IsMissing());
    }

    public struct Walk : IDisposable
    {
        private readonly WeakList _list;
        private int _next;
        private bool _metHole;

        internal Walk(WeakList list)
        {
            _list = list;
            list._walks++;
        }

        public object Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (_next < _list._items.Count)
            {
                var target = _list._items[_next++].Target;
                if (!target.IsMissing())
                {
                    Current = target;
                    return true;
                }
                _metHole = true;
            }
            return false;
        }

        public readonly void Dispose()
        {
            _list._walks--;
            if (_metHole)
                _list.Compact();
        }
    }
}
