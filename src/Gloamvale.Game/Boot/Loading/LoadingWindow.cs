using Gloamvale.Game.Ads;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot.Loading;

public sealed class LoadingWindow(LoadingWindowView view, IWindowHandler windows) : LoadingWindowBase<LoadingWindowView>(view, windows);

public sealed class SpaceArcadeLoadingWindow(SpaceArcadeLoadingWindowView view, IWindowHandler windows)
    : LoadingWindowBase<SpaceArcadeLoadingWindowView>(view, windows);

/// <summary>
/// Both halves of one loading screen. In the loading scene it loads the target; in the target it is opened again as a fake,
/// hides the set-up, and holds the game until the player goes on.
/// </summary>
public abstract class LoadingWindowBase<TView>(TView view, IWindowHandler windows)
    : Controller<TView>(view, windows), ICloseBtnClick, IShowOfferEvent
    where TView : ScenarioView, ILoadingWindowView
{
    /// <summary>A loader that takes longer than this after the scene's start chain has failed on its way.</summary>
    private const float LoaderPatience = 30;

    [Inject] private readonly IAdvertisementHandler _ads = null!;
    [Inject] private readonly IAdsValidator _adRules = null!;
    [Inject] private readonly PremiumHolder _premium = null!;
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly SessionDataHolder _session = null!;
    [Inject] private readonly TimeManager _time = null!;
    [Inject] private readonly SceneController _scenes = null!;
    [Inject] private readonly LoadRecovery _recovery = null!;
    [Inject] private readonly QuestStatusHolder _quests = null!;
    [Inject] private readonly QuestPropertyDataHolder _marks = null!;
    [Inject] private readonly IConfigHolder _configs = null!;
    [Inject(Optional = true)] private readonly TargetLoading? _target = null;
    [Inject(Optional = true)] private readonly ILoader? _levelLoader = null;
    [Inject(Optional = true)] private readonly ProcessController? _chain = null;
    private bool _awaitsTap;

    /// <summary>The menu shows the neighbour's house, where nobody is sent away once the story is over.</summary>
    private string Destination =>
        _scenes.LevelSceneToLoad() is var scene && scene == Scenes.MenuScene && _quests.IsStoryOver ? "Home" : scene;

    private bool MayShowAd =>
        !_configs.AdsConfig.showInterstitialAfterTutorialCinematic || _marks.HasProperty(QuestPropertyDataHolder.TutorialCinematicPlayed);

    public override void Open(object? openData)
    {
        if (!_ads.IsShowBanner)
            _ads.ShowBanner(AdPlacement.scene_load, AdPosition.Top);

        var isFake = openData is LoadingWindowOpenData { IsFakeLoading: true };
        if (!isFake || _session.Data.lastLoadingBack is null)
            _session.Data.lastLoadingBack = LoadingScreen.PickPicture(Runtime, Destination);
        ConcreteView.ShowBackground(_session.Data.lastLoadingBack);
        ConcreteView.EnableProgressBar(true);
        ConcreteView.SetAdTextActive(MayShowAd && !_premium.NoAds && _adRules.InterstitialValidate());
        _events.Subscribe<IShowOfferEvent>(this);
        (isFake || _target is null ? FakeLoadScene() : _target.Run(ConcreteView.SetProgressValue)).Forget(Runtime.Log);
    }

    public void OnEvent()
    {
        if (!_awaitsTap)
            return;

        _awaitsTap = false;
        CloseAfterAd().Forget(Runtime.Log);
    }

    public void OnEvent(OfferPlaces place) => ConcreteView.SetAdTextActive(false);

    public override void OnClose()
    {
        _events.UnSubscribe<IShowOfferEvent>(this);
        _awaitsTap = false;
        _time.ResumeGame(this);
    }

    private async Task FakeLoadScene()
    {
        ConcreteView.SetAsFake();
        Closed += HandOver;
        var (scheduler, token) = (Runtime.Scheduler, Token);
        await scheduler.While(() => _chain is { IsProcessed: false }, token);
        var loaded = scheduler.While(() => _levelLoader is { IsLoaded: false }, token).AsTask();
        var isWhole = _chain is not { HasFailed: true } && await scheduler.Within(LoaderPatience, loaded, token);
        if (!isWhole && !_scenes.IsMainMenu())
        {
            // A scene change is refused until the one that brought this scene is over.
            await scheduler.NextFrame(token);
            _recovery.Leave(_scenes.ActiveSceneName);
            return;
        }

        ConcreteView.EnableProgressBar(false);
        ConcreteView.ShowTapPanel();
        _time.PauseGame(this);
        _awaitsTap = true;
    }

    // At the close and not at the tap, so that the scene is set free however the window goes.
    private void HandOver(IWindowController closed)
    {
        Closed -= HandOver;
        Runtime.Physics.IsSimulating = true;
        _levelLoader?.HandleCloseLoadingPopup();
    }

    private async Task CloseAfterAd()
    {
        _ads.HideBanner();
        if (MayShowAd)
            await Runtime.Log.GuardAsync(() => _ads.ShowInterstitialAsync(AdPlacement.new_scene, Token));
        if (!Token.IsCancellationRequested)
            Close();
    }
}
