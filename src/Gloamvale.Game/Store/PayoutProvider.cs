/*
 * Turns payouts into calls on the services that keep apples, items, skins, premium days and the
 * like. GivePayout serves gifts, which have no product, and Grant serves purchases; both run
 * through the same loop, which hands over one payout at a time. For a single payout, null means
 * refused and a list, even an empty one, means given. The loop counts both outcomes, gathers the
 * item stacks, and opens skin boxes at the end.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Store;

/// <summary>Hands each payout to the service that owns its kind. A bad payout costs only itself and a log line.</summary>
public sealed class PayoutProvider(
    IApplesHolder apples, ItemPayouts items, AdvertisementActivator ads, PremiumHolder premium, HouseSkinSavesHolder houses,
    SkinsController skins, CitySkinProductHolder citySkins, Log log) : IPayoutProvider
{
    /// <summary>
    /// With no product, skins count as prizes, and city skins are refused, since they are found by
    /// the product's id. Refusals show only in the log, as the result is dropped.
    /// </summary>
    public void GivePayout(string? source, IEnumerable<ProductPayout> payouts) => Give(payouts, null, source);

    /// <summary>The stacks that now hold what was bought; null when not one of the product's payouts could be given.</summary>
    /// <param name="isRepeat">Only what can be had no more than once is given again.</param>
    public IReadOnlyCollection<Item>? Grant(ProductConcrete product, bool isRepeat) =>
        Give(isRepeat ? product.Payouts.Where(MayBeRepeated) : product.Payouts, product, product.id);

    /// <summary>
    /// Goods that add up, such as apples or premium days, are left out, because a repeat would hand
    /// them out a second time.
    /// </summary>
    private static bool MayBeRepeated(ProductPayout payout) =>
        payout.id is PayoutId.Skin or PayoutId.HouseSkin or PayoutId.DisableAds or PayoutId.BackPackSlot;

    private HashSet<Item>? Give(IEnumerable<ProductPayout> payouts, ProductConcrete? product, string? source)
    {
        var hasBoxes = false;
        var given = 0;
        var refused = 0;
        // A set, so a stack that two payouts have filled is listed once.
        var stacks = new HashSet<Item>();
        foreach (var payout in payouts)
        {
            hasBoxes |= payout.id is PayoutId.NeighborSkinBox or PayoutId.PolicemanSkinBox;
            IEnumerable<Item>? items = null;
            // If Give throws, the assignment never happens and items stays null, so the payout
            // counts as refused.
            log.Guard(payout, each => items = Give(each, product, source));
            (given, refused) = items is not null ? (given + 1, refused) : (given, refused + 1);
            stacks.UnionWith(items ?? []);
        }

        // Waits for the end of the loop, so the boxes of all payouts have been added and are
        // opened in one go.
        if (hasBoxes)
            skins.TryOpenRemainingSkinboxes();
        // One success among three payouts is enough for a result. No payouts at all also give an
        // empty set and not null, as when a product of apples alone is repeated and every payout
        // has been filtered out.
        return given > 0 || refused == 0 ? stacks : null;
    }

    /// <summary>Null when it can't be given.</summary>
    private IEnumerable<Item>? Give(ProductPayout payout, ProductConcrete? product, string? source)
    {
        // A count of 0 passes this check and goes on to the service.
        if (payout.count < 0)
        {
            log.Error($"Cannot add payout. {payout.id} has the count {payout.count}");
            return null;
        }

        switch (payout.id)
        {
            // These are had by owning the product.
            case PayoutId.None or PayoutId.GhostMode or PayoutId.GoldenVexelPass:
                // Counts as given although nothing is done, so a product with only such a payout
                // does not come back as null.
                break;
            case PayoutId.CitySkinElement when product is not null:
                citySkins.OnBought(product.id);
                break;
            // An id that names no bundle fails the condition and ends in the default case, as an
            // error and a refusal.
            case PayoutId.CitySkinBundle when product is not null && IdParser.BundleOf(product.id) is { } bundle:
                citySkins.OnBundleBought(bundle);
                break;
            case PayoutId.GoldenApple:
                apples.AddGoldenApples(payout.count, product);
                break;
            case PayoutId.DisableAds:
                ads.DisableAds();
                break;
            case PayoutId.NeighborSkinBox:
                skins.AddSkinBoxCount(NpcType.Neighbor, payout.count);
                break;
            case PayoutId.PolicemanSkinBox:
                skins.AddSkinBoxCount(NpcType.Policeman, payout.count);
                break;
            case PayoutId.Skin:
                log.Info("Unlock skin: " + payout.name);
                if (product is null)
                    skins.ReceivePrize(payout.name, source);
                else
                    skins.UnlockSkin(payout.name, source);
                break;
            case PayoutId.BackPackSlot:
                // Slots fill no stack that could be listed, so success is an empty list.
                return items.GiveSlots(payout, product) ? [] : null;
            case PayoutId.BackPackItem:
                // The only case that can add stacks to the result.
                return items.GiveItems(payout, product);
            case PayoutId.PremiumDay:
                premium.BuyPremiumDay(payout.count);
                break;
            case PayoutId.HouseSkin:
                houses.UnlockSkin(payout.name, source);
                break;
            default:
                log.Error($"Specified payout id argument was out of the range of valid values: {payout.id}");
                return null;
        }

        // Reached by each case that breaks: the payout was given, but there is no stack to report.
        return [];
    }
}
