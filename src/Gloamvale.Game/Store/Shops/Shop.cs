/*
 * Runs the shop window from opening to closing. Open pauses the game and starts Stock, which waits
 * for the configs, has ShopPages build the pages and ShopShelves fill them, and only then measures
 * and shows them. Button presses come in through the two OnEvent methods, while items call back
 * through IShopCounter. The window's token goes along with each wait, and OnClose undoes what Open
 * began.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Store.Shops.Pages;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;

namespace Gloamvale.Game.Store.Shops;

/// <summary>
/// The members' names are sent to analytics as they are, so renaming one changes what is reported.
/// </summary>
public enum ShopBtn
{
    Back = 0,
    ApplesBalance = 1,
    SeeMore = 6,
    Restore = 7,
}

public interface IShopBtnClick : IEvent<IShopBtnClick, ShopBtn>;

/// <summary>Carries the key of the page whose tab was pressed.</summary>
public interface IShopPageBtnClick : IEvent<IShopPageBtnClick, string>;

/// <summary>What an item may ask of the shop that it stands in.</summary>
public interface IShopCounter
{
    /// <summary>
    /// Fills the shelves anew on pages that stay. The items shown until then go back to the pool,
    /// the one that asks among them, so it should not count on its own state afterwards.
    /// </summary>
    void Rebuild();

    /// <summary>Lets apples that were just gained fly from the item to the balance.</summary>
    void FlyApples(int gained, Element from);
}

/// <summary>Shows one of the record's shops, and holds the game meanwhile. The items do the buying themselves.</summary>
public sealed class Shop(
    ShopView view, IWindowHandler windows, IStoreProvider store, ShopsConfigHolder shops, ShopShelves shelves, GemsHolder gems,
    UiCoinsUpdater coins, InternetCheckerController internet, AnalyticProvider analytics, TimeManager time,
    GlobalDataHolder global) : Controller<ShopView>(view, windows), IShopBtnClick, IShopPageBtnClick, IShopCounter
{
    /// <summary>
    /// Empty until Stock has found the shop, so that handlers can read it without a null check.
    /// </summary>
    private ShopConfig _shop = new();
    /// <summary>
    /// Stays set once the tutorial has played, so reopening this shop doesn't play it again.
    /// </summary>
    private bool _isTutorialShown;

    private ShopPages Pages => ConcreteView.Pages;

    public override void Open(object? openData)
    {
        // No data, data of another type and an empty name all lead to the main shop.
        var name = openData is ShopOpenData { ShopName: [_, ..] given } ? given : ShopsConfigHolder.MainShopName;
        // Removing handlers that were not added does no harm, and doing it first keeps a second
        // Open without a close from adding them twice.
        Follow(false);
        Follow(true);
        time.PauseGame(this);
        ConcreteView.SetShopName(name);
        ShowBalance();
        // Open returns before the goods are there. A failure on the way ends up in the log.
        Stock(name, Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        Follow(false);
        // Items and groups stand on the pages' elements, so they go back to the pool before the
        // pages do.
        shelves.Clear();
        Pages.Clear();
        time.ResumeGame(this);
    }

    public override void Unblock()
    {
        shelves.UpdateInteractableOnButtons();
        ShowBalance();
    }

    /// <summary>
    /// ApplesBalance and SeeMore both lead to the first page beside the main one.
    /// </summary>
    public void OnEvent(ShopBtn button)
    {
        Report(button.ToString());
        if (button == ShopBtn.Back)
            Close();
        else if (button == ShopBtn.Restore)
            store.RestorePurchases(_ => shelves.UpdateInteractableOnButtons());
        else
            Pages.ShowFirstPage();
    }

    /// <summary>
    /// Only reports, since ShopPages has its own handler on the tab that switches the page.
    /// </summary>
    public void OnEvent(string pageKey) => Report(pageKey);

    public void Rebuild() => BuildProducts(Token).Forget(Runtime.Log);

    public void FlyApples(int gained, Element from) =>
        ConcreteView.Purse.FlyIn(coins, ConcreteView.Transform, from.ScreenRect.Center, gained);

    private void Report(string pressed) => analytics.GetEvent<IShopWindowButtonDesignAe>().Publish(Type, pressed);

    private void Follow(bool isFollowing)
    {
        if (isFollowing)
        {
            gems.GemsReduceEvent += ShowBalance;
            internet.OnNoInternetTimeOutEvent += Close;
            store.NotEnoughApples += OnNotEnoughApples;
            return;
        }

        gems.GemsReduceEvent -= ShowBalance;
        internet.OnNoInternetTimeOutEvent -= Close;
        store.NotEnoughApples -= OnNotEnoughApples;
    }

    private async Task Stock(string name, CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => shops.IsInit, token);
        if (shops.GetShopConfig(name) is not { } shop)
        {
            Runtime.Log.Error($"There is no shop \"{name}\".");
            // If the configs were ready, this may still be running inside Open; the frame's wait
            // lets Open finish before the window closes.
            await Runtime.Scheduler.NextFrame(token);
            Close();
            return;
        }

        _shop = shop;
        shelves.Clear();

        // The window is a frame's work, and its goods are another's.
        await Runtime.Scheduler.NextFrame(token);
        // A page with nothing available gets neither a tab nor a dot.
        await Pages.Build(shop.PagesInOrder().Where(page => shops.GetAvailableItems(page).Count > 0), token);
        await BuildProducts(token);
        // Must follow BuildProducts, because scrolling to a page uses the offsets measured there.
        Pages.ShowStart();
        ShowTutorial();
    }

    private async Task BuildProducts(CancellationToken token)
    {
        await shelves.Build(Pages, this, () => ConcreteView.OnButtonClick(ShopBtn.SeeMore), token);
        // The pages' widths depend on their items, so they are measured after each build, and a
        // rebuild measures them again.
        Pages.CalculatePagesWidth();
        ConcreteView.ShowGems(shelves.Sells(SaleType.Gems));
    }

    private void ShowTutorial()
    {
        if (_isTutorialShown || !global.Data.isTutorialActive)
            return;
        // Leaves before the flag is set, so a shop without the tutorial's item doesn't use up the
        // one showing.
        if (shops.GetShopItem(ProductAttribute.TutorialItem) is not { } item || _shop.FindPage(item) is not { } page)
            return;

        _isTutorialShown = true;
        Pages.ShowPage(page.id);
        shelves.PlayTutorialLogic();
    }

    /// <summary>
    /// The default value lets it be called plainly as well as handle GemsReduceEvent. The count
    /// shown is read from the holder, not worked out from the change.
    /// </summary>
    private void ShowBalance(int change = 0)
    {
        ConcreteView.Purse.Count();
        ConcreteView.SetGemCount(gems.GemsCount);
    }

    /// <summary>Leads to the page with apples. The focus is on its tab, so that another press starts neither an ad nor a payment.</summary>
    private void OnNotEnoughApples()
    {
        // ShowPage falls back to the start if no such page was built. The tab is null when it is
        // hidden, and then the focus stays where it was.
        Pages.ShowPage(_shop.notEnoughApplesPageId);
        if (Pages.All.FirstOrDefault(page => page.ShopPanel.id == _shop.notEnoughApplesPageId)?.TabButton is { } tab)
            Runtime.Interface.Focused = tab;
    }
}
