/*
 * Asks whether to leave the game, which stays paused above a banner ad from Open to OnClose.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.ExitApp;

public enum BtnType
{
    Close = 0,
    Exit = 1,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public sealed class ExitAppPopup(ExitAppPopupView view, IWindowHandler windows, TimeManager time, IAdvertisementHandler ads)
    : Controller<ExitAppPopupView>(view, windows), IBtnClick
{
    public override void Open(object? openData)
    {
        // The popup itself identifies the pause, so OnClose has to resume with the same object.
        time.PauseGame(this);
        ads.ShowBanner(AdPlacement.exitPopup, AdPosition.Bottom);
    }

    public override void OnClose()
    {
        time.ResumeGame(this);
        ads.HideBanner();
    }

    public void OnEvent(BtnType button)
    {
        if (button == BtnType.Exit)
            Runtime.Quit();
        else
            Close();
    }
}
