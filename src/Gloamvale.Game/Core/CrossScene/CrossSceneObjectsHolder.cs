namespace Gloamvale.Game.Core.CrossScene;

/// <summary>A level's objects by type and name, for code and quests that were not built together with them.</summary>
public sealed class CrossSceneObjectsHolder(Log log)
{
    private readonly Dictionary<(Type, string), ICrossSceneObject> _sceneObjects = [];

    /// <summary>The first object of a name keeps it.</summary>
    public void Add<T>(ICrossSceneObject<T>? entry) where T : class
    {
        if (entry is null || entry.ObjectRef.IsMissing())
        {
            log.Error("Couldnot add NULL object");
        }
        else if (string.IsNullOrEmpty(entry.Name))
        {
            log.Error("Couldnot add object with empty name");
        }
        else if (Contains<T>(entry.Name))
        {
            log.Error("Couldnot add duplicate cross scene object with name: " + entry.Name);
            log.Error("First occurence of " + entry.Name);
        }
        else
        {
            _sceneObjects[(typeof(T), entry.Name)] = entry;
        }
    }

    /// <summary>Removes only the object's own entry, not that of a namesake.</summary>
    public bool Remove<T>(ICrossSceneObject<T> entry) where T : class =>
        _sceneObjects.GetValueOrDefault((typeof(T), entry.Name)) == entry && _sceneObjects.Remove((typeof(T), entry.Name));

    public bool Contains<T>(string name) where T : class => Find<T>(name) is not null;

    public T? Get<T>(CrossSceneObjectRef<T> reference) where T : class => Get<T>(reference.ObjectName);

    public T? Get<T>(string name) where T : class
    {
        var found = Find<T>(name);
        if (found is null)
            log.Error($"Couldnot find object \"{name}\" for type \"{typeof(T).Name}\"");
        return found;
    }

    // An object that never woke is destroyed without taking its entry back.
    private T? Find<T>(string name) where T : class =>
        (_sceneObjects.GetValueOrDefault((typeof(T), name)) as ICrossSceneObject<T>)?.ObjectRef.OrNull();
}
