namespace Gloamvale.Engine.Core;

// Searches take a class or an interface, begin with the object itself and go depth first.
public sealed partial class SceneObject
{
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public T Require<T>()
        where T : class => Get<T>() ?? throw new InvalidOperationException($"{this} has no {typeof(T).Name}.");

    public T? GetInParents<T>()
        where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>Children whose own flag is off are passed over unless asked for.</summary>
    public T? GetInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = Get<T>();
        for (var i = 0; found is null && i < _children.Count; i++)
        {
            if (includeInactive || _children[i].IsActive)
                found = _children[i].GetInChildren<T>(includeInactive);
        }

        return found;
    }

    /// <inheritdoc cref="GetInChildren"/>
    public List<T> GetAllInChildren<T>(bool includeInactive = false, List<T>? into = null)
        where T : class
    {
        into ??= [];
        foreach (var component in _components)
        {
            if (component is T found)
                into.Add(found);
        }

        foreach (var child in _children)
        {
            if (includeInactive || child.IsActive)
                child.GetAllInChildren(includeInactive, into);
        }

        return into;
    }

    /// <summary>The first object of this name at any depth, active or not.</summary>
    public SceneObject? Find(string name)
    {
        var found = Name == name ? this : null;
        for (var i = 0; found is null && i < _children.Count; i++)
            found = _children[i].Find(name);
        return found;
    }

    /// <summary>The object at a path of child names such as "Body/Arm/Hand".</summary>
    public SceneObject? FindPath(string path)
    {
        SceneObject? found = this;
        foreach (var name in path.Split('/'))
            found = found?._children.Find(child => child.Name == name);
        return found;
    }

    /// <summary>Below this object, passing by all that is switched off.</summary>
    /// <param name="isPassedBy">Also passes by such objects, with all below them.</param>
    public SceneObject? FindActive(string name, Predicate<SceneObject>? isPassedBy = null)
    {
        SceneObject? found = null;
        for (var i = 0; found is null && i < _children.Count; i++)
        {
            if (_children[i].IsActive && isPassedBy?.Invoke(_children[i]) != true)
                found = _children[i].Name == name ? _children[i] : _children[i].FindActive(name, isPassedBy);
        }

        return found;
    }
}
