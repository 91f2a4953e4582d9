using Gloamvale.Engine.Texts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

public sealed class ShopReadyWindowValidator(IWindowHandler windows, IStoreProvider store, TextTables texts) : IOpenWindowValidator
{
    public Task<bool> Validate(WindowType type, object? openData)
    {
        var mayOpen = store.IsInit || type is not (WindowType.AdsSaleInfo or WindowType.Shop or WindowType.PopupNotEnoughApples);
        if (!mayOpen)
            windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(texts.Get("SHOP_NOT_READY")));
        return Task.FromResult(mayOpen);
    }
}
