/*
 * Runs the wheel window: it turns clicks from the view into calls on the model, and the model's
 * events into what the view shows. A spin is first saved by the model, then SpinAll plays it
 * sector by sector and has WheelPrizes pay each win. _isRunning keeps Back and the model's events
 * from disturbing that sequence, while _isCovered, set by Block and Unblock, makes it wait for the
 * windows above. Open subscribes and OnClose unsubscribes, so a new handler needs a line in both.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Payouts;

namespace Gloamvale.Game.Ui.Rewards.Wheel;

/// <summary>Shows what the model has decided. With the open data <c>true</c> it spins at once.</summary>
public sealed class WheelOfFortune(
    WheelOfFortuneView view, IWindowHandler windows, WheelOfFortuneModel model, WheelPrizes prizes, StoreSpriteHolder sprites,
    IApplesHolder apples, UiCoinsUpdater coins, IAudioSystem audio, AnalyticProvider analytics, InternetCheckerController internet,
    NoInternetDisablerFactory disablers) : Controller<WheelOfFortuneView>(view, windows), IWheelOfFortuneBtnClick
{
    private const string Theme = "event:/MainMenu/VexelTV/VexelTVTheme";
    private const string MenuTheme = "event:/Themes/MainMenu/MenuTheme";
    private const float PauseForWindows = 0.5f;
    private const float PauseBetweenRedraws = 1;

    private NoInternetDisablerUI? _speedUpBlocker;
    private IClipHolder? _rattle;
    private bool _isCovered;
    private bool _isRunning;
    /// <summary>
    /// Minus infinity makes the time since the last redraw infinite, so the first click always
    /// counts.
    /// </summary>
    private double _redrawnAt = double.NegativeInfinity;

    private FortuneWheel Wheel => ConcreteView.Wheel;

    public override void Open(object? openData)
    {
        (_isCovered, _isRunning) = (false, false);
        ShowSectors();
        ConcreteView.Purse.Count();
        ShowState();
        audio.PlayMusic(Theme);

        apples.OnApplesChange += OnApplesChange;
        model.OnTimerValueChanged += OnTimerValueChanged;
        model.OnTimerStopped += OnTimerStopped;
        model.OnRewardInitialized += OnRewardInitialized;
        model.OnSpeedUpRewardEnd += OnSpeedUpRewardEnd;
        internet.OnNoInternetTimeOutEvent += Close;
        Wheel.Passed += OnPassed;
        // The button's own state is left alone here, because SetTimerVisual already sets it from
        // the waiting time.
        _speedUpBlocker = disablers.Create(ConcreteView.SpeedUpRoot, ConcreteView.SpeedUp,
            scale: 1.5f, manageButtonState: false, customDisableColor: true);
        // Comes last, so that the handlers are in place before the wheel turns.
        if (openData is true)
            Spin();
    }

    public override void OnClose()
    {
        apples.OnApplesChange -= OnApplesChange;
        model.OnTimerValueChanged -= OnTimerValueChanged;
        model.OnTimerStopped -= OnTimerStopped;
        model.OnRewardInitialized -= OnRewardInitialized;
        model.OnSpeedUpRewardEnd -= OnSpeedUpRewardEnd;
        internet.OnNoInternetTimeOutEvent -= Close;
        // Taken off before Skip, so that a wheel brought to its end by force can't click its way
        // there.
        Wheel.Passed -= OnPassed;
        _speedUpBlocker?.Dispose();
        _rattle?.Stop();
        Wheel.Skip();

        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Back);
        audio.PlayMusic(MenuTheme);
        // Pays what SpinAll didn't get to. The apples handler is gone by now, so a late payment
        // doesn't start a flight in a closing window.
        prizes.PayPending();
    }

    public override void Block() => _isCovered = true;

    public override void Unblock() => _isCovered = false;

    /// <summary>
    /// Only the player is held back during a spin. The internet timeout calls Close directly and
    /// gets through.
    /// </summary>
    public override void Back()
    {
        if (!_isRunning)
            Close();
    }

    public void OnEvent(WheelOfFortuneBtn button)
    {
        switch (button)
        {
            case WheelOfFortuneBtn.Refresh:
                Redraw();
                break;
            case WheelOfFortuneBtn.Spin:
                Spin();
                break;
            case WheelOfFortuneBtn.SpeedUp:
                analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.AdsSpeedUp);
                model.RequestSpeedUp().Forget(Runtime.Log);
                break;
            case WheelOfFortuneBtn.Apple:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            // Close lands here, and so obeys the same rule as the back key.
            default:
                Back();
                break;
        }
    }

    /// <summary>The second half of a double click costs nothing.</summary>
    private void Redraw()
    {
        // A click at 10.0 counts, one at 10.4 is dropped, one at 11.0 counts again. The time is
        // noted before the model answers, so a refused redraw starts the pause too.
        if (Runtime.Clock.RealTime - _redrawnAt < PauseBetweenRedraws)
            return;

        _redrawnAt = Runtime.Clock.RealTime;
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Refresh);
        if (!model.RefreshBundles())
            WindowHandler.OpenWindow(WindowType.PopupNotEnoughApples);
    }

    private void Spin()
    {
        // The model saves the result before anything moves, and false means that there is no spin
        // to show. Neither the event nor the animation follows then.
        if (!model.SaveSpinData())
            return;

        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Spin);
        SpinAll(Token).Forget(Runtime.Log);
    }

    /// <summary>Whatever ends it early, closing pays the rest.</summary>
    private async Task SpinAll(CancellationToken token)
    {
        _isRunning = true;
        ConcreteView.SetRunningState();
        try
        {
            // The list is read afresh on each round. Nothing here takes a sector off it: the loop
            // relies on PayNext, through the model's GiveReward, to move on to the next win.
            while (model.WinSectors is [var sector, ..])
            {
                _rattle = audio.PlaySound("event:/MainMenu/Spin/SpinButton");
                Wheel.SpinWheel(sector);
                await Runtime.Scheduler.While(() => Wheel.IsSpinning, token);

                _rattle?.Stop();
                audio.PlaySound("event:/MainMenu/Spin/Quack");
                Wheel.Celebrate(sector);
                await prizes.PayNext();

                // The prize is shown above the wheel, and a costume box opens there when that window has closed.
                await UntilUncovered(token);
                ShowSectors();
                // OnApplesChange stays silent during a spin, so apples won by this turn fly only
                // now, when the prize window has gone.
                ShowApples();
                await UntilUncovered(token);
            }
        }
        finally
        {
            // Also reached when a step throws: the window must become usable again, or Back would
            // stay locked. After a cancel the view is left alone.
            if (!token.IsCancellationRequested)
            {
                _isRunning = false;
                ShowState();
            }
        }
    }

    /// <summary>What covers the wheel next may take a moment to come.</summary>
    private async Task UntilUncovered(CancellationToken token)
    {
        // Without this pause the check could run before the next window has called Block, and the
        // wheel would turn beneath it.
        await Runtime.Scheduler.Delay(PauseForWindows, TimeKind.Unscaled, token);
        await Runtime.Scheduler.While(() => _isCovered, token);
    }

    private void ShowState()
    {
        if (model.IsReadyToSpin)
        {
            ConcreteView.SetSpinState();
            return;
        }

        ConcreteView.SetTimerState();
        // Fills in the labels at once instead of leaving old text until the next tick.
        OnTimerValueChanged(model.SecondsLeft);
    }

    private void ShowSectors() => Wheel.ShowSectors(model.FortuneSectors, sprites, Token);

    private void OnPassed() => audio.PlaySound("event:/MainMenu/Spin/Plate");

    /// <summary>What a spin has won flies to the purse when the player has taken it.</summary>
    private void OnApplesChange()
    {
        if (_isRunning)
            return;

        // If a window covers the wheel, the apples have flown there already.
        if (_isCovered)
            ConcreteView.Purse.Count();
        else
            ShowApples();
    }

    private void ShowApples() => ConcreteView.Purse.FlyIn(coins, ConcreteView.Transform);

    private void OnTimerValueChanged(int secondsLeft) => ConcreteView.SetTimerVisual(secondsLeft, model.TimeToSpeedUpEnable);

    private void OnTimerStopped()
    {
        audio.PlaySound("event:/MainMenu/Spin/Steam");
        // During a spin the sign stays as it is. ShowState asks the model again at the end and
        // finds the wheel ready.
        if (!_isRunning)
            ConcreteView.SetSpinState();
    }

    private void OnRewardInitialized()
    {
        ShowSectors();
        // The upper bound is exclusive, so the position runs from 0 to the count less one.
        Wheel.SetWheelPos(Runtime.Random.Next(WheelOfFortuneModel.CountFortuneSector));
        Wheel.Rattle();
    }

    private void OnSpeedUpRewardEnd() => audio.PlaySound("event:/MainMenu/Spin/Grease");
}
