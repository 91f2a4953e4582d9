using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Store;
using Gloamvale.Game.Store.Platform;
using IConfigHolder = Gloamvale.Game.Configs.IConfigHolder;

namespace Gloamvale.Tests;

/// <summary>
/// The real project container on a <see cref="TestRuntime"/>, in a temporary folder unless one is given.
/// It starts no server. <c>prepare</c> runs before anything is bound: the place for stored settings, scenes and content.
/// </summary>
public sealed class TestGame : IDisposable
{
    public TestGame(
        string? dataFolder = null, Action<Runtime>? prepare = null, bool startServices = true, bool isRepeatable = true,
        bool isDeveloper = false)
    {
        Test = new TestRuntime(dataFolder, isRepeatable: isRepeatable, isDeveloper: isDeveloper);
        Runtime.Settings.SetInt(ServerAddress.PortKey, 0);
        prepare?.Invoke(Runtime);
        GameSetup.Start(Runtime);
        if (startServices)
            StartServices();
    }

    /// <summary>Steps the frames and holds the log.</summary>
    public TestRuntime Test { get; }

    public Runtime Runtime => Test.Runtime;

    /// <summary>A service of the active scene or of the project.</summary>
    public T Get<T>() => Runtime.Scenes.Active.Container.Resolve<T>();

    /// <summary>What the preloader does at a real start: afterwards the game is online and its records are read.</summary>
    public void StartServices()
    {
        Get<ILocaleHolder>().Init();
        Get<BackendServicesFacade>().Init();
        Get<InternetCheckerController>().StartInternetChecking();
        Test.Until(() => Get<IConfigHolder>().IsInit && Get<IInventoryProvider>().IsInit);
        Get<IAdvertisementHandler>().InitializeAds();
        Test.Await(Get<StoreProvider>().Initialize());
        Get<PurchaseHandler>().IsInitPurchaseHandle = true;
    }

    /// <summary>Loads a scene that has an event aggregator and whatever the test adds.</summary>
    public Scene Load(string name, Action<Scene>? build = null) => Test.Load(
        scene =>
        {
            scene.Container.Install(new EventAggregatorInstaller());
            build?.Invoke(scene);
        },
        name);

    public void Dispose() => Test.Dispose();
}
