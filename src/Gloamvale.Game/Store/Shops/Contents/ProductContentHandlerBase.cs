/*
 * Defines how one content entry of a shop item becomes a view on it. The generic base fills in
 * missing settings, places the pooled view, hands it to the item and then lets the subclass fill
 * it.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops.Contents;

/// <summary>Puts one kind of extra view on a shop item.</summary>
public abstract class ProductContentHandlerBase
{
    public abstract ProductContentType Type { get; }

    /// <summary>The view belongs to the item from then on.</summary>
    /// <exception cref="InvalidDataException">The entry makes no sense.</exception>
    public abstract Task Handle(ProductContent content, ShopItem item);
}

public abstract class ProductContentSimple<TView>(ViewPool pool, string defaultViewName, Vector2 defaultPosition)
    : ProductContentHandlerBase where TView : View
{
    protected ViewPool Pool => pool;

    public sealed override async Task Handle(ProductContent content, ShopItem item)
    {
        content.view = string.IsNullOrEmpty(content.view) ? defaultViewName : content.view;
        if (!content.setPos)
        {
            // Zero counts as unset unless setPos is true: with a default of (-94, 332), an entry
            // of (0, 100) lands at (-94, 100).
            content.offsetX = content.offsetX == 0 ? defaultPosition.X : content.offsetX;
            content.offsetY = content.offsetY == 0 ? defaultPosition.Y : content.offsetY;
        }

        var view = await content.CreateView<TView>(pool, ParentOn(item), item.Token);
        // Added before Fill, so that a view whose Fill throws is already the item's and goes back
        // with it.
        item.AddContent(view);
        await Fill(view, content.data is "" ? null : content.data, item);
    }

    protected virtual Element ParentOn(ShopItem item) => item.Card;

    protected virtual Task Fill(TView view, string? data, ShopItem item) => Task.CompletedTask;
}
