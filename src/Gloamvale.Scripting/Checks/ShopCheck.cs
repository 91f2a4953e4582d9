/*
 * Cross-checks the shop and product records and reports each broken link as one sentence. InGame
 * reads both records, gathers the known card and product ids into sets, then looks up the page
 * entries, the items' product ids and the products' payouts. Payouts go through Exists, which
 * relies on the costume ids and house skins held by the instance. If either record can't be read,
 * nothing is reported.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Scripting.Checks;

/// <summary>Every page of a shop lists items that exist, these sell products that exist, and what a product grants exists too.</summary>
public sealed class ShopCheck : IContentCheck
{
    private readonly HashSet<string> _costumes = [.. Wardrobe.Create().SelectMany(character => character.Skins).Select(skin => skin.Id)];
    private readonly HouseSkinSettingsAsset _houses = new();

    public IEnumerable<string> InGame(Runtime runtime)
    {
        var records = new ConfigHolderBase(runtime);
        if (!records.Get(out ShopsConfig shops) || !records.Get(out ProductCatalogConcreteV2 catalogue))
            return [];

        var (items, products) = (shops.items ?? [], catalogue.products ?? []);
        // Pages know an item by its id, and by its storeId only when the id is null or empty. An
        // item with the id "a" and the storeId "b" is found as "a", not as "b".
        var cards = items.Select(item => string.IsNullOrEmpty(item.id) ? item.storeId : item.id).ToHashSet();
        var sold = products.Select(product => product.id).ToHashSet();
        return
        [
            .. from shop in shops.shops ?? []
               from page in shop.Value.pages ?? []
               from id in page.items ?? []
               where !cards.Contains(id)
               select $"The page {page.key} of the shop {shop.Key} lists the item \"{id}\", which is missing.",
            .. from item in items
               from id in new[] { item.storeId, item.relatedStoreItemId }
               where !string.IsNullOrEmpty(id) && !sold.Contains(id)
               select $"A shop's item names the product \"{id}\", which is missing.",
            .. from product in products
               from payout in product.Payouts
               where !Exists(payout)
               select $"The product \"{product.id}\" grants the {payout.id} \"{payout.name}\", which is missing.",
        ];
    }

    /// <summary>
    /// The listed kinds are checked by the payout's name. For the others it is enough that the kind
    /// itself is a defined enum value; their name is not looked at.
    /// </summary>
    private bool Exists(ProductPayout payout) => payout.id switch
    {
        PayoutId.BackPackItem => EnumNames.TryParse(payout.name, out ItemType kind) && kind != ItemType.None,
        PayoutId.BackPackSlot => EnumNames.TryParse(payout.name, out BackpackSlotProductId _),
        PayoutId.Skin => payout.name is not null && _costumes.Contains(payout.name),
        PayoutId.HouseSkin => _houses.IsSkinIdExist(payout.name),
        _ => Enum.IsDefined(payout.id),
    };
}
