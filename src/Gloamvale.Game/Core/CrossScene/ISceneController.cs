namespace Gloamvale.Game.Core.CrossScene;

/// <summary>What windows, pools and saves need to know of scene changes.</summary>
public interface ISceneController
{
    /// <summary>Raised before every load: twice in a level change, for the loading scene and for the level.</summary>
    event Action? LoadSceneEvent;

    string? ActiveLevelName { get; }

    string? LastSceneName { get; }

    bool IsMainMenu();
}
