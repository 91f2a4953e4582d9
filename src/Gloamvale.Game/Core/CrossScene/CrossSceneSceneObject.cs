namespace Gloamvale.Game.Core.CrossScene;

/// <summary>Makes its object known to the level under a name, by default the object's own. An earlier namesake wins.</summary>
public sealed class CrossSceneSceneObject(string name = "") : Component, ICrossSceneObject<SceneObject>
{
    private CrossSceneObjectsHolder? _holder;

    public string Name => name.Length > 0 ? name : Object.Name;

    public SceneObject ObjectRef => Object;

    [Inject]
    public void Constructor(CrossSceneObjectsHolder holder)
    {
        _holder = holder;
        if (!holder.Contains<SceneObject>(Name))
            holder.Add(this);
    }

    protected override void OnDestroy() => _holder?.Remove(this);
}
