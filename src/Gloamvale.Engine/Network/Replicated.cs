using Gloamvale.Engine.Storage;

namespace Gloamvale.Engine.Network;

/// <summary>One value: a number, an enumeration, a vector, a text of up to 61 bytes or an <see cref="INetRecord"/>.</summary>
public sealed class Replicated<T>(T value = default!) : ReplicatedValue
{
    private T _value = value;

    /// <summary>The value before and the new one; on the side that writes it inside the writing, elsewhere as it arrives.</summary>
    public event Action<T, T>? Changed;

    public T Value
    {
        get => _value;
        set
        {
            RequireWriter();
            NetForm<T>.Instance.Check(value);
            if (!Records.Equal(_value, value))
                Change(value);
        }
    }

    public override string ToString() => $"{_value}";

    internal override void Write(NetSerializer fields) => fields.Value(ref _value);

    internal override void Read(NetSerializer fields) => fields.Value(ref _value);

    internal override void ReadChange(NetSerializer fields)
    {
        var value = fields.Read<T>();
        if (fields.IsSoundAndRead && !Records.Equal(_value, value))
            Change(value);
    }

    private void Change(T value)
    {
        var previous = _value;
        _value = value;
        NoteChange();
        if (Component is not { } component)
        {
            Changed?.Invoke(previous, value);
            return;
        }

        foreach (var handler in Delegate.EnumerateInvocationList(Changed))
            component.Runtime.Log.Guard((handler, previous, value), static call => call.handler(call.previous, call.value));
    }
}
