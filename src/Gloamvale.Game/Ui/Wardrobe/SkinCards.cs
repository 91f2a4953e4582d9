/*
 * Keeps one pooled card for each entry that passes the filter, inside a scrolling grid. Show
 * places missing cards, gives back surplus ones and then fills all of them, so cards are reused
 * for other entries. Clicks on any card are passed on through Clicked. Clear returns every card to
 * the pool when the view goes back.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>The left side of a selector: a card for each entry that passes the filter, and the button that changes it.</summary>
internal sealed class SkinCards
{
    private const float Margin = 44;
    private const float Spacing = 18;

    private readonly List<SkinCatalogItemSkinViewV2> _cards = [];
    private readonly ScrollArea _area;
    private readonly Element _grid;
    private readonly bool _isWide;
    private SkinRarityFilter _filter;

    public SkinCards(Element root, int columns, bool isWide)
    {
        _isWide = isWide;
        var size = isWide ? SkinCatalogItemSkinViewV2.WideSize : SkinCatalogItemSkinViewV2.Size;
        var top = SkinSelectorTopBarView.Height;
        // Two wide columns give 2 * 318 + 18 + 54 = 708, and Right is then 752.
        var width = columns * size.X + (columns - 1) * Spacing + 54;
        Right = Margin + width;
        List = root.Add("Cards").Spanning(Anchor.TopLeft, Anchor.BottomLeft, new Insets(0, top + 94, 0, 20)).Sized(width);
        (List.Pivot, List.Position) = (Anchor.Left, new Vector2(Margin - 18, 0));
        _area = List.AddScrollArea("Scroll").Filling();
        _grid = _area.Content = _area.Add("Grid").LaidOut(new Grid(size, Spacing, columns) { Alignment = Anchor.TopLeft });
        FilterButton = root.AddButton("Filter", null, ButtonKind.Secondary, Icons.Star).Smaller().At(Anchor.TopLeft, Margin, top + 10);
        // Set through the property so that the button gets its caption, which is why the button
        // must be made first.
        Filter = SkinRarityFilter.All;
    }

    public event Action<SelectSkinData>? Clicked;

    public Element List { get; }

    /// <summary>Where the cards end and the rest of the window begins.</summary>
    public float Right { get; }

    public Button FilterButton { get; }

    public IReadOnlyList<SkinCatalogItemSkinViewV2> Shown => _cards;

    public SkinRarityFilter Filter
    {
        get => _filter;
        set
        {
            // Only the value and the caption change here; the cards follow at the next Show.
            _filter = value;
            FilterButton.Caption!.Term = $"WARDROBE_FILTER_{value}";
        }
    }

    public async Task Show(IReadOnlyList<SelectSkinData> entries, ViewPool pool, CancellationToken opening)
    {
        var shown = entries.FilterSelectSkinData(Filter);
        // The count is read anew after each await, as another Show may have added cards meanwhile.
        // With 5 cards and 8 entries, a single call places 3.
        while (_cards.Count < shown.Count)
        {
            var card = await pool.Place<SkinCatalogItemSkinViewV2>(nameof(SkinCatalogItemSkinViewV2), _grid, opening);
            // The card drops its subscribers when it is pushed, so handlers do not pile up on a
            // reused card.
            card.OnSkinDataClick += entry => Clicked?.Invoke(entry);
            _cards.Add(card);
        }

        // There may be too many at once, since two changes can come while cards are being made.
        for (; _cards.Count > shown.Count; _cards.RemoveAt(_cards.Count - 1))
            _cards[^1].Push();
        // Old cards are filled too, because a changed filter or focus can alter what any place
        // shows.
        foreach (var (card, entry) in _cards.Zip(shown))
            card.SetSelectSkin(entry, _isWide);
    }

    /// <summary>Scrolls to the one that is looked at.</summary>
    public void RevealFocused()
    {
        // Finds nothing when the filter hides the focused entry, and the list then stays where it
        // is.
        if (_cards.Find(card => card.Entry.IsFocused) is { } card)
            _area.Reveal(card.Card);
    }

    public void Clear()
    {
        _cards.ForEach(card => card.Push());
        _cards.Clear();
    }
}
