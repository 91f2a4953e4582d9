namespace Gloamvale.Game.Core.CrossScene;

/// <summary>Registers objects before injection begins, so that other components can look them up while they are injected.</summary>
public sealed class CrossSceneObjectsInstaller(IEnumerable<CrossSceneSceneObject> crossSceneSceneObjects) : IInstaller
{
    public void Install(Container container)
    {
        var log = container.Resolve<Log>();
        if (container.TryResolve<CrossSceneObjectsHolder>() is not { } holder)
        {
            log.Error("crossSceneObjectsHolder is null");
            return;
        }

        foreach (var (index, entry) in crossSceneSceneObjects.Index())
        {
            if (entry.IsMissing())
                log.Error($"{nameof(crossSceneSceneObjects)}[{index}] is missing");
            else
                entry.Constructor(holder);
        }
    }
}
