using System.Reflection;

namespace Gloamvale.Engine.Scenes;

/// <summary>Knows the scenes by name and changes from one to the next.</summary>
public sealed class SceneDirector
{
    private readonly Runtime _runtime;
    private readonly SortedDictionary<string, SceneDefinition> _definitions = new(StringComparer.Ordinal);
    private SceneLoad? _pending;

    internal SceneDirector(Runtime runtime)
    {
        _runtime = runtime;
        Active = new Scene(runtime, "");
        Active.Root.Awaken();
    }

    /// <summary>The old scene is gone and the new one is about to be built.</summary>
    public event Action<Scene>? ActiveChanged;

    /// <summary>The new scene is built, awake and started.</summary>
    public event Action<Scene>? Loaded;

    /// <summary>A scene could not be prepared, and the old one runs on; or not be built, and an empty one is active.</summary>
    public event Action<SceneLoad>? Failed;

    /// <summary>Before the first load this is an empty scene without a name.</summary>
    public Scene Active { get; private set; }

    public IEnumerable<string> Names => _definitions.Keys;

    public bool IsLoading => _pending is not null;

    public bool Has(string name) => _definitions.ContainsKey(name);

    /// <summary>Takes the place of a scene of the same name.</summary>
    public void Add(SceneDefinition definition) => _definitions[definition.Name] = definition;

    /// <summary>Adds every public scene class that needs no arguments.</summary>
    public void AddAll(Assembly assembly)
    {
        foreach (var type in DerivedTypes.Of<SceneDefinition>(assembly))
        {
            if (type.IsVisible && type.GetConstructor([]) is { } constructor)
                Add((SceneDefinition)constructor.Invoke(null));
        }
    }

    /// <inheritdoc cref="SceneDefinition.ReadAhead"/>
    public void ReadAhead(string name)
    {
        // A level takes long to say what it needs.
        if (_definitions.GetValueOrDefault(name) is { } definition)
            _runtime.Scheduler.InBackground(() => definition.ReadAhead(_runtime)).Forget(_runtime.Log);
    }

    /// <summary>The change never happens inside this call.</summary>
    /// <param name="endsTweens">False for a caller that ends them itself, at a moment of its choosing.</param>
    public SceneLoad Load(string name, bool activate = true, bool endsTweens = true)
    {
        if (endsTweens)
            _runtime.Tweens.StopAll();
        _pending?.Error = new OperationCanceledException($"The load of \"{name}\" took its place.");
        var load = _pending = new SceneLoad(name);
        if (activate)
            load.Activate();
        PrepareAsync(load).Forget(_runtime.Log);
        return load;
    }

    /// <summary>Builds a scene without ever waking it, for checks of its objects and bindings.</summary>
    public void Inspect(string name, Action<Scene> look)
    {
        var active = Active;
        var scene = Active = new Scene(_runtime, name);
        try
        {
            _definitions[name].Build(scene);
            look(scene);
        }
        finally
        {
            scene.End();
            Active = active;
        }
    }

    internal SceneDefinition Definition(string name) => _definitions[name];

    internal void ChangeIfDue()
    {
        if (_pending is not { IsReady: true, IsWanted: true } load)
            return;

        _pending = null;
        Replace(load.Name);
        try
        {
            using var step = _runtime.Trace?.Begin($"Build {load.Name}");
            _definitions[load.Name].Build(Active);
        }
        catch (Exception exception)
        {
            Replace("");
            Active.Start();
            Fail(load, exception);
            return;
        }

        using (_runtime.Trace?.Begin($"Start {load.Name}"))
            Active.Start();
        load.IsDone = true;
        _runtime.Log.Info($"Scene \"{load.Name}\" is loaded.");
        _runtime.Log.Raise(Loaded, Active);
    }

    private void Replace(string name)
    {
        Active.End();
        Active = new Scene(_runtime, name);
        _runtime.Log.Raise(ActiveChanged, Active);
    }

    private async Task PrepareAsync(SceneLoad load)
    {
        try
        {
            var definition = _definitions.GetValueOrDefault(load.Name) ?? throw new KeyNotFoundException("There is no such scene.");
            await definition.PrepareAsync(_runtime, load);
            load.MarkReady();
        }
        catch (Exception exception) when (_pending == load)
        {
            _pending = null;
            Fail(load, exception);
        }
        catch (Exception exception)
        {
            _runtime.Log.Warning($"The scene \"{load.Name}\" failed after another had taken its place: {exception.Message}");
        }
    }

    private void Fail(SceneLoad load, Exception exception)
    {
        load.Error = exception;
        _runtime.Log.Exception(exception, $"Loading the scene \"{load.Name}\"");
        _runtime.Log.Raise(Failed, load);
    }
}
