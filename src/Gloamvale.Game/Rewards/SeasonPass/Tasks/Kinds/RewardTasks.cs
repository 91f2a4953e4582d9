/*
 * Tasks about purchases, the wheel, television, skin boxes, ads, starts of the game, player
 * statistics and daily bonuses. Most wait for an event and add one when it fits the config. Two
 * need no event: OpenGameTask counts by itself a frame after Initialize, and PvPTask compares a
 * number with the one kept in CustomData when it is started.
 */
using System.Globalization;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

/// <summary>The task's data names what was bought; for costumes its subdata names their tier.</summary>
public sealed class BuyItemsTask(EventAggregator events, SkinsController skins) : EventTask<IPurchaseEvent>(events), IPurchaseEvent
{
    public void OnEvent(ProductConcrete product)
    {
        var payout = Parse<PayoutId>(Config.data);
        // For costumes one skin of the wanted tier is enough, and the purchase counts once however
        // many it holds. Subdata that names no tier matches nothing. Other payouts must be in the
        // product, and data that names none never counts.
        var isRight = payout == PayoutId.Skin
            ? Enum.TryParse(Config.subdata, out SkinTier tier) && product.PayoutNames(payout).Any(skin => skins.GetSkin(skin)?.Tier == tier)
            : payout != PayoutId.None && product.HasPayout(payout);
        if (isRight)
            UpdateProgress();
    }
}

public sealed class SpinWheelOfFortuneTask(EventAggregator events) : EventTask<ISpinWheelOfFortuneEvent>(events), ISpinWheelOfFortuneEvent
{
    public void OnEvent() => UpdateProgress();
}

/// <summary>Counts the clip after which there is nothing more to be had on that day.</summary>
public sealed class VexelTvTask(VexelTvDataHolder television) : BaseTask
{
    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        television.VexelTvDataChanged += OnWatched;
    }

    public override void Dispose()
    {
        base.Dispose();
        television.VexelTvDataChanged -= OnWatched;
    }

    private void OnWatched()
    {
        // The event tells of each change to the data, so those before the day's limit is reached
        // are passed over.
        if (television.IsMaxAmountRewards)
            UpdateProgress();
    }
}

public sealed class OpenSkinBoxTask(SkinboxOpenController boxes) : BaseTask
{
    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        boxes.OnSkinboxOpened += OnOpened;
    }

    public override void Dispose()
    {
        base.Dispose();
        boxes.OnSkinboxOpened -= OnOpened;
    }

    private void OnOpened(Skin skin) => UpdateProgress();
}

public sealed class WatchAdsTask(IAdvertisementHandler ads) : BaseTask
{
    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        // Three kinds of ad lead to the same handler. The interstitial counts when it is closed,
        // the other two when their reward is received.
        ads.OnInterstitialClosed += OnWatched;
        ads.OnRewardedVideoRewardReceived += OnWatched;
        ads.OnRewardedInterstitialRewardReceived += OnWatched;
    }

    public override void Dispose()
    {
        base.Dispose();
        ads.OnInterstitialClosed -= OnWatched;
        ads.OnRewardedVideoRewardReceived -= OnWatched;
        ads.OnRewardedInterstitialRewardReceived -= OnWatched;
    }

    private void OnWatched() => UpdateProgress();
}

/// <summary>One start of the game counts once, whichever scene gives the task.</summary>
public sealed class OpenGameTask(VexelPassRun run, Scene scene) : BaseTask
{
    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        Count().Forget(scene.Runtime.Log);
    }

    private async Task Count()
    {
        // Waiting a frame lets Initialize return before any progress is reported.
        await scene.Runtime.Scheduler.NextFrame(Token);
        if (run.HasCountedStart)
            return;

        // The flag lives in the run and not in the task, so a later task finds it set and counts
        // nothing.
        run.HasCountedStart = true;
        UpdateProgress();
    }
}

/// <summary>Counts by how much one of the player's numbers has grown since it was last looked at.</summary>
public sealed class PvPTask(IPvPTaskStats? stats = null) : BaseTask
{
    public override void Start()
    {
        var stat = Parse<PvPTaskStat>(Config.data);
        if (stats is null || stat == PvPTaskStat.None)
            return;

        var now = stats.Get(stat);
        // A missing or unreadable number is unknown, and so is one above the present value, as
        // after the statistic was reset.
        var isKnown = int.TryParse(TaskData.CustomData, CultureInfo.InvariantCulture, out var before) && before <= now;
        // From 10 to 13 adds 3 and stores 13. A saved 20 with 5 now adds 0 and stores 5 as the new
        // start. An unchanged number needs no update.
        if (!isKnown || now > before)
            UpdateProgress(isKnown ? now - before : 0, now.ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>The task's data is the day, from 1.</summary>
public sealed class ReceiveDailyBonusRewardTask(EventAggregator events, IDailyBonus? dailyBonus = null)
    : EventTask<IClaimedDailyReward>(events), IClaimedDailyReward
{
    public void OnEvent()
    {
        // The claims are asked for from 0. For day 3, index 2 must be claimed and index 3 not yet,
        // so that a claim of a later day doesn't count.
        if (dailyBonus is not null && int.TryParse(Config.data, CultureInfo.InvariantCulture, out var day)
            && dailyBonus.IsClaimed(day - 1) && !dailyBonus.IsClaimed(day))
            UpdateProgress();
    }
}
