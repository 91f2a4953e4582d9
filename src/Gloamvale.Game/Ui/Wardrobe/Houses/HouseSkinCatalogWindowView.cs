/*
 * Holds a horizontal strip of pages and a row of tabs that lead to them. Build makes the strip, so
 * it has to run before any other method here. CreatePage is then called for each page, and
 * GoToFirstPage once the pages have their content. OnPush empties the strip when the view goes
 * back.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Store.Shops.Pages;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>Pages side by side, each with a tab.</summary>
[WindowTemplate(WindowType.HouseSkinPages, WindowAttribute.Modal)]
public sealed class HouseSkinCatalogWindowView : ViewUi<HouseSkinCatalogWindow, HouseSkinCatalogWindowView.IBtnClick>
{
    /// <summary>
    /// Given to both the scroll area and the page strip, which must agree on the gap for a page's
    /// place to be worked out rightly.
    /// </summary>
    private const float Spacing = 70;

    /// <summary>In this order.</summary>
    public static readonly IReadOnlyList<HouseSkinCatalogPages> HouseSkinCatalogPages =
        [Core.HouseSkinCatalogPages.Offers, Core.HouseSkinCatalogPages.Modes, Core.HouseSkinCatalogPages.Skins];

    [Inject] private readonly ViewPool _viewPool = null!;

    private Element _ownBar = null!;
    private Element _scrollPageTitlesContent = null!;
    private PageStrip<HouseSkinCatalogPage> _pages = null!;
    private Element _pagesPanel = null!;

    public enum ButtonType
    {
        Back = 0,
    }

    public interface IBtnClick : IEvent<IBtnClick, ButtonType>;

    /// <summary>In the place of the wardrobe's rail.</summary>
    public void ShowOwnBar(bool isShown) => _ownBar.Shown = isShown;

    /// <summary>
    /// Both placements are awaited with the view's token. The page joins the strip before its tab
    /// exists, so between the two awaits there is a page that no tab leads to yet.
    /// </summary>
    public async Task<HouseSkinCatalogPage> CreatePage(HouseSkinCatalogPages kind)
    {
        var page = await _viewPool.Place<HouseSkinCatalogPage>(Const.HouseSkinCatalogPage, _pagesPanel, Token);
        _pages.Add(page);
        page.ShopPanel = kind;
        var tab = await _viewPool.Place<ShopPageButton>(Const.HouseSkinCatalogPageButtonView, _scrollPageTitlesContent, Token);
        page.PageButton = tab;
        // The handler holds the page itself and not its index, so the tab stays right however many
        // pages are added later.
        tab.Initialize(Const.HouseSkinCatalogPagesKeys[kind], isShown: true, () => _pages.GoTo(page));
        return page;
    }

    /// <summary>Once all cards are there.</summary>
    public void GoToFirstPage()
    {
        // Measuring comes first, as the jump depends on where the pages lie.
        _pages.Measure();
        _pages.GoTo(_pages.Pages.FirstOrDefault());
    }

    public override void OnPush() => _pages.Clear();

    protected override void Build(Element root)
    {
        // All that lies below the bar is offset by its height: the way out by 20 more, the tabs by
        // 22 and the pages by 130.
        var top = SkinSelectorTopBarView.Height;
        root.AddStageBackdrop().Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(0, top, 0, 0));
        _ownBar = root.Add("Bar").Spanning(Anchor.TopLeft, Anchor.TopRight).Sized(null, top);
        _ownBar.Pivot = Anchor.Top;
        _ownBar.AddImage("Backdrop", color: SkinColors.Ink).Filling();
        _ownBar.AddTitle("HOUSE_GREETING").At(Anchor.Center);
        OnClick(root.AddWayOut("Back", Icons.Left, 88).At(Anchor.TopLeft, 44, top + 20), () => this.Event1(ButtonType.Back));
        _scrollPageTitlesContent = root.AddRow(24).At(Anchor.TopLeft, 170, top + 22);
        var area = root.AddScrollArea("Pages", horizontal: true, spacing: Spacing)
            .Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(26, top + 130, 26, 20));
        _pagesPanel = area.Content!;
        _pages = new(area, _pagesPanel, Spacing);
    }
}
