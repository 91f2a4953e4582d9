/*
 * Builds the pooled pieces of a shop page: the page with its header and row of goods, the dot and
 * the tab that are lit along with it, and the groups that set items in one row or two. Each Build
 * makes elements that later calls only change, so Show, Highlight and Initialize rely on it having
 * run. ShopPages fills in pages and tabs, while ShopShelves places groups on Items and calls Fit
 * once they are full.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Pages;

[Template]
public sealed class ShopPage : ContentPage
{
    private Image _back = null!;
    private Image _icon = null!;
    private Label _title = null!;
    private Label _note = null!;

    public ShopPageData ShopPanel { get; private set; }

    /// <summary>A row that holds the title, and after it the page's extra views.</summary>
    public Element Header { get; private set; } = null!;

    public Element Items { get; private set; } = null!;

    public override Element Wares => Items;

    /// <summary>The extra views, which go back with the page.</summary>
    public List<View> Content { get; } = [];

    /// <summary>
    /// The key serves as the title's term and as the stem of the note's. Without showBack the
    /// ground is hidden, but the header only turns transparent, so it stays in the column with its
    /// height of 72.
    /// </summary>
    public void Show(ShopPageData data, StoreSpriteHolder sprites)
    {
        (ShopPanel, _title.Term) = (data, data.key);
        // A page with the key "HATS" gets the note "HATS_NOTE" if the texts have that term, and no
        // note otherwise.
        ShowNote(Runtime.Texts.Has(data.key + "_NOTE") ? data.key + "_NOTE" : null);
        (_back.Shown, Header.Opacity, _icon.Shown) = (data.showBack, data.showBack ? 1 : 0, !string.IsNullOrEmpty(data.iconName));
        if (_icon.Shown)
            sprites.Show(_icon, data.iconName, Token);
    }

    /// <summary>What one should know before buying here.</summary>
    public void ShowNote(string? term) => (_note.Term, _note.Parent!.Shown) = (term, term is not null);

    public override void OnPush()
    {
        // The list is the page's own record of these views, so they are pushed before it is
        // cleared. Clearing keeps a reused page from pushing them again.
        Content.ForEach(view => view.Push());
        Content.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        root.LaidOut(new Column(16)).Padded(new Insets(24, 6, 24, 24));
        _back = root.AddImage("Ground", SkinArt.Well).Filling();
        Header = root.Add("Header").LaidOut(new Row(18) { Alignment = Anchor.Left }).Sized(null, 72);
        _icon = Header.AddIcon(Icons.Star, 68);
        _title = Header.AddTitle().With(title => (title.FontSize, title.Wraps) = (46, false));
        // The label fills an element of its own that takes the rest of the header's row. ShowNote
        // hides that element, the label's parent, and not just the label.
        _note = Header.Add("Note").Sized(0, 72).Growing().AddNote().Filling().Aligned(Anchor.Left).With(note => note.FontSize = 26);
        Items = root.AddRow(ShopItemsLayoutView.Spacing).Sized(null, ShopItem.BigSize.Y);
    }
}

[Template]
public sealed class ShopPageDot : ElementView
{
    private Image _selected = null!;

    public void Highlight(bool isHighlighted) => _selected.Shown = isHighlighted;

    protected override void Build(Element root)
    {
        root.Sized(22, 22).AddImage("Dot", SkinArt.Dot, SkinColors.Violet).Filling();
        // The inset of -2 makes the lit dot 26 wide over the plain one's 22, so it covers it.
        _selected = root.AddImage("Selected", SkinArt.Dot, SkinColors.Amber).Filling(-2);
    }
}

[Template]
public sealed class ShopPageButton : ButtonView, IHighlightableButton
{
    /// <summary>
    /// A tab that isn't shown counts as none in ContentPage.TabButton, so neither focus nor arrows
    /// are led to it.
    /// </summary>
    public void Initialize(string? term, bool isShown, Action clicked)
    {
        (Button.Caption!.Term, Root.Shown) = (term, isShown);
        Button.Clicked += clicked;
    }

    public void Highlight(Color color) => Button.Caption!.Color = color;

    protected override Button AddButton(Element root) => root.AddButton("Tab", null, ButtonKind.Secondary).With(tab =>
    {
        (tab.Height, tab.MinSize, tab.Padding) = (84, new Vector2(140, 0), new Insets(24, 4, 24, 4 + SkinArt.Lip));
        (tab.Caption!.Style, tab.Caption.FontSize) = (SkinText.Outlined, 34);
    });
}

/// <summary>Big items in one row, or small ones in two.</summary>
public sealed class ShopItemsLayoutView(bool isBig) : ElementView
{
    public const float Spacing = 18;

    public bool IsBig => isBig;

    /// <summary>Makes it as wide as its items need, and hides it when it has none.</summary>
    public void Fit()
    {
        // Counts what stands in the group now, so it must run after the last item is placed. Five
        // small items give (5 + 1) / 2 = 3 columns, thus rows of three and two; four give 2
        // columns, as the division drops the half.
        var count = Object.Children.Count;
        Root.Shown = count > 0;
        Root.Layout = isBig
            ? new Row(Spacing)
            : new Grid(ShopItem.SmallSize, Spacing, Columns: (count + 1) / 2) { Alignment = Anchor.Top, CentersLastRow = true };
    }

    [Template(Const.SHOP_ITEMS_LAYOUT_BIG)]
    internal static void Big(SceneObject root) => root.Add(new ShopItemsLayoutView(true));

    [Template(Const.SHOP_ITEMS_LAYOUT_SMALL)]
    internal static void Small(SceneObject root) => root.Add(new ShopItemsLayoutView(false));

    /// <summary>
    /// Both kinds take the height of a big item, so groups of either size line up on a page.
    /// </summary>
    protected override void Build(Element root) => root.Sized(null, ShopItem.BigSize.Y);
}
