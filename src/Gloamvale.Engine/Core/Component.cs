namespace Gloamvale.Engine.Core;

/// <summary>
/// One trait of a scene object. Its life: injected, <see cref="OnWake"/>, <see cref="OnEnable"/>, <see cref="OnStart"/>,
/// the frame hooks it implements, <see cref="OnDisable"/>, <see cref="OnDestroy"/>. A hook that throws is logged.
/// </summary>
public abstract class Component : IDestroyable
{
    private SceneObject? _object;
    private RoutineHost? _routines;
    private Lifetime _life;
    private bool _isAwake;

    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet.");

    public Runtime Runtime => Object.Runtime;

    public bool Enabled
    {
        get;
        set
        {
            field = value;
            _object?.Element?.NoteChange();
            Wake();
            Settle();
        }
    } = true;

    /// <summary>Enabled on an object that is active in the hierarchy: between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool IsLive { get; private set; }

    public bool HasStarted { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>These end when the object is deactivated or the component destroyed, not when it is only switched off.</summary>
    public RoutineHost Routines => _routines ??= new RoutineHost(Runtime.Scheduler) { IsOpen = IsPresent };

    /// <summary>Cancelled when the component is destroyed, as with its scene. Whatever it awaits takes this.</summary>
    public virtual CancellationToken Token => IsDestroyed ? new CancellationToken(canceled: true) : _life.Token;

    internal bool IsInjected { get; set; }

    internal bool IsAttached => _object is not null;

    protected Clock Clock => Runtime.Clock;

    protected Log Log => Runtime.Log;

    protected Scheduler Scheduler => Runtime.Scheduler;

    private bool IsPresent => !IsDestroyed && _object is { IsActiveInHierarchy: true };

    public void Destroy()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        if (_object is null)
            return;

        _object.Detach(this);
        _life.End(Log);
        OnEnd();
        Settle();
        if (_isAwake)
            Log.Guard(this, static self => self.OnDestroy());
    }

    public override string ToString() => _object is null ? GetType().Name : $"{GetType().Name} on {_object}";

    internal void Attach(SceneObject owner)
    {
        if (_object is not null)
            throw new InvalidOperationException($"{this} can't be added to {owner} as well.");

        _object = owner;
        IsDestroyed = owner.IsDestroyed;
        OnAttach();
        Wake();
        Settle();
    }

    internal void Wake()
    {
        _routines?.IsOpen = IsPresent;
        if (_isAwake || !IsPresent)
            return;

        _isAwake = true;
        Log.Guard(this, static self => self.OnWake());
    }

    /// <summary>Brings <see cref="IsLive"/> in line with the flags, which any hook may have changed again.</summary>
    internal void Settle()
    {
        _routines?.IsOpen = IsPresent;
        var shouldLive = _isAwake && Enabled && IsPresent;
        if (shouldLive == IsLive)
            return;

        IsLive = shouldLive;
        if (!IsLive)
        {
            Runtime.Hooks.Remove(this);
            Log.Guard(this, static self => self.OnDisable());
            return;
        }

        if (HasStarted)
            Runtime.Hooks.Add(this);
        else
            Runtime.Hooks.StartSoon(this);
        Log.Guard(this, static self => self.OnEnable());
    }

    internal void StartOnce()
    {
        if (HasStarted || !IsLive)
            return;

        HasStarted = true;
        if (!IsInjected && InjectionPlan.Of(GetType()).IsNeeded)
            Log.ErrorOnce($"{this} starts without having been injected: add what container.Create or container.Inject gives.");
        Runtime.Hooks.Add(this);
        Log.Guard(this, static self => self.OnStart());
    }

    /// <summary>As it is added, also to an inactive object and before injection: the place to build its own parts.</summary>
    protected virtual void OnAttach()
    {
    }

    /// <summary>Once, when the object is first active, whether the component is enabled or not.</summary>
    protected virtual void OnWake()
    {
    }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Once, just before the first frame hook or physics step. Longer work starts here with <c>Forget</c>.</summary>
    protected virtual void OnStart()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>For a base class with a <see cref="Token"/> of its own: the first news of the destruction, awake or not.</summary>
    protected virtual void OnEnd()
    {
    }

    /// <summary>Only for a component that woke.</summary>
    protected virtual void OnDestroy()
    {
    }
}
