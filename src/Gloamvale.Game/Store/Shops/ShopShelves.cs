/*
 * Fills the shop's pages with items and keeps track of what it placed, so that it can all go back
 * to the pool. Build clears the old goods, sets out the main panel and then each page, and fits
 * the groups at the end. Add makes each item inside the group that GroupFor picks, and listens for
 * its purchase. ShopPages must have built its pages first.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Store.Shops.Pages;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops;

/// <summary>The items of the open shop, in groups of one size on their pages.</summary>
public sealed class ShopShelves(ShopItemFactory factory, ShopsConfigHolder shops, ViewPool pool, IStoreProvider store)
{
    private readonly List<ShopItem> _items = [];
    private readonly List<ShopItemsLayoutView> _groups = [];
    private SeeMoreButton? _seeMore;

    /// <summary>
    /// Looks at the items placed, so it is right only after Build; goods that were turned away
    /// don't count.
    /// </summary>
    public bool Sells(SaleType saleType) => _items.Exists(item => item.ShopItemConfig.ProductConcrete?.saleType == saleType);

    public async Task Build(ShopPages pages, IShopCounter shop, Action seeMore, CancellationToken token)
    {
        Clear();
        if (pages.MainPage is { } main)
        {
            foreach (var config in MainPanelManager.KeepOneOffer(shops.GetAvailableItems(main)))
                await Add(config, pages.MainPanel, shop, validates: false, token);
            // The button to the other pages joins the small items if they come last on the panel,
            // or else gets a small group of its own.
            if (pages.All.Count > 0)
            {
                var group = await GroupFor(isBig: false, pages.MainPanel, token);
                _seeMore = await pool.Place<SeeMoreButton>(Const.SHOP_SEE_MORE_BUTTON, group, token);
                _seeMore.Button.Clicked += seeMore;
            }
        }

        foreach (var page in pages.All)
        {
            var wares = shops.GetAvailableItems(page.ShopPanel);
            foreach (var config in wares)
                await Add(config, page.Items, shop, validates: true, token);
            // The store's note on prices takes the place of the page's own note.
            if (store.PriceNoteOf(wares) is { } note)
                page.ShowNote(note);
        }
        // Fit counts a group's children, so it waits until all items and the button are in place.
        _groups.ForEach(group => group.Fit());
    }

    public void Clear()
    {
        _seeMore?.Push();
        // Items leave before the groups that hold them.
        _items.ForEach(item => item.Push());
        _groups.ForEach(group => group.Push());
        _seeMore = null;
        _items.Clear();
        _groups.Clear();
    }

    public void UpdateInteractableOnButtons() => _items.ForEach(item => item.UpdateButton());

    public void PlayTutorialLogic()
    {
        foreach (var item in _items.Where(item => item.ShopItemConfig.HasAttribute(ProductAttribute.TutorialItem)))
            item.Object.ScaleTo(1.2f, 0.5f).Looped(kind: LoopKind.BackAndForth).Unscaled();
    }

    private async Task Add(ShopItemConfig config, Element panel, IShopCounter shop, bool validates, CancellationToken token)
    {
        if (await factory.Create(config, await GroupFor(config.IsBigIcon(), panel, token), token) is not { } item)
            return;
        // Only items that implement the check can fail it. One that does goes straight back and
        // never enters the list.
        if (validates && item is IShopItemValidate wanted && !wanted.Validate())
        {
            item.Push();
            return;
        }

        _items.Add(item);
        item.Shop = shop;
        // One purchase can change what others may do, so all buttons are updated, even if nothing
        // was bought. Apples fly only after a success: payouts of 50 and 20 golden apples send 70.
        item.ItemPurchased += (_, _, isBought) =>
        {
            UpdateInteractableOnButtons();
            var gained = config.ProductConcrete!.Payouts.Where(payout => payout.id == PayoutId.GoldenApple).Sum(payout => payout.count);
            if (isBought && gained > 0)
                shop.FlyApples(gained, item.Card);
        };
    }

    /// <summary>Items of one size that follow each other on a panel share a group.</summary>
    private async Task<Element> GroupFor(bool isBig, Element panel, CancellationToken token)
    {
        var key = isBig ? Const.SHOP_ITEMS_LAYOUT_BIG : Const.SHOP_ITEMS_LAYOUT_SMALL;
        // Only the last group is considered, which keeps the config's order. Big, big, small, big
        // makes three groups, and a new panel starts a new one.
        if (_groups is not [.., var last] || last.IsBig != isBig || last.Root.Parent != panel)
            _groups.Add(await pool.Place<ShopItemsLayoutView>(key, panel, token));
        return _groups[^1].Root;
    }
}
