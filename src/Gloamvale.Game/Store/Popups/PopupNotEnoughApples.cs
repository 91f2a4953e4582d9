/*
 * Shows shop items that help a player who is short of apples, and decides when that window
 * appears. NotEnoughPopupListener opens it on the store's NotEnoughApples event. The controller
 * pauses the game, builds the items one after the other into the view's ProductsRoot, and closes
 * when one is purchased or none could be built. Closing gives up the items and resumes the game.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Store.Shops.Pages;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Popups;

public interface INotEnoughApplesClose : IEvent<INotEnoughApplesClose>;

/// <summary>Offers a few ways to apples, and closes once one has been tried.</summary>
public sealed class PopupNotEnoughApples(
    PopupNotEnoughApplesView view, IWindowHandler windows, ShopItemFactory factory, ShopsConfigHolder shops, IStoreProvider store,
    TimeManager time) : Controller<PopupNotEnoughApplesView>(view, windows), INotEnoughApplesClose
{
    /// <summary>
    /// ClearProducts calls Push only on what is listed here, so each item built must be added.
    /// </summary>
    private readonly List<ShopItem> _items = [];

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        BuildProducts(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        ClearProducts();
        time.ResumeGame(this);
    }

    public void OnEvent() => Close();

    private async Task BuildProducts(CancellationToken token)
    {
        ClearProducts();
        // The filter is lazy: IsBuyAllowed is asked for an item when the loop reaches it, after
        // the earlier ones were built.
        foreach (var config in shops.GetShopItems(ProductAttribute.NotEnoughtApples).Where(config => config.IsBuyAllowed(store)))
        {
            if (await factory.Create(config, ConcreteView.ProductsRoot, token) is not { } item)
                continue;
            _items.Add(item);
            item.ItemPurchased += (_, _, _) => Close();
        }

        // Taken from the items that were really built, as the factory may have returned null for
        // some configs.
        ConcreteView.ShowPriceNote(store.PriceNoteOf(_items.Select(item => item.ShopItemConfig)));
        // Lets a frame pass, so that an empty list doesn't close the window while it is still
        // being opened.
        await Runtime.Scheduler.NextFrame(token);
        if (_items.Count == 0)
            Close();
    }

    private void ClearProducts()
    {
        _items.ForEach(item => item.Push());
        _items.Clear();
    }
}

[WindowTemplate(WindowType.PopupNotEnoughApples, WindowAttribute.Modal)]
public sealed class PopupNotEnoughApplesView : ViewUi<PopupNotEnoughApples, INotEnoughApplesClose>
{
    private Label _priceNote = null!;

    public Element ProductsRoot { get; private set; } = null!;

    /// <summary>
    /// A null term hides the note.
    /// </summary>
    public void ShowPriceNote(string? term) => (_priceNote.Term, _priceNote.Shown) = (term, term is not null);

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("NOT_ENOUGH_APPLES_TITLE", width: 1400);
        ProductsRoot = dialog.Body.AddRow(ShopItemsLayoutView.Spacing);
        _priceNote = dialog.Body.AddNote().Hidden();

        // The window opens in place of what was pressed for: a second press must not start an ad.
        dialog.CloseButton.IsDefault = true;
        OnClick(dialog.CloseButton, this.Event1);
    }
}

/// <summary>Answers a purchase that lacks apples, unless the shop is open and does so itself.</summary>
public sealed class NotEnoughPopupListener(IStoreProvider store, IWindowHandler windows) : IInitializable, IDisposable
{
    public void Initialize() => store.NotEnoughApples += OnNotEnoughApples;

    public void Dispose() => store.NotEnoughApples -= OnNotEnoughApples;

    private void OnNotEnoughApples()
    {
        // The second check keeps a further purchase without enough apples from opening the popup
        // again while it is up.
        if (!windows.IsOpen(WindowType.Shop) && !windows.IsOpen(WindowType.PopupNotEnoughApples))
            windows.OpenWindow(WindowType.PopupNotEnoughApples);
    }
}
