using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data;

namespace Gloamvale.Game.Rewards.Wheel;

/// <summary>
/// The rules of the wheel: what its sectors show, what a spin wins, and how long it rests afterwards. A win is saved with the spin and
/// leaves the record in the frame in which it is paid, so whatever cuts a spin short can neither lose nor double it.
/// </summary>
public sealed class WheelOfFortuneModel(
    FortuneDataHolder saves, PlayRewards rewards, Settlement settlement, IApplesHolder apples, IAdvertisementHandler ads,
    IConfigHolder configs, TimeHelper time, AnalyticProvider analytics, Runtime runtime) : IInitializable,
        ITickable, IPublisher<ISpinWheelOfFortuneEvent>
{
    public const int CountFortuneSector = 8;
    public const int TimerTimeSeconds = 24 * 3600;
    public const int SpeedUpSeconds = 6 * 3600;
    public const int RefreshPrice = 100;

    private readonly FortuneSector[] _sectors = [.. WheelOfFortuneData.FortuneSectorsInfo.Select(settings => new FortuneSector(settings))];

    // Kept beside the record, which is compared with the disk whenever somebody reads it.
    private long _restEnd;
    private int _secondsLeft;

    public event Action? OnTimerStarted;

    /// <summary>The wheel is ready, and has been drawn anew.</summary>
    public event Action? OnTimerStopped;

    /// <summary>With the seconds that are left.</summary>
    public event Action<int>? OnTimerValueChanged;

    public event Action? OnRewardInitialized;

    public event Action? OnSpeedUpRewardEnd;

    public EventAggregator? EventAggregator { get; set; }

    public IReadOnlyList<FortuneSector> FortuneSectors => _sectors;

    public bool IsReadyToSpin => _secondsLeft == 0;

    /// <summary>Until the next spin.</summary>
    public int SecondsLeft => _secondsLeft;

    /// <summary>In seconds; 0 when it may be asked for.</summary>
    public int TimeToSpeedUpEnable
    {
        get
        {
            ref var data = ref saves.Data;
            data.lastSpeedUpTime = Math.Min(data.lastSpeedUpTime, time.NowMilliseconds); // The clock may have been set back.
            var since = (time.NowMilliseconds - data.lastSpeedUpTime) / 1000;
            return (int)Math.Max(0, configs.AdsConfig.adsWatchCountDownSec - since);
        }
    }

    /// <summary>Won and not paid yet, in their order.</summary>
    public IReadOnlyList<int> WinSectors => Wins;

    /// <summary>A developer's wish for the next spin; -1 for none. It holds until a spin wins further ones.</summary>
    public int CheatWinIndex { get; set; } = -1;

    private List<int> Wins => saves.Data.winSectors ??= [];

    public void Initialize()
    {
        Wins.RemoveAll(sector => sector < 0 || sector >= _sectors.Length);

        // A rest that is over doesn't begin again when the clock is set back.
        RestUntil(saves.Data.restEnd > time.NowMilliseconds ? saves.Data.restEnd : 0);
        Tick();
        if (saves.Data.bundles is { } drawn && drawn.Length == _sectors.Length
            && _sectors.Zip(drawn).All(pair => pair.First.Has(pair.Second)))
            LoadBundles(drawn);
        else
            GenerateBundles();
    }

    public void Tick()
    {
        if (_restEnd == 0)
            return;

        // The rest is never longer than usual, also when the clock has been set back.
        var now = time.NowMilliseconds;
        if (_restEnd - now > TimerTimeSeconds * 1000L)
            RestUntil(now + TimerTimeSeconds * 1000L);

        var left = (int)Math.Max(0, (_restEnd - now + 999) / 1000);

        // The sectors are drawn anew when the rest is over, and until then hold what is owed.
        if (left != _secondsLeft && (left > 0 || Wins.Count == 0))
            CountDownTo(left);
    }

    /// <summary>Draws and saves what the spin wins, and begins the rest. False while the wheel rests or owes something.</summary>
    public bool SaveSpinData()
    {
        if (!IsReadyToSpin || Wins.Count > 0)
            return false;

        CalculateWinSectors();
        saves.Data.areSpinsPaid = false;
        saves.Data.lastSpeedUpTime = time.NowMilliseconds;
        RestUntil(time.NowMilliseconds + TimerTimeSeconds * 1000L);
        Tick();
        runtime.Log.Raise(OnTimerStarted);
        this.Event1();
        return true;
    }

    /// <summary>Pays the next win, and says what it was; null when nothing is owed.</summary>
    public BundleData? GiveReward()
    {
        if (Wins is not [var sector, ..])
            return null;

        var bundle = _sectors[sector].BundleData;
        settlement.Settle(() => Wins.RemoveAt(0), () => Give(bundle));
        return bundle;
    }

    /// <summary>Pays at once what a spin that was cut short has won, and says what that was.</summary>
    public List<BundleData> PayPending()
    {
        List<BundleData> paid = [];
        while (GiveReward() is { } bundle)
        {
            if (!bundle.IsSpins)
                paid.Add(bundle);
        }
        return paid;
    }

    /// <summary>Draws every sector anew. False when the player can't afford it.</summary>
    public bool RefreshBundles()
    {
        if (!IsReadyToSpin || Wins.Count > 0)
            return true;
        if (apples.GetGoldenApplesCount() < RefreshPrice)
            return false;

        apples.ReduceGoldenApples(RefreshPrice, ResourceItemType.Play, ItemId.Wheel);
        GenerateBundles();
        return true;
    }

    /// <summary>Shows a clip, and takes six hours off the rest when it was watched to its end.</summary>
    public async Task RequestSpeedUp()
    {
        if (IsReadyToSpin || TimeToSpeedUpEnable > 0
            || !await ads.WatchRewarded(AdPlacement.wheel_speedup, RewardedState.FortuneSpeedUp, runtime.Scheduler) || IsReadyToSpin)
            return;

        saves.Data.lastSpeedUpTime = time.NowMilliseconds;
        RestUntil(_restEnd - SpeedUpSeconds * 1000L);
        Tick();
        runtime.Log.Raise(OnSpeedUpRewardEnd);
    }

    private void Give(BundleData bundle)
    {
        if (bundle.IsSpins)
        {
            saves.Data.areSpinsPaid = true;
            HideSpentSpins();
        }
        else if (bundle.IsApples)
        {
            rewards.GiveApples(bundle.Count, ItemId.Wheel);
            Report(nameof(SubEventId.Apples), bundle.Count);
        }
        else
        {
            rewards.GiveItems(bundle.Reward, bundle.Count, ItemId.Wheel);
            if (bundle.Reward != ItemType.SkinBox)
                Report(bundle.Reward.ToString(), bundle.Count);
        }
    }

    private void CalculateWinSectors()
    {
        var first = CheatWinIndex >= 0 && CheatWinIndex < _sectors.Length ? CheatWinIndex : runtime.Random.Next(_sectors.Length);
        Wins.Add(first);
        if (_sectors[first].BundleData is not { IsSpins: true, Count: var spins })
            return;

        for (var i = 0; i < spins; i++)
            Wins.Add(runtime.Random.Next(_sectors.Length));
        CheatWinIndex = -1;
        Report("Spin", spins);
    }

    /// <summary>During the further spins, a sector that holds such spins pays something else.</summary>
    private void HideSpentSpins()
    {
        if (Wins.Count == 0 || !saves.Data.areSpinsPaid)
            return;

        foreach (var sector in _sectors.Where(sector => sector.BundleData.IsSpins))
            sector.SetAdditionalBundle();
    }

    private void GenerateBundles()
    {
        foreach (var sector in _sectors)
            sector.GenerateBundle(runtime.Random);
        HideSpentSpins();
        saves.Data.bundles = [.. _sectors.Select(sector => sector.GetRandomValue())];
        runtime.Log.Raise(OnRewardInitialized);
    }

    private void LoadBundles(int[] drawn)
    {
        foreach (var (sector, id) in _sectors.Zip(drawn))
            sector.GenerateBundle(id);
        HideSpentSpins();
    }

    private void RestUntil(long end) => saves.Data.restEnd = _restEnd = end;

    private void CountDownTo(int seconds)
    {
        _secondsLeft = seconds;
        runtime.Log.Raise(OnTimerValueChanged, seconds);
        if (seconds > 0)
            return;

        RestUntil(0);
        GenerateBundles();
        runtime.Log.Raise(OnTimerStopped);
    }

    private void Report(string item, int count) => analytics.GetEvent<IWheelOfFortuneRewardDesignAe>().Publish(SubEventId.Get, item, count);
}
