namespace Gloamvale.Game.Core.CrossScene;

/// <summary>Whether a scene is being left. Its windows are closed then, which is no answer of the player's.</summary>
public sealed class Departure(Scene scene, SceneController scenes)
{
    public bool HasBegun => scene.Token.IsCancellationRequested || scenes.IsChangingScene;
}
