using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>
/// The window handler of the game's scenes: every opening passes the validators, and popups can open by themselves in turn.
/// </summary>
public sealed class WindowHandlerWrapper(
    WindowBuilder builder,
    WindowHandlerGlobal global,
    WindowQueueSettings[] settings,
    WindowQueueConditions conditions,
    IReadOnlyList<IOpenWindowValidator> validators,
    IWindowControllerFactory factory,
    TimeProvider clock,
    Scene scene) : WindowHandler(builder, global, scene.Runtime.Log)
{
    public const int MaxShowedPopupCount = 3;

    private static readonly TimeSpan PauseLength = TimeSpan.FromMinutes(5);

    private readonly List<WindowType> _validating = [];
    private readonly Dictionary<WindowType, WindowQueueSettings> _settings = settings.ToDictionary(entry => entry.WindowType);
    private readonly List<WindowQueueSettings> _windowsInQueue = [];
    private int _showedPopupsCount;
    private DateTimeOffset _pauseEnd;

    /// <summary>Raised once in each run, as its last popup is opened. That one may have been refused, and then never opens.</summary>
    public event Action<WindowType>? OnLastAutoPopupShowed;

    public override bool IsInitialized => factory.IsInitialized;

    public bool IsShowingWindowQueue { get; set; }

    public int PopupsToShow => _windowsInQueue.Count;

    /// <summary>Queues every configured popup whose condition holds and that is not queued yet.</summary>
    public void PopulateQueue()
    {
        foreach (var entry in _settings.Values)
        {
            if (!_windowsInQueue.Contains(entry) && conditions.HaveToShow(entry.Condition))
                _windowsInQueue.Add(entry);
        }
    }

    /// <summary>Completes once the first popup has been asked for; each of the others follows when the one before has closed.</summary>
    public async Task OpenMostPrioritizedWindow(bool openRecursively = true)
    {
        IsShowingWindowQueue = _windowsInQueue.Count > 0 && clock.GetUtcNow() >= _pauseEnd;
        if (!IsShowingWindowQueue)
            return;

        var entry = _windowsInQueue.MaxBy(queued => queued.Priority)!;
        _windowsInQueue.Remove(entry);
        var topBefore = GetTopWindow();
        try
        {
            await OpenWindow(entry.WindowType, conditions.OpenDataFor(entry.Condition));
        }
        catch (Exception exception)
        {
            scene.Runtime.Log.Exception(exception, $"Opening {entry.WindowType}");
        }

        _showedPopupsCount++;
        var goesOn = _windowsInQueue.Count > 0 && openRecursively && !entry.SkipOtherWindows;
        var pauses = goesOn && _showedPopupsCount >= MaxShowedPopupCount;
        if (pauses)
            (_pauseEnd, IsShowingWindowQueue) = (clock.GetUtcNow() + PauseLength, false);
        else
            AfterClosing(entry.WindowType, GetTopWindow() == topBefore ? null : GetTopWindow(), goesOn).Forget(scene.Runtime.Log);

        if (pauses || !goesOn)
            scene.Runtime.Log.Raise(OnLastAutoPopupShowed, entry.WindowType);
    }

    protected override bool IsOnItsWay(WindowType type) => _validating.Contains(type) || base.IsOnItsWay(type);

    protected override async Task Open(WindowType type, object? openData)
    {
        _validating.Add(type);
        try
        {
            foreach (var validator in validators)
            {
                if (!await validator.Validate(type, openData))
                    return;
            }
        }
        finally
        {
            _validating.Remove(type);
        }

        await base.Open(type, openData);
    }

    /// <summary>The reborn popup stays above the screen blocker.</summary>
    protected override void OnOpened(IWindowController window)
    {
        var (blocker, offer) = (window.View.Canvas, Topmost(WindowType.PopupReborn) ?? Topmost(WindowType.PopupRebornV2));
        if (window.Type == WindowType.ScreenBlocker && offer?.View.Canvas is { } reborn && reborn.Order < blocker.Order)
            (reborn.Order, blocker.Order) = (blocker.Order, reborn.Order);
    }

    /// <summary>Looks instead of waiting for a close event, which never comes for a popup that was refused, replaced or broken.</summary>
    private async Task AfterClosing(WindowType type, IWindowController? shownInstead, bool goesOn)
    {
        await scene.Runtime.Scheduler.While(() => !IsDisposed && IsPending(), scene.Token);
        if (goesOn && !IsDisposed)
            await OpenMostPrioritizedWindow();
        else
            IsShowingWindowQueue = false;

        bool IsPending()
        {
            for (var i = 0; i < validators.Count; i++)
            {
                if (validators[i].IsHolding(type))
                    return true;
            }

            return IsOpening || IsOpen(type) || WindowCtrls.Contains(shownInstead);
        }
    }
}
