namespace Gloamvale.Game.Core.CrossScene;

/// <summary>What sets a scene up behind its loading screen.</summary>
public interface ILoader
{
    bool IsLoaded { get; }

    /// <summary>Called once, when the screen that covered the scene closes.</summary>
    void HandleCloseLoadingPopup();
}
