using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Shops;

/// <summary>Keeps all input from the screen while a purchase is under way. Opened with the purchase's task, it closes itself.</summary>
public sealed class ShopScreenBlocker(ShopScreenBlockerView view, IWindowHandler windows) : Controller<ShopScreenBlockerView>(view, windows)
{
    public override void Open(object? openData)
    {
        if (openData is Task purchase)
            CloseAfterwards(purchase, Token).Forget(Runtime.Log);
    }

    private async Task CloseAfterwards(Task purchase, CancellationToken token)
    {
        await Runtime.Scheduler.NextFrame(token);
        await Runtime.Scheduler.Until(() => purchase.IsCompleted, token);
        Close();
    }
}

[WindowTemplate(WindowType.ShopScreenBlocker, WindowAttribute.AsTransient)]
public sealed class ShopScreenBlockerView : ViewUi<ShopScreenBlocker>
{
    protected override void Build(Element root) => root.CatchesPointer = true;
}
