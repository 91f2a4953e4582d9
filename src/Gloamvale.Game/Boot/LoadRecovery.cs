using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Game.Boot;

/// <summary>Leads from a scene that could not be loaded to the loading scene, which explains it and goes on to the menu.</summary>
public sealed class LoadRecovery
{
    private readonly Runtime _runtime;
    private readonly SceneController _scenes;
    private string? _failedScene;

    public LoadRecovery(Runtime runtime, SceneController scenes)
    {
        (_runtime, _scenes) = (runtime, scenes);
        runtime.Scenes.Failed += OnFailed;
    }

    public void Leave(string failedScene)
    {
        _failedScene = failedScene;
        _scenes.LoadMainMenu();
    }

    /// <summary>The scene that has failed, once.</summary>
    public string? TakeFailure()
    {
        (var failed, _failedScene) = (_failedScene, null);
        return failed;
    }

    private void OnFailed(SceneLoad load)
    {
        if (load.Name is Scenes.StartScene or Scenes.LoadingScene)
            _runtime.Quit(exitCode: 1);
        else if (Const.AvailableScenes.Contains(load.Name))
            Leave(load.Name);
    }
}
