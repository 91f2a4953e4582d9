using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Platform;

/// <summary>Tells the player that a purchase has been put off.</summary>
public sealed class StoreExtensionMediator
{
    public StoreExtensionMediator(StoreListener listener, IWindowHandler windows, Runtime runtime) =>
        listener.PurchaseDeferredEvent += product =>
        {
            windows.OpenWindow(WindowType.SimplePopupText, runtime.Texts.Get("POP_PURCHASE_REFUND"));
            runtime.Log.Info("Purchase deferred: " + product.Id);
        };
}
