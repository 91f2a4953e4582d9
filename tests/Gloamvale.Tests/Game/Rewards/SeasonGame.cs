using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Tests.Game.Rewards;

/// <summary>A game with the season pass, whose date and record the test sets. Every visit is a scene of its own.</summary>
public sealed class SeasonGame : IDisposable
{
    private readonly SettableTime _clock = new();

    public SeasonGame(string? folder = null, bool ownsGoldenPass = false, Action<Runtime>? prepare = null)
    {
        Game = new TestGame(folder, prepare);
        Game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        if (ownsGoldenPass)
            OwnGoldenPass();
    }

    public TestGame Game { get; }

    /// <summary>The season's record as it would come from outside; null for the game's own.</summary>
    public string? Record { get; set; }

    public DateTime Now
    {
        get => _clock.Now.UtcDateTime;
        set => _clock.Now = new DateTimeOffset(DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    public VexelPassManager Pass => Game.Get<VexelPassManager>();

    public DailyTaskManager DailyTasks => Game.Get<DailyTaskManager>();

    public EventTaskManager EventTasks => Game.Get<EventTaskManager>();

    public ref VexelPassSaveData Save => ref Game.Get<VexelPassSavesHolder>().Data;

    /// <summary>Steps of 100 points, with one prize on each side.</summary>
    public static PassAnchorConfig[] Steps(int count, Func<int, bool, ProductPayout> prize) =>
        [.. Enumerable.Range(0, count).Select(step => new PassAnchorConfig
        {
            points = 100,
            freePassRewards = [prize(step, false)],
            goldenPassRewards = [prize(step, true)],
        })];

    public static string Text(VexelPassConfig record) => Json.Write(record with { correctParseMarker = true });

    /// <summary>Makes the golden pass of every season the player's own, until the store connects again.</summary>
    public void OwnGoldenPass()
    {
        foreach (var season in (string[])["winter", "spring", "summer", "autumn"])
            Game.Get<IStoreProvider>().GetProduct("golden_pass_" + season).SetOwnedChecker(() => true);
    }

    public SeasonGame Visit(DateTime? now = null, Action<Scene>? build = null)
    {
        Now = now ?? Now;
        Game.LoadWithWindows(build: scene =>
        {
            scene.Container.BindInstance(new TimeHelper(Game.Get<ActualTime>(), _clock));
            scene.Container.BindInstance<IConfigHolder>(new Records(Game.Runtime, () => Record));
            build?.Invoke(scene);
            scene.Container.Install(new VexelPassInstaller(isLevel: false));
        });
        Game.Test.Step(3);
        return this;
    }

    public void PayEndedSeasons()
    {
        while (Pass.TryGetEndedPass(out _))
            Pass.GiveEndedPassRewards();
    }

    public void Dispose() => Game.Dispose();

    private sealed class Records : ConfigHolderBase
    {
        private readonly Func<string?> _season;

        public Records(Runtime runtime, Func<string?> season) : base(runtime) => (_season, IsInit) = (season, true);

        protected override string? GetJsonInternal(string name) => name == nameof(VexelPassConfig) ? _season() : null;
    }
}
