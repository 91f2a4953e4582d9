namespace Gloamvale.Engine.Network;

/// <summary>A list that only grows.</summary>
public sealed class ReplicatedList<T> : ReplicatedValue
{
    private readonly List<T> _items = [];
    private int _sent;

    /// <summary>Also on the side that adds; not for what was there when the object came.</summary>
    public event Action<T>? Added;

    public int Count => _items.Count;

    public T this[int index] => _items[index];

    public bool Contains(T item) => _items.Contains(item);

    public List<T>.Enumerator GetEnumerator() => _items.GetEnumerator();

    public void Add(T item)
    {
        RequireWriter();
        NetForm<T>.Instance.Check(item);
        _items.Add(item);
        NoteChange();
        RaiseAdded(item);
    }

    internal override void Write(NetSerializer fields) => Write(fields, 0);

    internal override void WriteChange(NetSerializer fields) => Write(fields, _sent);

    internal override void Read(NetSerializer fields)
    {
        ReadItems(fields);
        _sent = _items.Count;
    }

    internal override void ReadChange(NetSerializer fields)
    {
        var known = _items.Count;
        ReadItems(fields);
        if (!fields.IsSoundAndRead)
        {
            _items.RemoveRange(known, _items.Count - known);
            return;
        }

        NoteChange();
        for (var end = _items.Count; known < end; known++)
            RaiseAdded(_items[known]);
    }

    private void ReadItems(NetSerializer fields)
    {
        for (var left = fields.Read<ushort>(); left > 0 && !fields.HasFailed; left--)
            _items.Add(fields.Read<T>());
    }

    private void Write(NetSerializer fields, int first)
    {
        fields.Value(checked((ushort)(_items.Count - first)));
        for (_sent = first; _sent < _items.Count; _sent++)
            fields.Value(_items[_sent]);
    }

    private void RaiseAdded(T item)
    {
        if (Component is { } component)
            component.Runtime.Log.Raise(Added, item);
        else
            Added?.Invoke(item);
    }
}
