using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using static Gloamvale.Game.Ui.Rewards.DailyBonus.BaseDailyRewardItemView;

namespace Gloamvale.Game.Ui.Rewards.DailyBonus;

public interface IDailyItemClick : IEvent<IDailyItemClick>;

public interface ICloseButtonClick : IEvent<ICloseButtonClick>;

/// <summary>
/// The front of the neighbour's house: a shutter for each day of the week, with that day's gift behind it. Today's can be flung open.
/// </summary>
public sealed class DailyBonusPopupController(
    DailyBonusPopupView view, IWindowHandler windows, DailyBonusProvider dailyBonus, StoreSpriteHolder sprites, SkinsController skins,
    AddedEffectManager effects, UiCoinsUpdater coins, ViewPool pool, IAudioSystem audio, AnalyticProvider analytics,
    EventAggregator events, IConfigHolder configs)
    : Controller<DailyBonusPopupView>(view, windows), IDailyItemClick, ICloseButtonClick, IAvailableDailyReward, IResetDailyBonus
{
    private const int DaysInWeek = 7;
    private const float PauseBetweenEffects = 0.5f;

    private int _firstDay;
    private bool _isCostumeOut;

    public override void Open(object? openData)
    {
        events.Subscribe<IAvailableDailyReward>(this);
        events.Subscribe<IResetDailyBonus>(this);
        ConcreteView.Purse.Count();
        _isCostumeOut = false;
        ShowWeek();
        ConcreteView.ComeIn();
        CountDown(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        events.UnSubscribe<IAvailableDailyReward>(this);
        events.UnSubscribe<IResetDailyBonus>(this);
        audio.PlaySound("event:/DailyBonus/DailyBonusClose");
        analytics.GetEvent<ICloseWindowDesignAe>().Publish(Type);
    }

    void IEvent<IDailyItemClick>.OnEvent()
    {
        if (!dailyBonus.TryClaimReward())
        {
            Runtime.Log.Error("Something went wrong!");
            return;
        }

        var day = dailyBonus.GetEarnedRewardsAmount() - 1;
        UpdateStates(opened: day);
        audio.PlaySound(dailyBonus.GetDayConfig(day).customTakeSoundClip is [_, ..] own ? own : "event:/DailyBonus/DailyBonusClaim");
        ConcreteView.Purse.FlyIn(coins, ConcreteView.Transform, ViewOf(day).Button.ScreenRect.Center);
        ShowAddedEffect(day, Token).Forget(Runtime.Log);
    }

    void IEvent<ICloseButtonClick>.OnEvent() => Close();

    void IEvent<IAvailableDailyReward>.OnEvent() => ShowWeek();

    void IEvent<IResetDailyBonus>.OnEvent() => ShowWeek();

    private BaseDailyRewardItemView ViewOf(int day) => ConcreteView.Days[day % DaysInWeek];

    private void ShowWeek()
    {
        var earned = dailyBonus.GetEarnedRewardsAmount();
        var today = dailyBonus.IsAvailableNextReward ? earned : Math.Max(0, earned - 1);
        _firstDay = today / DaysInWeek * DaysInWeek;
        UpdateStates();
        NameGifts(_firstDay, Token).Forget(Runtime.Log);
    }

    /// <param name="opened">The day that the player has just opened.</param>
    private void UpdateStates(int? opened = null)
    {
        var (earned, isAvailable) = (dailyBonus.GetEarnedRewardsAmount(), dailyBonus.IsAvailableNextReward);
        for (var day = _firstDay; day < _firstDay + DaysInWeek; day++)
        {
            var state = day < earned ? ViewState.Claimed : day == earned && isAvailable ? ViewState.Active : ViewState.Locked;
            ViewOf(day).SetState(state, isNow: day == opened);
        }

        ConcreteView.ShowProgress(earned, dailyBonus.GetAllDays(), DaysInWeek);
        ShowCostume(_firstDay + DaysInWeek - 1, earned, isAvailable);
    }

    /// <summary>A costume's wearer stands in the door from the day on which it can be had.</summary>
    private void ShowCostume(int day, int earned, bool isAvailable)
    {
        var isOut = day < earned || (day == earned && isAvailable);
        if (isOut && !_isCostumeOut)
            BringOutCostume(day, Token).Forget(Runtime.Log);
        else if (!isOut)
            ConcreteView.Door.HideSkin();
        _isCostumeOut = isOut;
    }

    private async Task NameGifts(int firstDay, CancellationToken token)
    {
        for (var day = firstDay; day < firstDay + DaysInWeek; day++)
        {
            var (view, gift) = (ViewOf(day), dailyBonus.GetPayouts(day));
            view.Header.Text = $"{Runtime.Texts.Get("POP_UP_DAILY_BONUS")}{day % DaysInWeek + 1}";
            view.Gift.Term = gift.Select(payout => payout.NameTerm(configs.ItemsConfig)).FirstOrDefault(name => name is not null);
            view.Shown = gift.Length > 0;
            for (var i = 0; i < MostPayouts; i++)
            {
                var sprite = i < gift.Length ? await sprites.GetSprite(gift[i]) : null;

                // Midnight may have turned the page meanwhile.
                if (token.IsCancellationRequested || firstDay != _firstDay)
                    return;

                view.SetGift(i, i < gift.Length ? gift[i] : null, sprite);
            }
        }
    }

    private async Task CountDown(CancellationToken token)
    {
        while (true)
        {
            ConcreteView.ShowWait(dailyBonus.SecondsToNextDay);
            await Runtime.Scheduler.Delay(1, TimeKind.Unscaled, token);
        }
    }

    private async Task ShowAddedEffect(int day, CancellationToken token)
    {
        foreach (var payout in dailyBonus.GetPayouts(day).Where(payout => payout.id != PayoutId.Skin))
        {
            if (await sprites.GetSprite(payout) is { } sprite)
                await effects.ShowEffect(payout.count, sprite, ViewOf(day).Button);
            await Runtime.Scheduler.Delay(PauseBetweenEffects, TimeKind.Unscaled, token);
        }
    }

    private async Task BringOutCostume(int day, CancellationToken token)
    {
        if (dailyBonus.GetPayouts(day).FirstOrDefault(payout => payout.id == PayoutId.Skin) is not { name: { } name }
            || skins.GetSkin(name) is not { } skin)
            return;

        var preview = await pool.PopPreview(SkinStage.GiftPlace(0), ConcreteView.Door.Stage, token);
        await preview.CreateSkin(skin);
        token.ThrowIfCancellationRequested();
        preview.PlayAnim(Const.SkinCatalogAnimationIdle);
        ConcreteView.Door.StepOut();
    }
}
