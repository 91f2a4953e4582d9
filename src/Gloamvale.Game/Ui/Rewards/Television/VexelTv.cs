/*
 * Runs the television window: Open starts the music, the listening and a clock that ticks once a
 * second, and OnClose undoes the first two. A press of Watch waits for the handler to play a clip
 * and pay, repaints the ladder, lets the set cough up the reward and opens the reward panel, which
 * is handed OnTaken. The count of watched clips lives in the ladder; this class only remembers
 * which count it painted last. Token stands for this window, and scene.Token for the scene that
 * outlasts it.
 */
using System.Globalization;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Rewards.Panels;

namespace Gloamvale.Game.Ui.Rewards.Television;

/// <summary>Shows today's ladder of clips. What a clip pays is the handler's business, also when this window is gone by then.</summary>
public sealed class VexelTv(
    VexelTvView view, IWindowHandler windows, VexelTvDataHolder ladder,
    VexelTvHandler television, StoreSpriteHolder sprites, TimeHelper time,
    UiCoinsUpdater coins, IAudioSystem audio, AnalyticProvider analytics, InternetCheckerController internet,
    NoInternetDisablerFactory disablers, Scene scene)
    : Controller<VexelTvView>(view, windows), VexelTvView.IBtnClick
{
    private const string Theme = "event:/MainMenu/VexelTV/VexelTVTheme";
    private const string MenuTheme = "event:/Themes/MainMenu/MenuTheme";

    private NoInternetDisablerUI? _watchBlocker;
    private int _shownRungs;

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        audio.PlayMusic(Theme);
        internet.OnNoInternetTimeOutEvent += Close;
        _watchBlocker =
            disablers.Create(ConcreteView.WatchRoot, ConcreteView.Watch, scale: 1.5f, manageButtonState: false, customDisableColor: true);
        ConcreteView.Purse.Count();
        ShowProgress();
        // KeepTime runs up to its first delay at once, so the times are filled in before Open
        // returns.
        KeepTime(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        internet.OnNoInternetTimeOutEvent -= Close;
        _watchBlocker?.Dispose();
        audio.PlayMusic(MenuTheme);
    }

    public void OnEvent(VexelTvView.BtnType button)
    {
        if (button == VexelTvView.BtnType.Watch)
            Watch(Token).Forget(Runtime.Log);
        else
            Close();
    }

    /// <summary>
    /// The painted count is stored in passing, for KeepTime to compare with.
    /// </summary>
    private void ShowProgress() => ConcreteView.ShowProgress(ladder.Items, _shownRungs = ladder.AmountWatchedVideos, ladder.Trap);

    /// <summary>At midnight the ladder begins anew.</summary>
    private async Task KeepTime(CancellationToken token)
    {
        // The loop has no exit of its own and relies on the delay to break out through the token.
        while (true)
        {
            // Catches a count that changed without a clip from this window: after a reset it goes
            // from 6 to 0, say, and the guide is repainted.
            if (_shownRungs != ladder.AmountWatchedVideos)
                ShowProgress();
            ShowTimes();
            await Runtime.Scheduler.Delay(1, TimeKind.Unscaled, token);
        }
    }

    private async Task Watch(CancellationToken token)
    {
        // Read before the clip, as the count may move on while it plays. With 2 watched, this
        // reports 3.
        var number = (ladder.AmountWatchedVideos + 1).ToString(CultureInfo.InvariantCulture);
        analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Tap, [number]);
        // Null means that nothing was paid. Only the scene is checked here, since a reward is
        // still to be shown when just the window has closed.
        if (await television.Watch() is not { } paid || scene.Token.IsCancellationRequested)
            return;

        var sprite = await ChannelCard.PictureOf(paid, sprites);
        if (!token.IsCancellationRequested)
        {
            ShowProgress();
            ShowTimes();
            audio.PlaySound("event:/MainMenu/VexelTV/Peep");
            // Awaited, so that the panel doesn't cover the flight of the gift.
            await ConcreteView.Television.CoughUp(sprite);
        }

        // After the last clip, the box that it paid opens by itself once this window is closed.
        if (token.IsCancellationRequested && ladder.IsMaxAmountRewards)
            return;

        WindowHandler.OpenWindow(WindowType.RewardPanel, new RewardPanelOpenData(sprite, paid.count, OnTaken, ChannelCard.ItemOf(paid)));
    }

    /// <summary>
    /// At 21:30 this leaves 02:30:00.
    /// </summary>
    private void ShowTimes() => ConcreteView.ShowTimes(ladder.TimeToEnable, TimeSpan.FromDays(1) - time.NowDateTime.TimeOfDay);

    /// <summary>
    /// Apples fly to the purse. The last clip has paid a costume box, which opens as soon as the window is out of its way.
    /// </summary>
    private void OnTaken()
    {
        if (ladder.IsMaxAmountRewards)
            WindowHandler.CloseWindow(Type);
        else
            ConcreteView.Purse.FlyIn(coins, ConcreteView.Transform);
    }
}
