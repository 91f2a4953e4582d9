namespace Gloamvale.Game.Levels;

/// <summary>
/// Finds the nodes that gameplay hangs on. A level goes on without those that its models lack, and names them all at once.
/// </summary>
public sealed class LevelAnchors(LevelModel level)
{
    private readonly List<string> _missing = [];

    /// <summary>Hands over the node's object, if there is one.</summary>
    public void With(string name, Action<SceneObject> use)
    {
        if (level.Find(name) is { } node)
            use(node.Object);
        else
            _missing.Add(name);
    }

    public void LogMissing(Log log)
    {
        if (_missing.Count > 0)
            log.Error($"The level's models lack: {string.Join(", ", _missing)}");
    }
}
