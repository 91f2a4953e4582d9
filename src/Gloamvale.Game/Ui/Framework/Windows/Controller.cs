using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Ui.Framework.Windows;

public abstract class Controller<TView>(TView view, IWindowHandler windowHandler) : IWindowController, IAssetRequestor
    where TView : ScenarioView, IWindowView
{
    public event Action<IWindowController>? Closed;

    public event Action<IAssetRequestor>? Disposed;

    public WindowType Type => ConcreteView.Type;

    public IWindowView View => ConcreteView;

    public TView ConcreteView { get; } = view;

    protected IWindowHandler WindowHandler { get; } = windowHandler;

    /// <summary>Cancelled when this opening ends. Whatever would go on to write into the window takes it.</summary>
    protected CancellationToken Token => ConcreteView.Token;

    protected Runtime Runtime => ConcreteView.Runtime;

    public virtual void Open(object? openData)
    {
    }

    public virtual void OnClose()
    {
    }

    public virtual void Block()
    {
    }

    public virtual void Unblock()
    {
    }

    /// <summary>A window that owes its opener an answer gives it here, or stays open.</summary>
    public virtual void Back() => Close();

    public void Close()
    {
        ConcreteView.Push();
        Runtime.Log.Raise(Closed, this);
    }

    public virtual void Dispose() => Disposed?.Invoke(this);

    /// <summary>Answers the opener and then closes, unless the answer has ended this opening itself.</summary>
    protected void CloseAfter(Action? answer)
    {
        var opening = Token;
        Runtime.Log.Raise(answer);
        if (!opening.IsCancellationRequested)
            Close();
    }
}
