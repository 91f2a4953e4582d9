/*
 * Makes a list of objects available to other code under a group class and a name. Injection hands
 * over the holder and registers the group; destruction takes the entry back.
 */
namespace Gloamvale.Game.Core.CrossScene;

/// <summary>Several objects under one name. The group is found under its own class, <typeparamref name="TGroup"/>.</summary>
public abstract class CrossSceneObjectsGroup<TGroup, TObject>(string name, IReadOnlyList<TObject> objects)
    : Component, ICrossSceneObject<TGroup>
    where TGroup : CrossSceneObjectsGroup<TGroup, TObject>
{
    /// <summary>
    /// Stays null if the group is destroyed before injection, in which case there is no entry to
    /// remove.
    /// </summary>
    private CrossSceneObjectsHolder? _holder;

    /// <summary>
    /// The holder reads the name anew for adding and for removing, so it must not change in
    /// between; that includes the object's own name when the given one is empty.
    /// </summary>
    public string Name => name.Length > 0 ? name : Object.Name;

    /// <summary>
    /// The cast holds if a subclass passes itself as TGroup. The constraint also admits another
    /// group class, and then this throws.
    /// </summary>
    public TGroup ObjectRef => (TGroup)this;

    public IReadOnlyList<TObject> Objects => objects;

    [Inject]
    public void Constructor(CrossSceneObjectsHolder holder)
    {
        _holder = holder;
        holder.Add(this);
    }

    protected override void OnDestroy() => _holder?.Remove(this);
}

public sealed class SceneObjectsGroup(string name, IReadOnlyList<SceneObject> objects)
    : CrossSceneObjectsGroup<SceneObjectsGroup, SceneObject>(name, objects);
