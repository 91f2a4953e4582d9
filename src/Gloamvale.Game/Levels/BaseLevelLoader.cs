using Gloamvale.Game.Boot;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Progress;

namespace Gloamvale.Game.Levels;

/// <summary>What the loaders of all levels share: the level is remembered, and is silent until its loading window is gone.</summary>
public abstract class BaseLevelLoader : IInitializable, IDisposable, ILoader, IAssetRequestor
{
    private readonly SessionDataHolder _session;
    private readonly IAudioSystem _audio;

    protected BaseLevelLoader(PlayerDataHolder playerData, SceneController scenes, SessionDataHolder session, IAudioSystem audio)
    {
        (_session, _audio) = (session, audio);
        playerData.Data.lastLevelName = scenes.ActiveLevelName ?? playerData.Data.lastLevelName;

        // A mute and not the player's option, which is saved: a run that ends while loading must not leave the next one silent.
        audio.MuteSounds(true, this);
    }

    public event Action<IAssetRequestor>? Disposed;

    public bool IsLoaded { get; protected set; }

    public virtual void Initialize() => _session.Data.isGameplayLoaded = true;

    public virtual void HandleCloseLoadingPopup() => _audio.MuteSounds(false, this);

    public void Dispose()
    {
        _audio.MuteSounds(false, this);
        Disposed?.Invoke(this);
    }

    /// <summary>A level's first picture takes many times as long as the others, so it is drawn behind the loading window.</summary>
    protected static async Task DrawOnce(PlayerControllerNew player, Scene scene)
    {
        await scene.Runtime.Scheduler.Frames(2, scene.Token);
        var eye = scene.Runtime.CreateObject("FirstPicture");
        eye.SetPose(player.MainCamera.Object.Position, player.MainCamera.Object.Rotation);
        Dusk.LimitDistances(eye.Add<Camera>());
        await scene.Runtime.Scheduler.Frames(2, scene.Token);
        eye.Destroy();
    }

    protected static void EnablePlayer(PlayerControllerNew? player, bool enable)
    {
        if (player is null)
            return;

        player.MainCamera.Object.IsActive = enable;
        if (enable)
            player.UnStopPlayer();
        else
            player.StopPlayer();
    }
}
