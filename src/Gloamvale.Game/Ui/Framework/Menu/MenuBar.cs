using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Framework.Menu;

/// <summary>One of the main menu's bars. It steps back behind a dialog.</summary>
public abstract class MenuBar<TView>(TView view, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    /// <summary>Neither a dialog nor the screen that led to the menu lies over it.</summary>
    protected bool IsInSight => !WindowHandler.IsSceneCovered();

    // Opacity keeps the buttons alive, so that the focus comes back to the one that was pressed.
    public override void Block() => ConcreteView.Transform.Opacity = 0;

    public override void Unblock() => ConcreteView.Transform.Opacity = 1;

    /// <summary>Lights the sign's dot while there is something to fetch. The sign wobbles once, when the player can see it.</summary>
    protected void SetReady(PlankSign sign, bool isReady)
    {
        var isNews = isReady && !sign.IsReady;
        sign.IsReady = isReady;
        if (isNews)
            WobbleInSight(sign, Token).Forget(Runtime.Log);
    }

    private async Task WobbleInSight(PlankSign sign, CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => IsInSight, token);
        if (sign.IsReady)
            sign.Wobble();
    }
}
