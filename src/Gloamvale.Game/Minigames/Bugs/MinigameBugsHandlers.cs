/*
 * Runs a bug round by reacting to its state, with one handler each for camera, screen, world,
 * time, waves and advertisements. They don't call one another, but share the state and the config
 * in the data holder. InProgress sets them going; then the countdown sets Ending with a loss, or
 * the wave loop sets it with a win. The time handler moves Ending on to Ended, at which the others
 * clean up.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Minigames.Rounds;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Bugs;

public abstract class MinigameBugsHandler(MinigameBugsDataHolder data) : RoundListener<GameStateDto>(data)
{
    protected MinigameBugsDataHolder Data => data;
}

public sealed class MinigameBugsCameraHandler(
    MinigameBugsDataHolder data, MinigameBugsData site, ViewPool viewPool, Gunner gunner, MinigameHelper helper, Log log)
    : MinigameBugsHandler(data)
{
    private const float KeySpeed = 70;
    private const float MouseSpeed = 8;

    private GunView? _camera;

    protected override void OnInProgress() => Open(Data.Token).Forget(log);

    /// <summary>
    /// Only turning and firing stop here. The gun is left at Ended, so the outcome is still seen
    /// through the camera.
    /// </summary>
    protected override void OnEnding(EndGameReason reason)
    {
        gunner.CanTurn = false;
        gunner.Shoot(false);
    }

    protected override void OnEnded(EndGameReason reason)
    {
        gunner.Leave();
        // If the view is kept, the player stays disabled and the camera isn't pushed back.
        if (StaysInView(reason))
            return;

        helper.EnablePlayer();
        _camera?.Push();
        _camera = null;
    }

    private async Task Open(CancellationToken token)
    {
        var (point, config) = (site.CameraPoint, Data.Config);
        _camera = await viewPool.PopFor<GunView>(nameof(MinigameBugsCameraView), point.Position, point.Rotation, token);
        // Comes after the await, so that a failure to get the camera leaves the player enabled.
        helper.DisablePlayer();
        gunner.Man(_camera, new(config.volleyCount, config.volleyInterval, config.shootInterval), KeySpeed, MouseSpeed);
    }
}

public sealed class MinigameBugsHudHandler(MinigameBugsDataHolder data, MinigameScreen screen, IAudioSystem audio)
    : MinigameBugsHandler(data)
{
    protected override void OnInProgress() => screen.Take(WindowType.HudMinigameBugs);

    protected override void OnEnding(EndGameReason reason) => audio.PlayOutcome(reason);

    protected override void OnEnded(EndGameReason reason) => screen.GiveBack();
}

public sealed class MinigameBugsWorldHandler(MinigameBugsDataHolder data, MinigameBugsData site) : MinigameBugsHandler(data)
{
    private OutlineToggler? _dimmedOutline;

    protected override void OnInProgress()
    {
        site.SecurityCamera.IsActive = false;
        // Only an outline that is on now is remembered, so the end of the round can't light one
        // that was off before.
        _dimmedOutline = site.Computer.Get<OutlineToggler>() is { IsActive: true } outline ? outline : null;
        _dimmedOutline?.OutlineOff();
        site.EffectToggler.OutlineOn();
    }

    protected override void OnEnded(EndGameReason reason)
    {
        site.SecurityCamera.IsActive = !StaysInView(reason);
        site.EffectToggler.OutlineOff();
        // After a win the computer stays without its outline; a loss or a close brings it back.
        if (reason != EndGameReason.Win)
            _dimmedOutline?.OutlineOn();
    }
}

public sealed class MinigameBugsTimeHandler(MinigameBugsDataHolder data, Clock clock) : MinigameBugsHandler(data)
{
    public const float CloseDelay = ResultBanner.Seconds;

    /// <summary>It stands still once the round is decided.</summary>
    public float TimeLeft { get; private set; }

    protected override void OnInProgress() => StartRoutine(CountDown());

    protected override void OnEnding(EndGameReason reason)
    {
        // A close skips the pause in which the banner is read; a win or a loss waits for
        // CloseDelay.
        if (reason == EndGameReason.Close)
            Data.State = new(GameState.Ended, reason);
        else
            GoOnAfter(Wait.Seconds(CloseDelay), new(GameState.Ended, reason));
    }

    /// <summary>
    /// Takes off the time of each frame until none is left. A limit of 2 at 0.5 seconds a frame
    /// lasts four frames, then the round is lost.
    /// </summary>
    private IEnumerator<Wait> CountDown()
    {
        for (TimeLeft = Data.Config.timeLimit; TimeLeft > 0; TimeLeft -= clock.Delta)
            yield return Wait.NextFrame;
        Data.State = new(GameState.Ending, EndGameReason.Lose);
    }
}

public sealed class MinigameBugsWavesHandler(MinigameBugsDataHolder data, WaveLoop waves) : MinigameBugsHandler(data)
{
    private static readonly WaveEntry Bug = new(0, nameof(MinigameBugsBugView), SpawnType.MinigameBugsWaves);

    /// <summary>
    /// Each wave differs from the template only in its interval. The facade has refused a config
    /// without waves, so the intervals aren't null here.
    /// </summary>
    protected override void OnInProgress() => waves.Start<MinigameBugsBugView>(
        [.. Data.Config.waveIntervals!.Select(wave => Bug with { Interval = wave.interval })],
        spawned: (bug, _) => bug.TakeOff(),
        cleared: () => Data.State = new(GameState.Ending, EndGameReason.Win));

    /// <summary>
    /// Bugs in flight are cleared only at Ended, so a bolt already fired can still hit the last
    /// one.
    /// </summary>
    protected override void OnEnding(EndGameReason reason) => waves.StopSpawning();

    protected override void OnEnded(EndGameReason reason) => waves.Clear();
}

public sealed class MinigameBugsAdsHandler(MinigameBugsDataHolder data, IAdvertisementHandler ads, SceneController scenes)
    : MinigameBugsHandler(data)
{
    protected override void OnInProgress()
    {
        if (Data.Config.adBannerEnabled)
            ads.ShowBanner(AdPlacement.minigame_bugs_banner, AdPosition.Bottom);
    }

    protected override void OnEnded(EndGameReason reason)
    {
        var config = Data.Config;
        // A win has its own switch, while a loss and a close share the other. During a change of
        // scene no interstitial is shown, but the banner below is still hidden.
        if (!scenes.IsChangingScene && (reason == EndGameReason.Win ? config.adInterstitialWinEnabled : config.adInterstitialLoseEnabled))
            ads.ShowInterstitial(AdPlacement.minigame_bugs_end_interstitial);
        if (config.adBannerEnabled)
            ads.HideBanner();
    }
}
