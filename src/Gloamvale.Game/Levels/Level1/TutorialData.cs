using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>What is different in the first level during the tutorial.</summary>
public sealed record TutorialData(IReadOnlyList<SceneObject> ObjectsToDisable)
{
    /// <summary>Makes those changes, and names the tutorial's quest chain.</summary>
    public TemplateResource SetUp()
    {
        foreach (var hidden in ObjectsToDisable)
            hidden.IsActive = false;
        return TemplateResource.TutorialQuestChains;
    }
}
