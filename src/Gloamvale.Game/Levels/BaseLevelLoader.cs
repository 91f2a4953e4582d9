using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Levels;

/// <summary>
/// Covers a level's start with the loading window, behind which it is silent and the player stands
/// still, and starts its quest chain once the player has closed it.
/// </summary>
public abstract class BaseLevelLoader : IInitializable, IDisposable, ILoader, IAssetRequestor
{
    /// <param name="isForStory">Any other visit must not change where the story goes on.</param>
    protected BaseLevelLoader(LevelServices level, bool isForStory = true)
    {
        Level = level;
        if (isForStory)
            level.PlayerData.Data.lastLevelName = level.Scenes.ActiveLevelName ?? level.PlayerData.Data.lastLevelName;

        // A mute and not the player's option, which is saved: a run that ends while loading must not leave the next one silent.
        level.Audio.MuteSounds(true, this);
        EnablePlayer(false);
    }

    public event Action<IAssetRequestor>? Disposed;

    public bool IsLoaded { get; private set; }

    protected LevelServices Level { get; }

    protected virtual WindowType LoadingWindow => WindowType.LoadingWindow;

    protected virtual bool IsFilled => Level.LevelSpawner.IsInit && Level.NpcSpawner.IsInit;

    public void Initialize()
    {
        Level.Session.Data.isGameplayLoaded = true;
        Start().Forget(Level.Scene.Runtime.Log);
    }

    public virtual void HandleCloseLoadingPopup()
    {
        EnablePlayer(true);
        Level.Audio.MuteSounds(false, this);
    }

    public void Dispose()
    {
        Level.Audio.MuteSounds(false, this);
        Disposed?.Invoke(this);
    }

    /// <summary>Sets the filled level up for its story, if it is to have one.</summary>
    protected abstract TemplateResource? PrepareQuestChain();

    protected void MakeAvailable(int levelNumber)
    {
        Level.PlayerData.Data.availableLevelsCount = Math.Max(Level.PlayerData.Data.availableLevelsCount, levelNumber);

        // However the player has come here: during the tutorial nothing would be spawned.
        if (levelNumber > 1)
            Level.Global.Data.isTutorialActive = false;
    }

    private async Task Start()
    {
        var (scene, window) = (Level.Scene, LoadingWindow);

        // Opened from the command line, a level has no loading window.
        var isCovered = Level.Scenes.HasChangedScene;
        if (isCovered)
            await Level.Windows.OpenWindowAsync(window, new LoadingWindowOpenData { IsFakeLoading = true });

        await scene.Runtime.Scheduler.Until(() => IsFilled, scene.Token);
        var eye = isCovered ? null : await OpenEye();

        // Building the story takes a while, so it is done here and sleeps until the player has gone on.
        var story = scene.Runtime.CreateObject("Story");
        story.IsActive = false;
        if (PrepareQuestChain() is { } key)
        {
            (await Level.Assets.Get<Template>(this, key)).Instantiate(scene.Container, story);
            story.GetAllInChildren<GraphOwner>(includeInactive: true).ForEach(quests => quests.Prepare());
        }

        eye ??= await OpenEye();
        IsLoaded = true;
        if (!isCovered)
            HandleCloseLoadingPopup();
        eye.Destroy();

        await scene.Runtime.Scheduler.While(() => Level.Windows.IsOpen(window), scene.Token);
        story.IsActive = true;
    }

    /// <summary>
    /// A level's first picture takes many times as long as the others, so it is drawn behind the loading window. Without one it is shown
    /// at once, and stays until the player looks himself.
    /// </summary>
    private async Task<SceneObject> OpenEye()
    {
        var (scene, camera) = (Level.Scene, Level.Player.MainCamera.Object);
        await scene.ReadyToDraw();
        var eye = scene.Runtime.CreateObject("FirstPicture");
        eye.SetPose(camera.Position, camera.Rotation);
        Layers.LimitDistances(eye.Add<Camera>());
        await scene.Runtime.Scheduler.Frames(2, scene.Token);
        return eye;
    }

    private void EnablePlayer(bool enable)
    {
        Level.Player.MainCamera.Object.IsActive = enable;
        if (enable)
            Level.Player.UnStopPlayer();
        else
            Level.Player.StopPlayer();
    }
}
