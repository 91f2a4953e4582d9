using Gloamvale.Game.Ads;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>
/// The running season: its steps, the points and the prizes. Every scene that has the season pass makes its own over the one saved record.
/// Its time is the computer's, in UTC.
/// </summary>
public sealed class VexelPassManager(
    IConfigHolder records, IStoreProvider store, TimeHelper time,
    VexelPassSavesHolder saves, IPayoutProvider payouts, Settlement settlement,
    IAdvertisementHandler ads, NoAdsProvider noAds, IVexelPassFlow flow, VexelPassRun run, Scene scene)
    : IInitializable, ITickable, IPurchaseEvent
{
    public const int DailyGoldenAppleBonus = 50;

    internal const int ClaimsPerInterstitial = 3;

    private const string FreePassRewardPayoutSource = "ClaimFreeVexelPassReward";
    private const int SecondsOfDay = 86_400;

    /// <summary>A season and its days begin so many seconds late, when every clock agrees that they have begun.</summary>
    private const int Lateness = 5;

    private readonly List<AnchorData> _anchors = [];
    private long _start;
    private long _end;
    private int _day;
    private bool _isStoreKnown;

    public event Action? Started;

    /// <summary>With the step's index, and whether it was the golden prize.</summary>
    public event Action<int, bool>? RewardClaimed;

    public event Action<int>? AnchorReached;

    /// <summary>With the points, and the most there are.</summary>
    public event Action<int, int>? EarnedPointsChanged;

    public event Action<bool>? GoldenPassStatusChanged;
    public event Action? AnchorsStatusChanged;
    public event Action? DayChanged;

    public bool IsInitizlized { get; private set; }

    /// <summary>A season is running or to come.</summary>
    public bool HasPass { get; private set; }

    public bool IsStarted { get; private set; }

    public VexelPassConfig PassConfig { get; private set; }

    public string PassId => HasPass ? PassConfig.startDate! : "";

    public string GoldenPassProductId => PassConfig.goldenPassProductId ?? "";

    public IReadOnlyList<AnchorData> AnchorsData => _anchors;

    public int AnchorsCount => _anchors.Count;

    public int MaxPoints => _anchors is [.., var last] ? last.PassPoints : 0;

    public int EarnedPoints { get; private set; }

    public bool IsGoldenPassActive
    {
        get;
        set
        {
            if (value == field)
                return;

            field = value;
            Log.Raise(GoldenPassStatusChanged, value);
            UpdateNoAds();
            UpdateAnchorsStatus(notify: true);
        }
    }

    /// <summary>In seconds.</summary>
    public long TimeLeft => Math.Max(0, _end - NowSeconds);

    public bool IsExpired => TimeLeft < 1;

    public bool IsCompleted => saves.Data.completed;

    /// <summary>The first whose free prize waits, else the last that was reached.</summary>
    public int FirstUnlockedAnchorIndex =>
        _anchors.FindIndex(static anchor => anchor.FreePassRewardsStatus == VexelPassRewardStatus.Unlocked) is >= 0 and var index
            ? index : LastUnlockedAnchorIndex;

    /// <summary>The last that was reached, or -1.</summary>
    public int LastUnlockedAnchorIndex =>
        _anchors.FindLastIndex(static anchor => anchor.FreePassRewardsStatus != VexelPassRewardStatus.Locked);

    private long NowSeconds => time.NowMillisecondsUTC / 1000;

    private Log Log => scene.Runtime.Log;

    public void Initialize() => Prepare().Forget(Log);

    /// <summary>Follows the clock on the wall, since a game in the background has no time of its own.</summary>
    public void Tick()
    {
        if (!IsInitizlized || !HasPass)
            return;

        if (!_isStoreKnown && store.IsInit)
            AskForGoldenPass();
        if (!IsStarted)
        {
            if (NowSeconds >= _start + Lateness && flow.CanStart)
                Start();
        }
        else if (TimeLeft > 0 && (NowSeconds >= _start + (long)_day * SecondsOfDay + Lateness || CalculateCurrentDay() < _day))
        {
            _day = CalculateCurrentDay();
            Log.Raise(DayChanged);
        }
    }

    /// <summary>The season starts in the frame after it is known.</summary>
    public async Task UntilKnown(CancellationToken token)
    {
        await scene.Runtime.Scheduler.Until(() => IsInitizlized, token);
        await scene.Runtime.Scheduler.NextFrame(token);
    }

    public AnchorData GetAnchorData(int index) => _anchors[index];

    public AnchorData GetNextAnchorData() => _anchors[Math.Min(LastUnlockedAnchorIndex + 1, AnchorsCount - 1)];

    /// <summary>The season's day, from 1.</summary>
    public int CalculateCurrentDay() => (int)(Math.Max(0, NowSeconds - _start) / SecondsOfDay) + 1;

    public int SecondsToNextDay() => (int)(_start + ((long)CalculateCurrentDay() * SecondsOfDay) - NowSeconds);

    public void AddPoints(int points)
    {
        var before = LastUnlockedAnchorIndex;
        SetPoints(EarnedPoints + points);
        if (!UpdateAnchorsStatus(notify: true))
            return;

        for (var index = before + 1; index <= LastUnlockedAnchorIndex; index++)
            Log.Raise(AnchorReached, index);
    }

    /// <summary>Does nothing for a prize that isn't there to be taken.</summary>
    public async Task ClaimReward(int anchorIndex, bool golden)
    {
        var anchor = GetAnchorData(anchorIndex);
        if ((golden ? anchor.GoldenPassRewardsStatus : anchor.FreePassRewardsStatus) != VexelPassRewardStatus.Unlocked)
            return;

        // Before the ad, during which the player may press again.
        if (golden)
            anchor.GoldenPassRewardsStatus = VexelPassRewardStatus.Claimed;
        else
            anchor.FreePassRewardsStatus = VexelPassRewardStatus.Claimed;
        if (++run.RewardClaims % ClaimsPerInterstitial == 0 && !IsGoldenPassActive)
            await Log.GuardAsync(() => ads.ShowInterstitialAsync(AdPlacement.claim_vexel_pass));

        // The next scene has a manager of its own, which offers the prize again.
        if (scene.Token.IsCancellationRequested)
            return;

        Pay(anchor, golden);
        Log.Raise(() => RewardClaimed?.Invoke(anchorIndex, golden));
        if (anchorIndex == AnchorsCount - 1)
            RepeatWhenTaken(anchor);
        Log.Raise(AnchorsStatusChanged);
    }

    public bool CanGiveDailyGoldenAppleBonus() =>
        IsGoldenPassActive && IsStarted && TimeLeft > 0 && !IsCompleted && IsUnpaid(CalculateCurrentDay());

    /// <summary>Does nothing when today's has been given.</summary>
    public void GiveDailyGoldenAppleBonus()
    {
        if (!CanGiveDailyGoldenAppleBonus())
            return;

        settlement.Settle(
            () => saves.Data.lastDailyBonusDay = CalculateCurrentDay(),
            () => payouts.GivePayout(null, [new() { id = PayoutId.GoldenApple, count = DailyGoldenAppleBonus }]));
    }

    /// <summary>The oldest season that is over and hasn't been paid out.</summary>
    public bool TryGetEndedPass(out VexelPassEndedData ended)
    {
        ended = saves.Data.endedPasses is [var oldest, ..] ? oldest : default;
        return saves.Data.endedPasses is [_, ..];
    }

    public void GiveEndedPassRewards()
    {
        if (!TryGetEndedPass(out var ended))
            return;

        settlement.Settle(() => VexelPassSeasons.NotePaid(ref saves.Data), () =>
        {
            payouts.GivePayout(FreePassRewardPayoutSource, ended.freeRewards ?? []);
            payouts.GivePayout(ended.goldenPassProductId, ended.goldenRewards ?? []);
        });
    }

    public Task ShowPassOverInterstitial() => ads.ShowInterstitialAsync(AdPlacement.claim_completed_vexel_pass_rewards);

    void Core.Events.IEvent<IPurchaseEvent, ProductConcrete>.OnEvent(ProductConcrete product)
    {
        if (HasPass && product.id == GoldenPassProductId)
            IsGoldenPassActive = product.IsBought;
    }

    private async Task Prepare()
    {
        await scene.Runtime.Scheduler.Until(() => records.IsInit && !store.IsInitializing, scene.Token);

        ChooseSeason();
        var points = 0;
        foreach (var (index, anchor) in (PassConfig.anchors ?? []).Index())
            _anchors.Add(new AnchorData(index, anchor, points += anchor.points));

        if (HasPass)
        {
            // Steps may have been added since, and those before them stay taken.
            var flags = saves.Data.anchors ??= [];
            while (flags.Count < AnchorsCount)
                flags.Add(default);

            _day = CalculateCurrentDay();
            EarnedPoints = saves.Data.points;
            AskForGoldenPass();
            UpdateAnchorsStatus(notify: false);
        }

        UpdateNoAds();
        flow.Initialize(this);
        IsInitizlized = true;
    }

    private void ChooseSeason()
    {
        // What can't be read says nothing of the player's season, which therefore stays as it is.
        if (!records.Get(out VexelPassConfig all) || VexelPassSeasons.All(all).Count == 0)
        {
            Log.Warning("No season of the season pass could be read.");
            return;
        }

        var now = DateTimeOffset.FromUnixTimeSeconds(NowSeconds).UtcDateTime;
        ref var save = ref saves.Data;
        HasPass = VexelPassSeasons.TryResolve(all, save.startDate, now, out var pass);

        // Only the store knows who owns the golden pass, so a season that is over waits for it.
        if (!store.IsInit && !string.IsNullOrEmpty(save.startDate) && save.startDate != pass.startDate)
        {
            HasPass = false;
            return;
        }

        if (VexelPassSeasons.SwitchSave(ref save, all, HasPass, pass, IsBought))
            saves.Save();
        if (!HasPass)
            return;

        PassConfig = pass;
        TimeHelper.TryParseUTC(pass.startDate, out var start);
        TimeHelper.TryParseUTC(pass.endDate, out var end);
        (_start, _end) = (new DateTimeOffset(start).ToUnixTimeSeconds(), new DateTimeOffset(end).ToUnixTimeSeconds());
    }

    private void Start()
    {
        IsStarted = true;
        _day = CalculateCurrentDay();
        Log.Raise(Started);
        UpdateNoAds();
    }

    /// <summary>A day that comes again because the clock was put back is paid. A clock that had stood far ahead shuts nobody out.</summary>
    private bool IsUnpaid(int day) => day > saves.Data.lastDailyBonusDay || day < saves.Data.lastDailyBonusDay - 1;

    private void AskForGoldenPass() => (_isStoreKnown, IsGoldenPassActive) = (store.IsInit, IsBought(GoldenPassProductId));

    private bool IsBought(string? productId) =>
        !string.IsNullOrEmpty(productId) && store.HasProduct(productId) && store.GetProduct(productId).IsBought;

    private void SetPoints(int points)
    {
        points = Math.Min(points, MaxPoints);
        if (points == EarnedPoints)
            return;

        saves.Data.points = EarnedPoints = points;
        Log.Raise(() => EarnedPointsChanged?.Invoke(EarnedPoints, MaxPoints));
    }

    /// <summary>The run holds the lock, also in scenes without a season. Until this one has begun, what the last scene said stands.</summary>
    private void UpdateNoAds()
    {
        if (!IsGoldenPassActive || IsCompleted)
            noAds.Disable(run);
        else if (IsStarted)
            noAds.Enable(run);
    }

    private bool UpdateAnchorsStatus(bool notify)
    {
        var isChanged = false;
        foreach (var anchor in _anchors)
        {
            if (anchor.PassPoints > EarnedPoints)
                break;

            var taken = saves.Data.anchors![anchor.Index];
            if (anchor.FreePassRewardsStatus == VexelPassRewardStatus.Locked)
                (anchor.FreePassRewardsStatus, isChanged) = (Reached(anchor.FreePassRewards, taken.freeClaimed), true);
            if (IsGoldenPassActive && anchor.GoldenPassRewardsStatus == VexelPassRewardStatus.Locked)
                (anchor.GoldenPassRewardsStatus, isChanged) = (Reached(anchor.GoldenPassRewards, taken.goldenClaimed), true);
        }

        if (isChanged && notify)
            Log.Raise(AnchorsStatusChanged);
        return isChanged;

        // A prize that holds nothing can't be taken, and nobody should wait for that.
        static VexelPassRewardStatus Reached(ProductPayout[]? prize, bool isTaken) =>
            isTaken || prize is not [_, ..] ? VexelPassRewardStatus.Claimed : VexelPassRewardStatus.Unlocked;
    }

    private void Pay(AnchorData anchor, bool golden)
    {
        var flags = saves.Data.anchors!;
        if (golden)
        {
            settlement.Settle(
                () => flags[anchor.Index] = flags[anchor.Index] with { goldenClaimed = true },
                () => payouts.GivePayout(GoldenPassProductId, anchor.GoldenPassRewards ?? []));
        }
        else
        {
            settlement.Settle(
                () => flags[anchor.Index] = flags[anchor.Index] with { freeClaimed = true },
                () => payouts.GivePayout(FreePassRewardPayoutSource, anchor.FreePassRewards ?? []));
        }
    }

    // The last step can be earned again and again, from the one before it.
    private void RepeatWhenTaken(AnchorData last)
    {
        if (last.FreePassRewardsStatus != VexelPassRewardStatus.Claimed
            || (IsGoldenPassActive && last.GoldenPassRewardsStatus != VexelPassRewardStatus.Claimed))
            return;

        last.FreePassRewardsStatus = last.GoldenPassRewardsStatus = VexelPassRewardStatus.Locked;
        saves.Data.anchors![last.Index] = default;
        SetPoints(_anchors[last.Index - 1].PassPoints);
    }
}
