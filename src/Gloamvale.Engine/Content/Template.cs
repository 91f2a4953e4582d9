namespace Gloamvale.Engine.Content;

/// <summary>A function that builds an object tree, under a content key.</summary>
public sealed class Template(Runtime runtime, string key, Action<SceneObject> build)
{
    public string Key => key;

    /// <summary>One copy that is never injected and never wakes, whose components can be read and called.</summary>
    public SceneObject Prototype => field ??= Build(runtime.Prototypes);

    /// <summary>Builds the tree inactive, injects all of it, then wakes it. The pose is local to the parent.</summary>
    public SceneObject Instantiate(Container container, SceneObject? parent = null, Vector3? position = null, Quaternion? rotation = null)
    {
        var root = Build(parent ?? runtime.Scenes.Active.Loose);
        root.LocalPosition = position ?? root.LocalPosition;
        root.LocalRotation = rotation ?? root.LocalRotation;
        container.InjectTree(root);
        root.Awaken();
        return root;
    }

    private SceneObject Build(SceneObject parent)
    {
        var root = new SceneObject(runtime, key, parent, dormant: true) { Layer = 0, Template = this };
        try
        {
            build(root);
            return root;
        }
        catch
        {
            root.Destroy();
            throw;
        }
    }
}
