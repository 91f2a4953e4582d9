/*
 * Binds what a scene's windows need into its container, then serves as the factory that
 * WindowBuilder asks for controllers and attributes. Install has to run first, since it sets the
 * container and the table from window type to template key that the other calls read. Creating a
 * controller loads the template, finds the view on its prototype and lets that view's own Install
 * take an instance from the pool and resolve the controller.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Gives a scene its event aggregator, its view pool and what windows are built with, and makes its controllers.</summary>
public class UiScenarioInstaller : IInstaller, IWindowControllerFactory, IAssetRequestor, IDisposable
{
    private Dictionary<WindowType, string> _templateKeys = [];
    private Container _container = null!;

    public event Action<IAssetRequestor>? Disposed;

    /// <summary>The scene's windows. Left out, it has every window of the game.</summary>
    public IReadOnlyList<WindowPoolConfig>? WindowPoolConfigs { get; init; }

    public virtual bool IsInitialized => true;

    public virtual void Install(Container container)
    {
        _container = container;
        var configs = WindowPoolConfigs ?? [WindowPoolConfig.All(container.Resolve<ContentCatalog>())];
        // A type listed twice, even in two different configs, makes ToDictionary throw and stops
        // the installation.
        _templateKeys = configs.SelectMany(config => config.WindowConfigs).ToDictionary(window => window.Type, window => window.Name);
        foreach (var config in configs)
            container.BindInstance(config);

        container.BindInstance<IWindowControllerFactory>(this).As<IDisposable>();
        container.Bind<WindowBuilder>();
        container.Bind<WindowCanvasBuilder>();
        container.Install(new EventAggregatorInstaller());
        container.Bind<ViewPool>();
        container.BindInstance(new ScenarioViewPool(container, LoadTemplate));
        container.Bind<WindowInfrastructure>();
    }

    /// <summary>
    /// The other methods here don't apply this mapping, so a caller translates the type first, as
    /// WindowHandler does.
    /// </summary>
    public virtual WindowType StandInFor(WindowType type) => type;

    public bool Contains(WindowType type) => _templateKeys.ContainsKey(type);

    public async Task<IWindowController> CreateWindowController(WindowType type)
    {
        // For a missing type this only logs; LoadTemplate then throws, so the caller gets an
        // exception, where GetAttributes would give it null.
        ReportIfMissing(type);
        return await (await LoadView(type)).Install(_container);
    }

    public async Task<IReadOnlyList<WindowAttribute>?> GetAttributes(WindowType type) =>
        ReportIfMissing(type) ? null : (await LoadView(type)).Attributes;

    public void Dispose() => Disposed?.Invoke(this);

    private bool ReportIfMissing(WindowType type)
    {
        if (!Contains(type))
            _container.Resolve<Log>().Error($"You have not bound controller: {type}");
        return !Contains(type);
    }

    private async Task<IWindowView> LoadView(WindowType type) => (await LoadTemplate(type)).Prototype.Require<IWindowView>();

    private Task<Template> LoadTemplate(WindowType type) => _templateKeys.TryGetValue(type, out var key)
        ? _container.Resolve<AssetProvider>().Get<Template>(this, key)
        : throw new KeyNotFoundException($"You have not added window config {type}.");
}
