/*
 * Simulates one player's evenings against the game's real reward services and measures what each
 * source pays. The constructor starts a runtime in a temporary folder and loads BareMenu, whose
 * container Get then resolves from. Earn runs one of the Sources between two calls of Count and
 * returns the difference; Sleep moves the clock on to the next day. Tasks finish only while frames
 * run, so Await steps the runtime itself. Dispose must be called to remove the folder.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Rewards;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.Ui.Rewards.Panels;
using IRemoteConfigs = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Benchmarks.Economy;

/// <summary>Takes what the menu gives through the real services, in a game without a picture whose date goes by its frames.</summary>
internal sealed class Player : IDisposable
{
    /// <summary>
    /// In apples, for each unopened costume box.
    /// </summary>
    private const int BoxWorth = 45;
    /// <summary>
    /// In apples, for an item whose name ends in "Trap" and which no product sells singly.
    /// </summary>
    private const int UnsoldTrapWorth = 25;
    private const float FrameTime = Clock.FixedStep;
    /// <summary>
    /// Seconds of game time, passed in one long step after each clip.
    /// </summary>
    private const float BetweenClips = 125;
    private const double DayLength = (24 * 3600) + 60; // The wheel can be turned again after 24 hours.

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory("gloamvale-economy-");
    private readonly Runtime _runtime;
    private readonly MainThreadScope _scope;
    /// <summary>
    /// The clock time at which the current evening began, by plan: a whole number of days.
    /// </summary>
    private double _evening;

    public Player(int seed)
    {
        _runtime = new Runtime(new RuntimeOptions
        {
            DataFolder = _data.FullName,
            ContentFolder = ContentFolder.Find(),
            IsRepeatable = true,
            Seed = seed,
        });
        _scope = _runtime.Enter();
        GameSetup.Start(_runtime);
        Await(Get<StartServices>().Run());
        _runtime.Scenes.Add(new BareMenu());
        var load = _runtime.Scenes.Load(BareMenu.SceneName);
        while (!load.IsDone)
            _runtime.Step(FrameTime);

        // While this window is open, boxes with costumes don't open by themselves, and can be counted.
        Get<IWindowHandler>().OpenWindow(WindowType.RewardPanel, new RewardPanelOpenData(null, 1));
    }

    /// <summary>
    /// The names must match the sources in the benchmark's plan, which looks them up here.
    /// </summary>
    public IReadOnlyDictionary<string, Action> Sources => new Dictionary<string, Action>
    {
        ["Calendar"] = () => Get<DailyBonusProvider>().TryClaimReward(),
        ["Wheel"] = Spin,
        ["Television"] = WatchTelevision,
        ["Windfall"] = ShakeTheTree,
        ["Two mini-games"] = () => Pay(Get<IConfigHolder>().MiniGamesConfig.rewards!, times: 2),
        ["Over the roofs"] = () => Pay([.. Courses.SelectMany(course => course.rewards!)], times: 1),
    };

    private ConcreteJumpingPuzzleConfig[] Courses =>
        Get<IRemoteConfigs>().Get(out JumpingPuzzleConfig config) ? config.pathways! : throw new InvalidDataException();

    private IEnumerable<ProductConcrete> ForApples =>
        Get<IConfigHolder>().ProductCatalogConcreteV2.products!.Where(product => product.saleType == SaleType.Apples);

    /// <summary>
    /// What the source spends counts against what it pays, since only the two totals are compared.
    /// </summary>
    public Goods Earn(Action source)
    {
        var before = Count();
        source();
        return Count() - before;
    }

    /// <summary>Lets a day pass.</summary>
    public void Sleep()
    {
        _evening += DayLength;
        // Steps to a fixed point and not by a fixed length, so the time an evening took doesn't
        // add up. If the first evening took 600 s, this step is 86,460 - 600 = 85,860 s. An
        // evening must therefore stay shorter than a day.
        _runtime.Step((float)(_evening - _runtime.Clock.RealTime));
        _runtime.Step(FrameTime);
    }

    /// <summary>Everything that is bought once, cheapest first.</summary>
    public IEnumerable<(string Name, int Price)> WishList() =>
        from product in ForApples
        where product.payouts is [{ id: PayoutId.Skin or PayoutId.BackPackItem, count: <= 1 }]
        where product.price >= 80
        orderby product.price
        select (_runtime.Texts.Has(product.id!) ? _runtime.Texts.Get(product.id!) : product.id!, product.price);

    public void Dispose()
    {
        // The runtime works in the folder, so the folder goes last.
        _runtime.Dispose();
        _scope.Dispose();
        _data.Delete(recursive: true);
    }

    /// <summary>
    /// Resolves from the scene that is active at the call, so the menu's services can be had only
    /// once BareMenu is loaded.
    /// </summary>
    private T Get<T>() => _runtime.Scenes.Active.Container.Resolve<T>();

    private T Await<T>(Task<T> task)
    {
        // The cast chooses the other overload; without it this method would call itself without
        // end.
        Await((Task)task);
        return task.Result;
    }

    private void Await(Task task)
    {
        while (!task.IsCompleted)
            _runtime.Step(FrameTime);
        // The task is complete, so this doesn't wait; it throws the task's own exception if it
        // failed.
        task.GetAwaiter().GetResult();
    }

    private void Spin()
    {
        // The prize is stored first and paid from the store, with no wheel turning in between.
        Get<WheelOfFortuneModel>().SaveSpinData();
        Get<WheelOfFortuneModel>().PayPending();
    }

    private void WatchTelevision()
    {
        // Watches until the handler returns null instead of a reward, with a pause after each clip
        // that gave one.
        while (Await(Get<VexelTvHandler>().Watch()) is not null)
            _runtime.Step(BetweenClips);
    }

    private void ShakeTheTree()
    {
        for (var clip = 0; clip < Get<IConfigHolder>().AdsConfig.freeApplesAdsDailyLimit; clip++)
        {
            var answer = new TaskCompletionSource<bool>();
            Get<IStoreProvider>().BuyProduct("apples_free", answer.SetResult);
            // Either answer ends the wait; what was paid shows in Count.
            Await(answer.Task);
            _runtime.Step(BetweenClips);
        }
    }

    /// <summary>
    /// Each time picks one reward at random, which may have several payouts. The runtime's random
    /// numbers come from the player's seed.
    /// </summary>
    private void Pay(IReadOnlyList<ProductPayout[]> rewards, int times)
    {
        for (var i = 0; i < times; i++)
            Get<IPayoutProvider>().GivePayout("Economy", _runtime.Random.Pick(rewards));
    }

    /// <summary>
    /// Worth includes the apples themselves: 100 apples, one box and an unlocked costume priced 200
    /// make 100 apples and a worth of 100 + 45 + 200 = 345.
    /// </summary>
    private Goods Count()
    {
        var (apples, inventory, skins) = (Get<IApplesHolder>().GetGoldenApplesCount(), Get<IInventoryProvider>(), Get<SkinsDataHolder>());
        var items = Enum.GetValues<ItemType>()
            .Sum(type => inventory.GetInventoryItemsCount(type) * PriceOf(PayoutId.BackPackItem, $"{type}"));
        var boxes = skins.GetBoxCount(NpcType.Neighbor) + skins.GetBoxCount(NpcType.Policeman);
        // Only costumes that are sold alone for apples have a price; others add nothing.
        var costumes = ForApples.Where(product => product.payouts is [{ id: PayoutId.Skin }])
            .Sum(product => Get<SkinsController>().IsSkinLocked(product.payouts![0].name) ? 0 : (double)product.price);
        return new Goods(apples, apples + items + boxes * BoxWorth + costumes);
    }

    /// <summary>
    /// The price of one piece, from the first product that holds nothing else: a pack of 5 for 100
    /// apples makes 20 each. Bundles of several payouts are passed over, as their price can't be
    /// split.
    /// </summary>
    private double PriceOf(PayoutId kind, string name)
    {
        var sold = ForApples.FirstOrDefault(product => product.payouts is [{ } only] && only.id == kind && only.name == name);
        return sold is not null
            ? (double)sold.price / sold.payouts![0].count
            : name.EndsWith("Trap", StringComparison.Ordinal) ? UnsoldTrapWorth : 0;
    }

    /// <summary>The menu's services without its view.</summary>
    private sealed class BareMenu : SceneDefinition
    {
        public const string SceneName = "BareMenu";

        public override string Name => SceneName;

        /// <summary>
        /// Get finds what is bound here, so a new source may need its services added.
        /// </summary>
        public override void Build(Scene scene)
        {
            scene.Container.Install(new UiScenarioInstallerWrapper());
            scene.Container.Install(new MainMenuAnalyticInstaller());
            scene.Container.Install(new ProcessInstaller());
            scene.Container.Bind<UiCoinsUpdater>();
            scene.Container.Bind<AddedEffectManager>();
            scene.Container.Bind<SpritesHolder>();
            scene.Container.Install(new ShopInstaller());
            scene.Container.Install(new PastimesMenuInstaller());
        }
    }
}
