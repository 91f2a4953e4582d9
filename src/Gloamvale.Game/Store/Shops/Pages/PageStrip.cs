using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Pages;

/// <summary>Pages side by side in a scroll area. The one in view has its tab and its dot lit.</summary>
public sealed class PageStrip<TPage> where TPage : ContentPage
{
    private readonly List<TPage> _pages = [];
    private readonly ScrollArea _area;
    private readonly Element _panel;
    private readonly float _spacing;
    private float _width;
    private TPage? _lit;

    /// <param name="area">May show something else for a time.</param>
    /// <param name="panel">The row in which the pages stand.</param>
    /// <param name="spacing">That row's.</param>
    public PageStrip(ScrollArea area, Element panel, float spacing)
    {
        (_area, _panel, _spacing) = (area, panel, spacing);
        area.Scrolled += OnScrolled;
        area.Revealed += OnRevealed;
    }

    public IReadOnlyList<TPage> Pages => _pages;

    public void Add(TPage page) => _pages.Add(page);

    public void Clear()
    {
        _pages.ForEach(page => page.Push());
        _pages.Clear();
    }

    /// <summary>Once the pages have all that they show.</summary>
    public void Measure()
    {
        _width = 0;
        foreach (var page in _pages)
        {
            page.CalculateWidth(_width);
            _width += page.Width + _spacing;
        }
    }

    /// <param name="page">Null for the start, with no page lit.</param>
    public void GoTo(TPage? page)
    {
        _area.Velocity = 0;
        _area.LayOutNow();
        _area.SetSilently(page?.ScrollOffsetMin ?? 0);
        Light(page);
    }

    private void OnScrolled()
    {
        if (_area.Content != _panel)
            return;

        var place = Maths.Clamp01(_area.Fraction) * _width;
        if (_pages.FindLast(page => page.ScrollOffsetMin <= place) is var page && page != _lit)
            Light(page);
    }

    /// <summary>LB and RB go on from the page with the focus, though another one may begin at the edge of the screen.</summary>
    private void OnRevealed(Element element)
    {
        if (_pages.Find(page => element.Object.IsWithin(page.Object)) is { } page && page != _lit)
            Light(page);
    }

    private void Light(TPage? chosen)
    {
        foreach (var page in _pages)
        {
            page.TabButton?.Page = page.Wares;
            if (page == chosen)
                page.Highlight(SkinColors.Amber);
            else
                page.UnHighlight(SkinColors.Cream);
        }

        _lit = chosen;
        _pages.Select(page => page.TabButton).OfType<Button>().BringToFront(chosen?.TabButton);
    }
}
