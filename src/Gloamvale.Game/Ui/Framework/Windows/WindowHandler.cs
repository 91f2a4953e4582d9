namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>The stack of a scene's open windows. It opens one at a time, in the order in which they were asked for.</summary>
public class WindowHandler : IDisposable
{
    private const int MostOfOneType = 10;

    private readonly WindowBuilder _builder;
    private readonly WindowHandlerGlobal _global;
    private readonly Log _log;
    private readonly List<IWindowController> _stack = [];
    private readonly Queue<(WindowType Type, object? OpenData)> _waiting = new();
    private WindowType? _building;

    public WindowHandler(WindowBuilder builder, WindowHandlerGlobal global, Log log)
    {
        (_builder, _global, _log) = (builder, global, log);
        global.Add(this);
    }

    public event Action<WindowType>? OpenWindowEvent;

    public event Action<WindowType>? CloseWindowEvent;

    public virtual bool IsInitialized => true;

    public bool IsCovered => _stack.Exists(static window => window.View.Has(WindowAttribute.Modal));

    /// <summary>Bottom first. A window that was opened again while open stands in it twice.</summary>
    protected IReadOnlyList<IWindowController> WindowCtrls => _stack;

    protected bool IsOpening { get; private set; }

    protected bool IsDisposed { get; private set; }

    public bool Contains(WindowType type) => _builder.Contains(_builder.StandInFor(type));

    public IWindowController? GetTopWindow() => _stack.FindLast(static window => !window.View.Has(WindowAttribute.OnePlace));

    public bool IsOpen(WindowType type) => Topmost(type) is not null;

    public bool IsAskedFor(WindowType type) => IsOnItsWay(_builder.StandInFor(type));

    public void CloseWindow(WindowType type) => Topmost(type)?.Close();

    public Task OpenWindow(WindowType type, object? openData) => Open(_builder.StandInFor(type), openData);

    /// <summary>The windows are told, but stay in view: the scene is seen until the next one takes its place.</summary>
    public virtual void Dispose()
    {
        if (IsDisposed)
            return;

        IsDisposed = true;
        _global.Remove(this);
        _waiting.Clear();
        foreach (var window in _stack)
        {
            window.View.OnPush();
            _log.Guard(window, static open => open.OnClose());
        }

        _builder.Dispose();
    }

    protected virtual bool IsOnItsWay(WindowType type) => _building == type || _waiting.Any(open => open.Type == type);

    protected virtual Task Open(WindowType type, object? openData)
    {
        if (IsDisposed || _stack.Count(window => window.Type == type) + _waiting.Count(open => open.Type == type) >= MostOfOneType)
            return Task.CompletedTask;

        _waiting.Enqueue((type, openData));
        if (!IsOpening)
            OpenWaiting().Forget(_log);
        return Task.CompletedTask;
    }

    protected IWindowController? Topmost(WindowType type)
    {
        type = _builder.StandInFor(type);
        for (var i = _stack.Count - 1; i >= 0; i--)
        {
            if (_stack[i].Type == type)
                return _stack[i];
        }

        return null;
    }

    /// <summary>After a window has been opened and before anybody is told.</summary>
    protected virtual void OnOpened(IWindowController window)
    {
    }

    private async Task OpenWaiting()
    {
        IsOpening = true;
        while (_waiting.TryDequeue(out var next))
        {
            _building = next.Type;
            try
            {
                Show(await _builder.Create(next.Type, TopOrder()), next.OpenData);
            }
            catch (Exception exception)
            {
                _log.Exception(exception, $"Opening {next.Type}");
            }
        }

        (IsOpening, _building) = (false, null);
    }

    private int TopOrder() =>
        _stack.Where(window => !window.View.Has(WindowAttribute.IgnoreSort)).Max(window => (int?)window.View.Canvas.Order) ?? 0;

    private void Show(IWindowController window, object? openData)
    {
        var covered = window.View.Has(WindowAttribute.Modal) ? DownToModal() : [];
        if (!window.View.Has(WindowAttribute.OnePlace) || !_stack.Remove(window))
            window.Closed += Remove;
        _stack.Add(window);
        try
        {
            foreach (var below in covered)
            {
                below.Block();
                below.View.Block();
            }

            window.Open(openData);
        }
        catch
        {
            // Half open, it might hold the game paused with no button that works.
            window.Close();
            throw;
        }

        OnOpened(window);
        _log.Raise(OpenWindowEvent, window.Type);
    }

    private void Remove(IWindowController window)
    {
        window.Closed -= Remove;
        if (IsDisposed || !_stack.Remove(window))
            return;

        // Taken first: a window that a listener opens now is not one that this one had blocked.
        var uncovered = window.View.Has(WindowAttribute.Modal) ? DownToModal() : [];
        _log.Guard(window, static closed => closed.OnClose());
        _log.Raise(CloseWindowEvent, window.Type);
        foreach (var below in uncovered.Intersect(DownToModal()))
        {
            _log.Guard(below, static blocked => blocked.Unblock());
            _log.Guard(below.View, static blocked => blocked.Unblock());
        }
    }

    /// <summary>From the top down to the first modal window, that one included.</summary>
    private List<IWindowController> DownToModal()
    {
        var modal = _stack.FindLastIndex(window => window.View.Has(WindowAttribute.Modal));
        return [.. _stack.Skip(modal).Reverse()];
    }
}
