using Gloamvale.Game.Contracts;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>What is different in the first level during the tutorial.</summary>
public sealed record TutorialData(IReadOnlyList<SceneObject> ObjectsToDisable)
{
    public List<DoorRegular> DoorsToLock { get; } = [];

    /// <summary>Makes those changes, and names the tutorial's quest chain.</summary>
    public TemplateResource SetUp()
    {
        foreach (var hidden in ObjectsToDisable)
            hidden.IsActive = false;
        DoorsToLock.ForEach(door => door.IsLockedForTutorial = true);
        return TemplateResource.TutorialQuestChains;
    }
}
