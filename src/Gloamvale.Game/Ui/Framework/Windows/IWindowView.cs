using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>What a window shows. It turns clicks into events on the window's own aggregator.</summary>
public interface IWindowView : IPublisher
{
    Canvas Canvas { get; }

    IReadOnlyList<WindowAttribute> Attributes { get; }

    WindowCanvasConfig CanvasConfig { get; }

    Element Transform { get; }

    void Block();

    void Unblock();

    /// <summary>Once, when the view has been put on its canvas.</summary>
    Task Initialize();

    /// <summary>Called on the template: takes a view of this window from the pool and builds a controller for it.</summary>
    Task<IWindowController> Install(Container container);

    void SetData(WindowInfrastructure infrastructure, Canvas canvas);

    /// <summary>Each time the window is shown.</summary>
    Task OnPop();

    /// <summary>Each time it is hidden, and when its scene is about to change.</summary>
    void OnPush();
}
