namespace Gloamvale.Game.Levels;

/// <summary>One feature's share of a level: it hangs its objects on the level's anchors and binds what describes them.</summary>
public interface ILevelSetUp
{
    /// <summary>Models that it needs besides the level's own. They are read while the scene is prepared.</summary>
    IEnumerable<string> Models => [];

    void SetUp(LevelBuilder level);
}

/// <summary>A level while it is put together. It goes on without the anchors that its models lack, and names them all at once.</summary>
public sealed class LevelBuilder(Scene scene, LevelModel model)
{
    private readonly List<string> _missing = [];

    public Scene Scene => scene;

    public LevelModel Model => model;

    public Container Container => scene.Container;

    /// <summary>Hands over the node's object, if there is one.</summary>
    public void With(string name, Action<SceneObject> use)
    {
        if (model.Find(name) is { } node)
            use(node.Object);
        else
            _missing.Add(name);
    }

    internal void LogMissing()
    {
        if (_missing.Count > 0)
            scene.Runtime.Log.Error($"The level's models lack: {string.Join(", ", _missing)}");
    }
}
