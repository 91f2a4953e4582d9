/*
 * Takes a pooled controller or makes one, gives its canvas an order, initializes the view once and
 * shows it. Create awaits both the initializing and the showing, so after each it checks whether
 * Dispose has run and gives up by cancellation. Ordinary controllers stay in the pool while open;
 * transient ones leave it on success and return through Closed.
 */
namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Turns a window type into a shown window, with a controller that was used before where there is one.</summary>
public sealed class WindowBuilder(
    IWindowControllerFactory factory, WindowCanvasBuilder canvasBuilder, WindowInfrastructure infrastructure, Log log)
    : IDisposable
{
    private readonly Dictionary<WindowType, List<IWindowController>> _controllerPool = [];
    private readonly List<IWindowController> _made = [];
    private readonly HashSet<IWindowView> _initialized = [];
    private bool _isDisposed;

    public WindowType StandInFor(WindowType type) => factory.StandInFor(type);

    public bool Contains(WindowType type) => factory.Contains(type);

    public async Task<bool> HasAttribute(WindowType type, WindowAttribute attribute) =>
        (await factory.GetAttributes(type))?.Contains(attribute) ?? false;

    /// <summary>The one controller of an ordinary window, open or not; of a transient window, those that are closed.</summary>
    public List<IWindowController> GetControllerArray(WindowType type)
    {
        if (!_controllerPool.TryGetValue(type, out var pooled))
            _controllerPool[type] = pooled = [];
        return pooled;
    }

    /// <summary>Cancelled when the scene begins to change meanwhile.</summary>
    public async Task<IWindowController> Create(WindowType type, int topOrder)
    {
        var pooled = GetControllerArray(type);
        var controller = pooled.FirstOrDefault() ?? await Make(type, pooled);
        var view = controller.View;
        // With topOrder 5 and OrderRange 1 the canvas gets 6; with IgnoreSort it gets 1, whatever
        // lies on top.
        view.Canvas.Order = view.CanvasConfig.OrderRange + (view.Has(WindowAttribute.IgnoreSort) ? 0 : topOrder);
        try
        {
            if (!_initialized.Contains(view))
                await view.Initialize();
            // Marked only after Initialize has succeeded, so a failed attempt is repeated at the
            // next opening.
            _initialized.Add(view);
            ThrowIfDisposed();

            view.Canvas.Shown = true;
            await view.OnPop();
            ThrowIfDisposed();
        }
        catch
        {
            view.Canvas.Shown = false;
            view.OnPush();
            throw;
        }

        // Removed only now, so a transient controller whose opening failed stays pooled for the
        // next attempt.
        if (view.Has(WindowAttribute.AsTransient))
            pooled.Remove(controller);
        return controller;
    }

    public void Dispose()
    {
        // Set before the controllers are disposed, so that a Create still awaiting its view stops
        // at the next check.
        _isDisposed = true;
        foreach (var controller in _made)
            log.Guard(controller, static made => made.Dispose());
        _made.Clear();
    }

    private async Task<IWindowController> Make(WindowType type, List<IWindowController> pooled)
    {
        var controller = await factory.CreateWindowController(type);
        _made.Add(controller);
        pooled.Add(controller);
        controller.Closed += closed =>
        {
            // An ordinary controller never left the list, so without this check each closing would
            // add it again.
            if (!pooled.Contains(closed))
                pooled.Add(closed);
        };
        controller.View.SetData(infrastructure, canvasBuilder.Create(controller.Type, controller.View));
        return controller;
    }

    private void ThrowIfDisposed() => new CancellationToken(_isDisposed).ThrowIfCancellationRequested();
}
