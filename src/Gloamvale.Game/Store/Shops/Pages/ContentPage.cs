using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops.Pages;

public interface IHighlightableButton
{
    void Highlight(Color color);
}

/// <summary>One of several pages that stand side by side in a scroll area. Its dot and its tab go back to the pool with it.</summary>
public abstract class ContentPage : ElementView
{
    public ShopPageDot? PageDot { get; set; }
    public IHighlightableButton? PageButton { get; set; }

    /// <summary>Null where the page has none, or hides it.</summary>
    public Button? TabButton => PageButton is ButtonView { Root.Shown: true } view ? view.Button : null;

    /// <summary>Where an arrow from its tab leads.</summary>
    public virtual Element Wares => Root;

    public float Width { get; private set; }
    public float ScrollOffsetMin { get; private set; }

    public void CalculateWidth(float scrollOffset) => (ScrollOffsetMin, Width) = (scrollOffset, Root.Measure().X);

    public void Highlight(Color color) => Mark(true, color);

    public void UnHighlight(Color color) => Mark(false, color);

    public override void OnPush()
    {
        PageDot?.Push();
        (PageButton as View)?.Push();
        (PageDot, PageButton) = (null, null);
        base.OnPush();
    }

    private void Mark(bool isChosen, Color color)
    {
        PageDot?.Highlight(isChosen);
        PageButton?.Highlight(color);
    }
}
