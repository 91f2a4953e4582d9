/*
 * Turns the configs of a shop's pages into pooled pages, tabs and dots, and chooses which of the
 * two panels the scroll area shows. OnAttach makes the panels and the strip that the other methods
 * need. After that the order is Build, filling the pages with items, CalculatePagesWidth, and then
 * one of the Show methods, which scroll to measured offsets. Those methods and the tabs' clicks
 * meet in Activate, while PageStrip follows the scrolling.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops.Contents;
using Gloamvale.Game.Store.Shops.Pages;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops;

/// <summary>Two panels in one scroll area: the main page alone, and all others side by side, each with a tab and a dot.</summary>
public sealed class ShopPages(ScrollArea area, Element tabs, Element dots) : Component
{
    private const float Spacing = 28;

    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    private PageStrip<ShopPage> _strip = null!;
    private Element _pagesPanel = null!;

    public event Action<ShopPageData>? TabClicked;

    /// <summary>Null when the shop has none.</summary>
    public ShopPageData? MainPage { get; private set; }

    public Element MainPanel { get; private set; } = null!;

    /// <summary>Without the main page.</summary>
    public IReadOnlyList<ShopPage> All => _strip.Pages;

    /// <summary>
    /// The main page is only noted, as its panel is there already. The others are made one after
    /// another, so tabs and dots stand in the order of the pages given.
    /// </summary>
    public async Task Build(IEnumerable<ShopPageData> pages, CancellationToken token)
    {
        Clear();
        foreach (var page in pages)
        {
            if (page.id == ShopsConfigHolder.MainPageId)
                MainPage = page;
            else
                await CreatePage(page, token);
        }
    }

    public void Clear()
    {
        // Each page takes its dot, tab and extra views back to the pool with it.
        _strip.Clear();
        MainPage = null;
    }

    public void ShowStart() => Activate(isMain: MainPage is not null, All.FirstOrDefault());

    /// <summary>
    /// If the main page is the only one, it stays in view instead of an empty row.
    /// </summary>
    public void ShowFirstPage() => Activate(isMain: All.Count == 0, All.FirstOrDefault());

    /// <summary>For the main page, and for an id that has no page, it shows the start.</summary>
    public void ShowPage(int id)
    {
        if (All.FirstOrDefault(page => page.ShopPanel.id == id) is { } page)
            Activate(isMain: false, page);
        else
            ShowStart();
    }

    public void CalculatePagesWidth() => _strip.Measure();

    protected override void OnAttach()
    {
        // The area's first content becomes the main panel, and the pages' row stays hidden until
        // Activate swaps them.
        MainPanel = area.Content!.LaidOut(new Row(ShopItemsLayoutView.Spacing));
        _pagesPanel = area.AddRow(Spacing).Hidden();
        _strip = new(area, _pagesPanel, Spacing);
    }

    private void Activate(bool isMain, ShopPage? page)
    {
        (MainPanel.Shown, _pagesPanel.Shown, dots.Shown) = (isMain, !isMain, !isMain);
        // Set before GoTo, which lays out the area and sets the scroll position for the content it
        // has then.
        area.Content = isMain ? MainPanel : _pagesPanel;
        _strip.GoTo(isMain ? null : page);
        if (!isMain)
            return;

        // GoTo has just pointed each tab at its own page's wares. While those are hidden, an arrow
        // from any tab has to lead to the main panel, so this comes after it.
        foreach (var other in All)
            other.TabButton?.Page = MainPanel;
    }

    private async Task CreatePage(ShopPageData data, CancellationToken token)
    {
        var page = await _pool.Place<ShopPage>(Const.SHOP_PAGE, _pagesPanel, token);
        // Added before the next wait, so that Clear still finds the page if building stops
        // halfway.
        _strip.Add(page);
        page.Show(data, _sprites);
        page.PageDot = await _pool.Place<ShopPageDot>(Const.SHOP_PAGE_DOT, dots, token);

        var tab = await _pool.Place<ShopPageButton>(Const.SHOP_PAGE_BUTTON, tabs, token);
        page.PageButton = tab;
        tab.Initialize(data.key, data.showBack, () =>
        {
            TabClicked?.Invoke(data);
            Activate(isMain: false, page);
        });

        // The info button comes first in the header, then the config's contents in their order.
        if (!string.IsNullOrEmpty(data.infoButtonName))
            await AddToHeader<ButtonView>(page, new ProductContent { view = data.infoButtonName }, token);
        foreach (var it in (data.contents ?? []).Select(entry => entry.data))
            await AddToHeader<View>(page, new() { view = it.view, offsetX = it.offsetX, offsetY = it.offsetY, scale = it.scale }, token);
    }

    private async Task AddToHeader<TView>(ShopPage page, ProductContent content, CancellationToken token) where TView : View
    {
        // A view that can't be made is logged and left out, and the page keeps its other parts.
        // Other kinds of exception still end the build.
        try
        {
            page.Content.Add(await content.CreateView<TView>(_pool, page.Header, token));
        }
        catch (InvalidDataException error)
        {
            Log.Error($"The shop page {page.ShopPanel.id} lacks a part: {error.Message}");
        }
    }
}
