namespace Gloamvale.Engine.Scenes;

/// <summary>A running scene: its objects, its services and the work that ends with it.</summary>
public sealed class Scene
{
    private readonly CancellationTokenSource _life = new();

    internal Scene(Runtime runtime, string name)
    {
        Name = name;
        Runtime = runtime;
        Root = new SceneObject(runtime, name, null, dormant: true);
        Loose = new SceneObject(runtime, name, null);
        Routines = new RoutineHost(runtime.Scheduler);
        Container = runtime.Project.CreateChild();
        Container.BindInstance(this);
    }

    public string Name { get; }

    public Runtime Runtime { get; }

    public SceneObject Root { get; }

    public Container Container { get; }

    public RoutineHost Routines { get; }

    /// <summary>Cancelled when the scene ends.</summary>
    public CancellationToken Token => _life.Token;

    /// <summary>The parent of objects that code makes at run time; unlike <see cref="Root"/> it is awake from the first moment.</summary>
    internal SceneObject Loose { get; }

    internal bool IsStarting { get; private set; }

    public SceneObject Add(string name, Vector3 position = default) => Root.AddChild(name, position);

    /// <summary>Every component of this class or interface in the scene.</summary>
    public List<T> GetAll<T>(bool includeInactive = false)
        where T : class => Loose.GetAllInChildren(includeInactive, Root.GetAllInChildren<T>(includeInactive));

    public SceneObject? Find(string name) => Root.Find(name) ?? Loose.Find(name);

    public SceneObject? FindActive(string name, Predicate<SceneObject>? isPassedBy = null) =>
        Root.FindActive(name, isPassedBy) ?? Loose.FindActive(name, isPassedBy);

    internal void Start()
    {
        IsStarting = true;

        // What the scene was built with sleeps until its services exist; what they make meanwhile wakes at once.
        Container.InjectTree(Root);
        Container.Start(beforeInitializing: Root.Awaken);
        Runtime.Hooks.Start();
        IsStarting = false;
    }

    internal void End()
    {
        Runtime.Log.Guard(_life, static life => life.Cancel());
        Routines.IsOpen = false;
        Container.Dispose();
        Root.Destroy();
        Loose.Destroy();
    }
}
