namespace Gloamvale.Engine.Core;

/// <summary>A component that is called before every physics step.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

/// <summary>A component that is called once a frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>A component that is called once a frame, after animation.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>The live components that have a frame hook; all others cost nothing in a frame.</summary>
internal sealed class FrameHooks(Log log)
{
    private readonly Queue<Component> _unstarted = new();
    private readonly WalkList<IFixedUpdate> _fixed = new();
    private readonly WalkList<IUpdate> _update = new();
    private readonly WalkList<ILateUpdate> _late = new();

    /// <summary>Shared by all activations, nested ones too: each works on the range that it appended.</summary>
    public List<Component> Changing { get; } = [];

    public void StartSoon(Component component) => _unstarted.Enqueue(component);

    public void Add(Component component)
    {
        if (component is IFixedUpdate fixedUpdate)
            _fixed.Add(fixedUpdate);
        if (component is IUpdate update)
            _update.Add(update);
        if (component is ILateUpdate lateUpdate)
            _late.Add(lateUpdate);
    }

    public void Remove(Component component)
    {
        if (component is IFixedUpdate fixedUpdate)
            _fixed.Remove(fixedUpdate);
        if (component is IUpdate update)
            _update.Remove(update);
        if (component is ILateUpdate lateUpdate)
            _late.Remove(lateUpdate);
    }

    public void Start()
    {
        while (_unstarted.TryDequeue(out var component))
            component.StartOnce();
    }

    public void FixedUpdate() => Run(_fixed, static hook => hook.FixedUpdate());

    public void Update() => Run(_update, static hook => hook.Update());

    public void LateUpdate() => Run(_late, static hook => hook.LateUpdate());

    private void Run<T>(WalkList<T> hooks, Action<T> call)
        where T : class
    {
        Start();
        foreach (var hook in hooks)
            log.Guard(hook, call);
    }
}
