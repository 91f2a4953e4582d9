namespace Gloamvale.Engine.Interface.Controls;

/// <summary>A control that holds a value, which can be set with notice or silently.</summary>
public abstract class ValueControl<T>(T initial) : Control
{
    private T _value = initial;

    /// <summary>Raised when the player or <see cref="Value"/> changes the value.</summary>
    public event Action<T>? Changed;

    public T Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetSilently(value);
            if (!EqualityComparer<T>.Default.Equals(before, _value))
                Log.Raise(Changed, _value);
        }
    }

    public void SetSilently(T value)
    {
        _value = Limit(value);
        ShowValue();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowValue();
    }

    private protected virtual T Limit(T value) => value;

    protected abstract void ShowValue();
}
