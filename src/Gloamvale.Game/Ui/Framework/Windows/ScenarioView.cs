namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>The root component of a window's template. It builds the window's elements as it is added.</summary>
public abstract class ScenarioView : Component
{
    private CancellationTokenSource? _opening;

    public WindowType Type { get; internal set; }

    public IReadOnlyList<WindowAttribute> Attributes { get; internal set; } = [];

    /// <summary>The root element, which fills the canvas.</summary>
    public Element Transform { get; private set; } = null!;

    public Canvas Canvas { get; private protected set; } = null!;

    /// <summary>Cancelled when this opening ends, and for as long as the window is closed.</summary>
    public override CancellationToken Token => _opening?.Token ?? new CancellationToken(canceled: true);

    internal ScenarioViewPool OwnerPool { get; set; } = null!;

    /// <summary>Hides the window.</summary>
    public void Push() => OwnerPool.Push(this);

    public virtual Task OnPop() => Task.CompletedTask;

    public virtual void OnPush()
    {
    }

    internal Task BeginOpening()
    {
        _opening ??= new CancellationTokenSource();
        return OnPop();
    }

    internal void EndOpening()
    {
        if (_opening is not { } ended)
            return;

        _opening = null;
        Log.Guard(ended, static opening => opening.Cancel());
        Log.Guard(this, static view => view.OnPush());
    }

    /// <summary>Adds the window's elements. Nothing is injected yet.</summary>
    protected abstract void Build(Element root);

    protected sealed override void OnEnd()
    {
        if (_opening is not null)
            Log.Guard(_opening, static opening => opening.Cancel());
    }

    protected sealed override void OnAttach()
    {
        Transform = Object.Add<Element>().Filling();
        Build(Transform);
    }
}
