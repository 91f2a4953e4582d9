using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World;

/// <summary>
/// Finds what quests and films call by name: what is registered under it, else an anchor or a spawned thing of that name.
/// </summary>
public sealed class LevelObjects(Scene scene, CrossSceneObjectsHolder registered)
{
    /// <summary>Of several, one that lies about rather than one that is carried, or back in its pool.</summary>
    public SceneObject? Find(string name) => registered.Contains<SceneObject>(name)
        ? registered.Get<SceneObject>(name)
        : scene.FindActive(name, static thing => IsInterface(thing) || IsCarried(thing)) ?? scene.FindActive(name, IsInterface)
        ?? (scene.Find(name) is { } asleep && !IsInterface(asleep) ? asleep : null);

    public SceneObject Require(string name) =>
        Find(name) ?? throw new KeyNotFoundException($"{scene.Name} has no \"{name}\" at this moment.");

    internal static bool IsCarried(SceneObject thing) => thing.Get<BackpackItem>() is { IsInHands: true };

    // Windows have their own "Key" and "Apple".
    private static bool IsInterface(SceneObject thing) => thing.Get<Element>() is not null;
}
