/*
 * Plays commercials on a screen or a banner inside the game and reports each step through one
 * event. Load marks a kind as ready, Show uses that mark up and starts Play, and Play holds the
 * game until the screen is gone, then loads the next interstitial or rewarded ad. A shared flag
 * keeps two commercial screens from running at once; banners don't touch it. Initialize makes the
 * first loads and begins to listen for the player's return.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Ads.Local;

/// <summary>Stands where an ad network would, and plays the town's own commercials in turn. Nothing leaves the computer.</summary>
public sealed class LocalAdMediation(Runtime runtime, TimeManager time, IAudioSystem audio)
{
    public const string Name = "Gloamvale";

    private const string NoFill = "No fill";

    private readonly HashSet<AdKind> _loaded = [];
    private int? _last;
    private bool _isPlaying;
    private Canvas? _banner;

    public event Action<AdReport>? Reported;

    /// <summary>Switch it off to see what the game does when there is no ad.</summary>
    public bool HasAds
    {
        get;
        set
        {
            // The initial true goes straight to the field, so it loads and reports nothing. A
            // later assignment, even of the same value, drops what was ready and reports both
            // kinds anew: Loaded when on, FailedToLoad when off.
            field = value;
            _loaded.Clear();
            Load(AdKind.Interstitial);
            Load(AdKind.Rewarded);
        }
    } = true;

    /// <summary>Plays an ad by itself whenever the player comes back to the game.</summary>
    public bool ShowsAppReturnAds { get; set; }

    public void Initialize()
    {
        Load(AdKind.Interstitial);
        Load(AdKind.Rewarded);
        runtime.FocusChanged += hasFocus =>
        {
            // This ad bypasses the loaded set, so it needs no Load and uses up none of the ready
            // ads.
            if (hasFocus && ShowsAppReturnAds && HasAds && !_isPlaying)
                Play(AdKind.AppReturn).Forget(runtime.Log);
        };
    }

    public bool IsReady(AdKind kind) => _loaded.Contains(kind);

    public void Load(AdKind kind)
    {
        if (HasAds)
            _loaded.Add(kind);
        Report(HasAds ? new AdReport(kind, AdEvent.Loaded) : new AdReport(kind, AdEvent.FailedToLoad, NoFill));
    }

    public void Show(AdKind kind)
    {
        // The flag is tested first, so that a Show refused because of a running ad doesn't use up
        // the loaded one.
        if (!_isPlaying && _loaded.Remove(kind))
            Play(kind).Forget(runtime.Log);
        else
            Report(new AdReport(kind, AdEvent.FailedToShow, _isPlaying ? "Another ad is on" : NoFill));
    }

    public void ShowBanner(AdPosition position)
    {
        HideBanner();
        Load(AdKind.Banner);
        if (!HasAds)
            return;

        var commercial = NextCommercial();
        _banner = AdBanner.Show(runtime, commercial, position, () => Report(new AdReport(AdKind.Banner, AdEvent.Clicked)));
        Report(new AdReport(AdKind.Banner, AdEvent.Impression, commercial.Name, Revenue: 0));
    }

    public void HideBanner()
    {
        _banner?.Object.Destroy();
        _banner = null;
    }

    private async Task Play(AdKind kind)
    {
        var commercial = NextCommercial();
        var screen = runtime.Survivors.AddChild(nameof(CommercialScreen)).Add(new CommercialScreen(commercial, kind == AdKind.Rewarded));
        screen.Clicked += () => Report(new AdReport(kind, AdEvent.Clicked));
        // Runs before the first await, so a second Show in the same frame already finds _isPlaying
        // set. The screen is the locker, and the release has to pass the same one.
        HoldGame(screen, true);
        var jingle = audio.PlaySound(commercial.Jingle);
        Report(new AdReport(kind, AdEvent.Shown));
        Report(new AdReport(kind, AdEvent.Impression, commercial.Name, Revenue: 0));

        await runtime.Scheduler.Until(() => screen.IsGone);
        jingle?.Stop();
        HoldGame(screen, false);
        screen.Object.Destroy();
        // Completed comes before Closed, so a listener knows at the closing whether the ad was
        // watched.
        if (kind == AdKind.Rewarded && screen.IsWatched)
            Report(new AdReport(kind, AdEvent.Completed));
        Report(new AdReport(kind, AdEvent.Closed));
        if (kind is AdKind.Rewarded or AdKind.Interstitial)
            Load(kind);
    }

    // As if another program had covered the game.
    private void HoldGame(object locker, bool isHeld)
    {
        (_isPlaying, runtime.Clock.IsStopped) = (isHeld, isHeld);
        audio.MuteMusic(isHeld, locker);
        audio.MuteSounds(isHeld, locker);
        if (isHeld)
            time.PauseGame(locker);
        else
            time.ResumeGame(locker);
    }

    /// <summary>They come in turn. A run begins with any of them.</summary>
    private Commercial NextCommercial()
    {
        // While _last is null the sum is null too, and a random index is taken. Later it counts on
        // and wraps: with 3 commercials, index 2 gives 3 % 3 = 0.
        _last = (_last + 1 ?? runtime.Random.Next(Commercial.All.Count)) % Commercial.All.Count;
        return Commercial.All[_last.Value];
    }

    private void Report(AdReport report) => runtime.Log.Raise(Reported, report);
}
