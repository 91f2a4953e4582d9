/*
 * Runs the offer to a caught player from opening to its single outcome. Open stores the opener's
 * data, starts the countdown and listens for the source of the catch becoming unavailable.
 * Buttons, the end of the countdown, a finished ad and that source then compete, and all of them
 * go through Decide, which lets only the first one through and closes the window with its outcome.
 * Subclasses supply ShowAds and may replace OnTimeOut.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Reborn;

public enum BtnType
{
    Apples,
    ForAds,
    Close,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

/// <summary>A caught player's second chance, for apples or an ad. It ends once: reborn, given up, or withdrawn.</summary>
public abstract class RebornOffer<TView>(TView view, IWindowHandler windows) : Controller<TView>(view, windows), IBtnClick
    where TView : ScenarioView, IWindowView, IRebornView
{
    [Inject] private readonly RebornHandler _handler = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IApplesHolder _apples = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    private RebornConfig _settings;
    private RebornOpenData _data;
    private Routine? _countdown;
    /// <summary>
    /// True from Open until the first Decide or OnClose. While it is false, Decide drops whatever
    /// arrives late, such as a reward after the time has run out.
    /// </summary>
    private bool _isUndecided;

    [Inject]
    protected IAdvertisementHandler Ads { get; set; } = null!;

    [Inject]
    protected IInternetStatus Internet { get; set; } = null!;

    public override void Open(object? openData)
    {
        _analytics.GetEvent<IOpenWindowDesignAe>().Publish(WindowType.PopupReborn);
        (_data, _isUndecided) = (openData as RebornOpenData? ?? default, true);
        _settings = _difficulty.GetCurrentDifficultySettings.rebornSettings;
        _data.OnOpenAdditional?.Invoke();
        _handler.RebornStart();
        ConcreteView.Card.ShowPrice(_settings.rebornPrice);
        _countdown = ConcreteView.Routines.Start(CountDown());
        _data.Source?.OnRebornAvailabilityChange += WithdrawIfNeedless;
        // The event reports only later changes, so a source that is already unavailable at opening
        // has to be checked here. It comes last because it may close the offer at once, and
        // OnClose must then find the countdown and the subscription to undo them.
        WithdrawIfNeedless();
    }

    public override void OnClose()
    {
        _isUndecided = false;
        _countdown?.Stop();
        _data.Source?.OnRebornAvailabilityChange -= WithdrawIfNeedless;
    }

    /// <summary>
    /// Going back does nothing here, so the player has to choose, or the offer has to end by
    /// itself.
    /// </summary>
    public override void Back()
    {
    }

    public void OnEvent(BtnType button)
    {
        var id = button switch
        {
            BtnType.Apples => ButtonId.Apples,
            BtnType.ForAds => ButtonId.ADS,
            _ => ButtonId.Close,
        };
        _analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.PopupReborn, id);
        if (button == BtnType.Apples)
            TakeApples();
        else if (button == BtnType.ForAds)
            ShowAds();
        else
            Reload();
    }

    protected abstract void ShowAds();

    protected virtual void OnTimeOut() => Reload();

    /// <summary>
    /// A rewarded video may have been watched for something else, so only the state Reborn counts.
    /// </summary>
    protected void RewardedFinished()
    {
        if (Ads.RewardedState == RewardedState.Reborn)
            Decide(Reborn);
    }

    protected void Reload() => Decide(_data.OnTimeOutReplaceBase ?? _handler.Reload);

    private void TakeApples()
    {
        if (_apples.GetGoldenApplesCount() < _settings.rebornPrice)
        {
            // The offer stays undecided, and CountDown stands still while this popup is open, so
            // the player can come back and pay.
            WindowHandler.OpenWindow(WindowType.PopupNotEnoughApples);
            return;
        }

        // Payment is part of the outcome, so apples are taken only if this choice is the one that
        // Decide accepts.
        Decide(() =>
        {
            Reborn();
            _apples.ReduceGoldenApples(_settings.rebornPrice, ResourceItemType.Play, ItemId.StopNeighbour);
        });
    }

    private void Reborn()
    {
        _data.OnTimeOutCanceledAdditional?.Invoke();
        _handler.Reborn();
    }

    private void WithdrawIfNeedless()
    {
        // The pattern doesn't match a null source, so an offer without one is never withdrawn. A
        // withdrawal frees the player through UnCatch, with neither a payment nor a reload.
        if (_data.Source is { IsRebornAvailable: false })
            Decide(_player.UnCatch);
    }

    private void Decide(Action outcome)
    {
        if (!_isUndecided)
            return;

        _isUndecided = false;
        CloseAfter(outcome);
    }

    private IEnumerator<Wait> CountDown()
    {
        // The step is at the end of the body, not in the loop's head, because it is conditional. A
        // configured time of zero skips the loop and times out at once.
        for (float left = _settings.rebornTime; left > 0;)
        {
            ConcreteView.Card.ShowTime(left, _settings.rebornTime);
            yield return Wait.NextFrame;

            // The time stands still during an ad, and while the player gets the apples that he lacks.
            if (!Ads.IsShowRewarded && !WindowHandler.IsOpen(WindowType.PopupNotEnoughApples))
                left -= Runtime.Clock.Delta;
        }

        ConcreteView.Card.ShowTime(0, _settings.rebornTime);
        OnTimeOut();
    }
}
