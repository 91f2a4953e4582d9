namespace Gloamvale.Game.Ui.Framework.Views;

/// <summary>The root component of something that the <see cref="ViewPool"/> hands out and takes back.</summary>
public class View : Component
{
    private readonly List<(string Id, Component Component)> _components = [];
    private Lifetime _use;

    /// <summary>Named events towards the owner. Subscribers are dropped when the view goes back.</summary>
    public event Action<string, object?>? ViewEvent;

    /// <summary>Raised once, when the view goes back.</summary>
    public event Action<View>? Pushed;

    /// <summary>For the owner's use.</summary>
    public int Id { get; set; }

    /// <summary>The content key under which the pool files it.</summary>
    public string Name
    {
        get => field ??= Object.Name;
        internal set;
    }

    /// <summary>Cancelled when the view goes back, until it is handed out again. Whatever awaits takes it first.</summary>
    public override CancellationToken Token => _use.Token;

    public bool IsPooled => Pool is not null;

    internal ViewPool? Pool { get; set; }

    /// <summary>What the pool gives back to it after a user has scaled it.</summary>
    internal Vector3 OwnScale { get; set; }

    /// <summary>Returns the view to the pool that made it. One that no pool made is only switched off.</summary>
    public void Push()
    {
        if (Pool is null)
            Disable();
        else
            Pool.Push(this);
    }

    /// <summary>For the template: offers one of the view's parts to its owner under an id.</summary>
    public T AddViewComponent<T>(string componentId, T component) where T : Component
    {
        _components.Add((componentId, component));
        return component;
    }

    public T? GetViewComponent<T>(string componentId) where T : Component => (T?)_components.Find(part => part.Id == componentId).Component;

    public List<T> GetViewComponents<T>(string componentId) where T : Component =>
        [.. _components.Where(part => part.Id == componentId).Select(part => (T)part.Component)];

    public void OnViewEvent(string eventName, object? value = null) => ViewEvent?.Invoke(eventName, value);

    public void Disable() => Object.IsActive = false;

    public virtual void Clear() => ViewEvent = null;

    public virtual void OnPop()
    {
        BeginUse();
        Object.IsActive = true;
    }

    public virtual void OnPush()
    {
        _use.End(Log);
        Runtime.Tweens.StopWithin(Object);
        Clear();
        var subscribers = Pushed;
        Pushed = null;
        Log.Raise(subscribers, this);
    }

    public virtual string SerializeAdditionalData() => "";

    public virtual void ParseAdditionalData(string? text)
    {
    }

    internal void BeginUse() => _use.Begin();

    protected sealed override void OnEnd() => _use.End(Log);
}
