using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Game.Ui.Level.Endings;

public enum BtnType
{
    Menu = 0,
    Rate = 1,
    Insta = 2,
    Discord = 3,
    CrossPromo = 4,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>Shown at the end of the story. A button whose page has no link in the settings is hidden.</summary>
public sealed class FinishGamePanel(
    FinishGamePanelView view,
    IWindowHandler windows,
    SceneController scenes,
    AnalyticProvider analytics,
    NoInternetDisablerFactory blockerFactory,
    TimeManager time,
    IAdvertisementHandler ads,
    GameProgressCtrl progress,
    UrlHelper links) : Controller<FinishGamePanelView>(view, windows), IBtnClick
{
    private readonly List<NoInternetDisabler> _blockers = [];

    public override void Open(object? openData)
    {
        DisposeBlockers();
        foreach (var (kind, button) in ConcreteView.LinkButtons)
        {
            button.Shown = links.Has(PageOf(kind));
            if (kind != BtnType.Discord)
                _blockers.Add(blockerFactory.Create(button, button, scale: 2));
        }

        time.PauseGame(this);
        ShowInterstitial().Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        time.ResumeGame(this);
        DisposeBlockers();
    }

    public void OnEvent(BtnType button)
    {
        if (button == BtnType.Menu)
        {
            analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.ToMenu);
            scenes.LoadMainMenu();
            Close();
            return;
        }

        analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Sosial, [$"{PageOf(button)}"]);
        if (button == BtnType.Rate)
            WindowHandler.OpenWindow(WindowType.RateUs);
        else
            links.Open(PageOf(button));
    }

    public void Load(string levelName) => progress.ContinueLevel(levelName);

    private static SocialNetworks PageOf(BtnType button) => button switch
    {
        BtnType.Rate => SocialNetworks.Store,
        BtnType.Insta => SocialNetworks.Instagram,
        BtnType.Discord => SocialNetworks.Discord,
        _ => SocialNetworks.CrossPromo,
    };

    private async Task ShowInterstitial()
    {
        await Runtime.Scheduler.NextFrame(Token);
        ads.ShowInterstitial(AdPlacement.game_over);
    }

    private void DisposeBlockers()
    {
        _blockers.ForEach(blocker => blocker.Dispose());
        _blockers.Clear();
    }
}
