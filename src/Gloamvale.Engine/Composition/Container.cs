namespace Gloamvale.Engine.Composition;

/// <summary>The services of the project, a scene or a window. Lookups see the parents; binding may go on after the start.</summary>
public sealed partial class Container : IDisposable
{
    private readonly Log _log;
    private readonly List<Binding> _bindings = [];
    private readonly Dictionary<Type, List<Binding>> _byContract = [];
    private readonly Stack<IDisposable> _disposables = [];
    private readonly WalkList<Container> _children = new();
    private int _created;
    private int _initialized;
    private bool _isStarting;

    public Container(Log log)
    {
        _log = log;
        _building = [];
        BindInstance(this);
    }

    private Container(Container parent)
        : this(parent._log)
    {
        Parent = parent;
        _building = parent._building;
    }

    /// <summary>Raised once, before this container creates its first service.</summary>
    public event Action? FirstResolving;

    public Container? Parent { get; }

    /// <summary>What is ticked each frame. Anybody may join and leave at any time.</summary>
    public WalkList<ITickable> Tickables { get; } = new();

    /// <summary>The classes of its own bindings.</summary>
    public IEnumerable<Type> ServiceTypes => _bindings.Select(binding => binding.Type);

    public bool IsDisposed { get; private set; }

    /// <summary>A child is ticked after its parent and disposed before it.</summary>
    public Container CreateChild()
    {
        var child = new Container(this);
        _children.Add(child);
        return child;
    }

    public void Install(IInstaller installer) => installer.Install(this);

    public Binding Bind<T>()
        where T : class => Bind(typeof(T));

    public Binding Bind(Type type) => Add(type).As(type);

    /// <summary>Found under the contract, and not under its own class.</summary>
    public Binding Bind<TContract, T>()
        where T : class, TContract => Add(typeof(T)).As<TContract>();

    /// <summary>Found under all its interfaces, and not under its own class.</summary>
    public Binding BindInterfaces<T>()
        where T : class => Add(typeof(T)).AndInterfaces();

    public Binding BindInstance<T>(T instance)
        where T : notnull
    {
        var binding = Add(instance.GetType()).As<T>();
        binding.Instance = instance;
        return binding;
    }

    public Binding BindFunction<T>(Func<Container, T> make)
        where T : notnull => Add(typeof(T), container => make(container)).As<T>();

    /// <summary>
    /// Creates and initialises what was bound to start with the container; call it again after binding more.
    /// A service that fails is logged and passed by.
    /// </summary>
    /// <param name="beforeInitializing">Runs once the services exist. A scene wakes its objects here.</param>
    public void Start(Action? beforeInitializing = null)
    {
        // Called again by a service that is starting, it leaves the rest to the first call: that service is not finished yet.
        if (_isStarting)
            return;

        _isStarting = true;
        RaiseFirstResolving();
        CreateEagerServices();
        _log.Raise(beforeInitializing);
        while (_initialized < _bindings.Count && !IsDisposed)
        {
            CreateEagerServices();
            Initialize(_bindings[_initialized++]);
        }

        _isStarting = false;
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;

        IsDisposed = true;
        Parent?._children.Remove(this);
        foreach (var child in _children.ToReversedArray())
            child.Dispose();
        while (_disposables.TryPop(out var service))
            _log.Guard(service, static service => service.Dispose());
    }

    internal void File(Binding binding, Type contract)
    {
        if (!_byContract.TryGetValue(contract, out var bindings))
            _byContract[contract] = bindings = [];
        bindings.Insert(bindings.FindLastIndex(earlier => earlier.Order < binding.Order) + 1, binding);
    }

    internal void Tick()
    {
        foreach (var tickable in Tickables)
        {
            if (!IsDisposed)
                _log.Guard(tickable, static service => service.Tick());
        }

        foreach (var child in _children)
            child.Tick();
    }

    private Binding Add(Type type, Func<Container, object>? function = null)
    {
        var binding = new Binding(this, type, _bindings.Count) { Function = function };
        _bindings.Add(binding);
        return binding;
    }

    private void CreateEagerServices()
    {
        while (_created < _bindings.Count && !IsDisposed)
        {
            var binding = _bindings[_created++];
            if (binding.IsCreatedAtStart)
                CreateAtStart(binding);
        }
    }

    private void Initialize(Binding binding)
    {
        if (binding.Instance is ITickable tickable && binding.IsUnder(typeof(ITickable)))
            Tickables.Add(tickable);
        if (binding.Instance is not IInitializable initializable)
            return;

        if (binding.IsUnder(typeof(IInitializable)))
            _log.Guard(initializable, static service => service.Initialize());
        else if (binding.IsEager)
            _log.Error($"{binding.Type.Readable()} is eager but never initialised: bind it with AndInterfaces().");
    }

    private void CreateAtStart(Binding binding)
    {
        try
        {
            var service = InstanceOf(binding);
            if (binding.IsUnder(typeof(IDisposable)))
                DisposeAtEnd(service);
        }
        catch (Exception exception)
        {
            _log.Exception(exception, $"Starting {binding.Type.Readable()}");
        }
    }

    private void DisposeAtEnd(object service)
    {
        if (service is IDisposable disposable && !_disposables.Contains(disposable, ReferenceEqualityComparer.Instance))
            _disposables.Push(disposable);
    }

    private void RaiseFirstResolving()
    {
        var handlers = FirstResolving;
        FirstResolving = null;
        _log.Raise(handlers);
    }
}
