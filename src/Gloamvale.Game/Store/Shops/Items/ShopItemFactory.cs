/*
 * Turns a shop record into a finished card and registers the templates such cards are made from.
 * Create takes a card from the pool, lets it populate itself, runs the matching handler for each
 * content entry, and updates the button last. A card that isn't finished goes back to the pool,
 * whichever way the method is left.
 */
using System.Text.Json;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Store.Shops.Contents;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops.Items;

/// <summary>Builds the card of an entry of the shops' record, with all its contents.</summary>
public sealed class ShopItemFactory(ViewPool pool, IReadOnlyList<ProductContentHandlerBase> handlers, Log log)
{
    /// <summary>Null for an entry that makes no sense, which is logged.</summary>
    public async Task<ShopItem?> Create(ShopItemConfig config, Element parent, CancellationToken token)
    {
        // Non-null means that this method still owns the card. It is set to null at the hand-over,
        // so the finally block pushes back only a card that failed or was cancelled.
        ShopItem? item = null;
        try
        {
            item = await pool.Place<ShopItem>(ViewNameOf(config), parent, token);
            await item.Populate(config);
            foreach (var entry in config.contents ?? [])
            {
                // An unknown type costs only its own view; the card is still built.
                if (handlers.FirstOrDefault(each => each.Type == entry.type) is { } handler)
                    await handler.Handle(entry.data, item);
                else
                    log.Error("Wrong ShopItem content: " + entry.type);
            }

            token.ThrowIfCancellationRequested();
            // Must follow the contents: it writes notes onto the picture and sets the state of a
            // redirect button, and both are made by handlers.
            item.UpdateButton();
            (var whole, item) = (item, null);
            return whole;
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            // Bad data ends here as null, so a caller can go on with other entries. Other
            // exceptions, cancellation among them, pass on to the caller after the card is pushed.
            log.Error($"The shop item \"{config.id}\" was passed by. {error.Message}");
            return null;
        }
        finally
        {
            item?.Push();
        }
    }

    /// <summary>
    /// The order of the arms matters: items paid by ads or rent get the timer card even if the
    /// record names a view of its own. For the rest a non-empty name wins, and the size decides
    /// last.
    /// </summary>
    private static string ViewNameOf(ShopItemConfig config) => (config, config.IsBigIcon()) switch
    {
        ({ ProductConcrete.saleType: SaleType.ForAds or SaleType.Rent }, var isBig) =>
            isBig ? Const.TimerShopItemBigNew : Const.TimerShopItemSmallNew,
        ({ view.view: [_, ..] own }, _) => own,
        (_, var isBig) => isBig ? Const.ShopItemBigNew : Const.ShopItemSmallNew,
    };
}

/// <summary>
/// Registers the names that ViewNameOf returns by default, and further ones that a record can name
/// in its view.
/// </summary>
public sealed class ShopItemTemplates : ITemplateSet
{
    public void AddTo(ContentCatalog content)
    {
        Add(Const.ShopItemBigNew, Const.ShopItemSmallNew, isBig => new ShopItem(isBig));
        Add(Const.TimerShopItemBigNew, Const.TimerShopItemSmallNew, isBig => new TimerShopItem(isBig));
        Add("SkinsShopItemBig", "SkinsShopItemSmall", isBig => new SkinsShopItem(isBig));
        Add("HouseSkinsShopItemBig", "HouseSkinsShopItemSmall", isBig => new HouseSkinsShopItem(isBig));

        content.AddTemplate(nameof(SpecialToolShopItem), root => root.Add<SpecialToolShopItem>());

        void Add(string big, string small, Func<bool, ShopItem> make)
        {
            content.AddTemplate(big, root => root.Add(make(true)));
            content.AddTemplate(small, root => root.Add(make(false)));
        }
    }
}
