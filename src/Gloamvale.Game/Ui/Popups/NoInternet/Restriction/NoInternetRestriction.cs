using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Restriction;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

/// <summary>Lists what the player has to do without, once the game has been offline for a while.</summary>
public sealed class NoInternetRestriction(
    NoInternetRestrictionView view, IWindowHandler windows, AnalyticProvider analytics, TimeManager time)
    : Controller<NoInternetRestrictionView>(view, windows), ICloseBtnClick
{
    public override void Open(object? openData)
    {
        time.PauseGame(this);
        ConcreteView.Enter();
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.GotIt);
        Close();
    }
}
