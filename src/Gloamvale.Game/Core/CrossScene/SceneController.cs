namespace Gloamvale.Game.Core.CrossScene;

/// <summary>The one road from scene to scene: a change leads into the loading scene, whose window then asks for the target.</summary>
public class SceneController : ISceneController
{
    private readonly SceneDirector _director;
    private readonly Tweener _tweens;
    private readonly Log _log;
    private SceneLoad? _loadingSceneLoad;
    private bool _isAnnouncing;

    public SceneController(SceneDirector director, Tweener tweens, Log log)
    {
        _director = director;
        _tweens = tweens;
        _log = log;
        director.ActiveChanged += OnActiveChanged;
        director.Loaded += scene => log.Raise(LoadedSceneEvent, scene.Name);
    }

    public event Action? LoadSceneEvent;
    public event Action<string>? LoadedSceneEvent;

    /// <summary>A change has been accepted; <see cref="ActiveLevelName"/> is its target.</summary>
    public event Action? GameLoadingEvent;

    /// <summary>The game is about to be left for the main menu; <see cref="ActiveLevelName"/> is still the level.</summary>
    public event Action? GameExitingEvent;

    public event Action? ActiveSceneChanged;

    /// <summary>The target of the last change, which may be the main menu.</summary>
    public string? ActiveLevelName { get; private set; }

    /// <summary>The scene that runs, or that ran last while the loading scene is on.</summary>
    public string ActiveSceneName { get; private set; } = Scenes.StartScene;

    public string? LastSceneName { get; private set; }

    /// <summary>0 for what is not a numbered level.</summary>
    public int ActiveLevelIndex => Scenes.LevelIndices.GetValueOrDefault(ActiveLevelName ?? "");

    /// <summary>The loading scene is on its way, and further changes are ignored.</summary>
    public bool IsChangingScene => _isAnnouncing || _loadingSceneLoad is { IsDone: false, Error: null };

    /// <summary>False in a scene that was opened from the command line.</summary>
    public bool HasChangedScene => _loadingSceneLoad is not null;

    public bool IsMainMenu() => ActiveSceneName == Scenes.MenuScene;

    /// <summary>The game knows the name, and the scene has been built.</summary>
    public bool HasScene(string? sceneName) => Const.AvailableScenes.Contains(sceneName) && _director.Has(sceneName!);

    public void LoadLoadingScene(string sceneName, string loadingSceneName = Scenes.LoadingScene)
    {
        if (IsChangingScene)
            return;

        ActiveLevelName = sceneName;
        _isAnnouncing = true;

        // Before the events, so that a fade which a listener starts is played.
        _tweens.StopAll();
        _log.Raise(LoadSceneEvent);
        _log.Raise(GameLoadingEvent);
        _isAnnouncing = false;
        _loadingSceneLoad = _director.Load(loadingSceneName, endsTweens: false);
    }

    public virtual void LoadMainMenu()
    {
        if (IsChangingScene)
            return;

        _log.Raise(GameExitingEvent);
        LoadLoadingScene(Scenes.MenuScene);
    }

    public virtual string LevelSceneToLoad() => ActiveLevelName ?? Scenes.MenuScene;

    /// <summary>Begins to load the target, which the caller activates. Fails for a target that has no scene.</summary>
    public virtual SceneLoad LoadLevelToLoad()
    {
        var scene = LevelSceneToLoad();
        if (!HasScene(scene))
            throw new InvalidOperationException("Cannot find scene to load: " + scene);

        _log.Raise(LoadSceneEvent);
        return _director.Load(scene, activate: false, endsTweens: false);
    }

    private void OnActiveChanged(Scene scene)
    {
        if (scene.Name is "" or Scenes.StartScene or Scenes.LoadingScene || scene.Name == _loadingSceneLoad?.Name)
            return;

        // A level that was opened from the command line or by a script came by no change.
        var level = Scenes.LevelOf(scene.Name);
        if (Const.AvailableLevels.Contains(scene.Name) && Scenes.LevelOf(ActiveLevelName ?? "") != level)
            ActiveLevelName = level;

        LastSceneName = ActiveSceneName;
        ActiveSceneName = scene.Name;
        _log.Raise(ActiveSceneChanged);
    }
}
