/*
 * Fills the tablet's screen and handles its two buttons. Open lays the view on the tablet in the
 * player's hands, if it was given one, and then writes the read-outs, which SetDataView repeats
 * whenever the station's charge changes. Find shows a rewarded video and then highlights the
 * energy cells; the other button, and the internet's time-out, close the window. OnClose also
 * hides the tablet itself.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Player;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Tablet;

public enum BtnType
{
    Close = 0,
    Find = 1,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>The tablet's screen: the station's charge, some read-outs that only gardeners can read, and a search for cells.</summary>
public sealed class AlienTablet(
    AlienTabletView view, IWindowHandler windows, ShipChargingStationDataHolder station, EnergyCellModel cells,
    AlienTabletController tablet, IAdvertisementHandler ads, InternetCheckerController internet, AnalyticProvider analytics,
    PlayerControllerNew player, Random chance) : Controller<AlienTabletView>(view, windows), IBtnClick
{
    private const int SixHour = 21600;
    private const int OneDay = 86400;

    /// <summary>
    /// Drawn once for each controller, so the marker doesn't jump when the charge changes. Next
    /// leaves out its upper bound: whole numbers from -175 to 184. They serve as an offset from the
    /// middle of a well 460 high, so they stay within its 230 either way.
    /// </summary>
    private readonly float _randTemperature = chance.Next(-175, 185);
    /// <summary>
    /// From 06:00:00 to 23:59:59, since the upper bound is left out here too.
    /// </summary>
    private readonly TimeSpan _randTime = TimeSpan.FromSeconds(chance.Next(SixHour, OneDay));

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        if (openData is AlienTabletData data)
            ConcreteView.LieOn(data.AlienTabletGO, player.ViewCamera);
        SetDataView();
        station.OnChargeInfoUpdated += SetDataView;
        internet.OnNoInternetTimeOutEvent += Close;
    }

    public override void OnClose()
    {
        tablet.HideTablet();
        station.OnChargeInfoUpdated -= SetDataView;
        internet.OnNoInternetTimeOutEvent -= Close;
    }

    public void OnEvent(BtnType button)
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button == BtnType.Find ? ButtonId.Find : ButtonId.Close);
        if (button == BtnType.Find)
            FindCells().Forget(Runtime.Log);
        else
            Close();
    }

    private async Task FindCells()
    {
        // Without a reward nothing is highlighted, and the tablet stays open for another try.
        if (!await ads.WatchRewarded(AdPlacement.find_energy_cells, RewardedState.FindEnergyCells, Runtime.Scheduler))
            return;

        cells.ShowHighlightEnergyCells();
        WindowHandler.CloseWindow(Type);
    }

    private void SetDataView()
    {
        ConcreteView.SetViewTemperature(_randTemperature);
        ConcreteView.SetEnergyCells(station.CurrentChargeValue, station.MaxChargeValue);
        ConcreteView.SetDescriptions(_randTime);
        // The search is offered only while the station still lacks charge.
        ConcreteView.SetHintsActive(!station.IsStationChargeFilled);
    }
}
