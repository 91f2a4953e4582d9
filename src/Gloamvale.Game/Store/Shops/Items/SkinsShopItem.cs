/*
 * Sells skins and house skins, singly or in bundles, and pays apples for the parts already owned.
 * The base holds the whole course of a sale; the two subclasses only say what is owned and what it
 * sells for. Purchase notes the owned parts before paying, and ShowAddedEffect, which ShopItem
 * starts after a successful purchase, uses that note to show just the new ones.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Shops.Items;

/// <summary>Sells skins while any of them is missing, and pays apples for those of a bundle that the player has already.</summary>
public abstract class SkinsShopItemBase(bool isBig, PayoutId kind) : ShopItem(isBig), IShopItemValidate
{
    private const float SecondsForCoins = 1;
    private const float SecondsBetweenEffects = 0.7f;

    [Inject] private readonly IApplesHolder _apples = null!;

    /// <summary>
    /// Has to outlive Purchase, because after the payment the new skins are owned too and could no
    /// longer be told from the old.
    /// </summary>
    private string[] _similarSkinIds = [];

    /// <summary>
    /// Needs a product not yet bought, at least one missing skin, and dependency products that
    /// aren't all bought.
    /// </summary>
    protected override bool IsBuyAllowed =>
        ShopItemConfig.ProductConcrete is { IsBought: false } product && Validate() && !Store.IsAllDependencyProductBought(product);

    /// <summary>Says before the purchase how much the player gets back for the parts of a bundle that he owns already.</summary>
    public override void UpdateButton()
    {
        base.UpdateButton();
        if (!IsBuyAllowed || ShopItemConfig.ProductConcrete!.PayoutNames(kind).ToList() is not { Count: > 1 } all)
            return;

        // With three skins, two of them owned and selling for 50 and 70, the text gets 2, 3 and
        // 120 with the apples' sign.
        var owned = all.FindAll(IsOwned);
        if (owned.Count > 0)
            ViewOf<TextLocalizedView>()?.SetTerm("SHOP_BUNDLE_OWNED", owned.Count,
                all.Count, owned.Sum(SellPriceOf) + SaleType.Apples.Sign());
    }

    /// <summary>
    /// False without a product or without payouts of this kind, so such an item counts as having
    /// nothing to offer.
    /// </summary>
    public bool Validate() => ShopItemConfig.ProductConcrete?.PayoutNames(kind).Any(id => !IsOwned(id)) ?? false;

    protected abstract bool IsOwned(string skinId);

    protected abstract int SellPriceOf(string skinId);

    protected override async Task<bool> Purchase(ProductConcrete product, CancellationToken token)
    {
        var similar = _similarSkinIds = [.. product.PayoutNames(kind).Where(IsOwned)];
        if (similar is [])
            return await Pay(product);

        var reward = similar.Sum(SellPriceOf);
        // The apples are added in the granted callback, so they are saved with the skins and not
        // paid when the purchase fails.
        if (!await Pay(product, granted: () => _apples.AddGoldenApples(reward, product: null)))
            return false;

        // From here on the purchase is done; cancelling stops only the popup and the flying
        // apples, not the reward.
        token.ThrowIfCancellationRequested();
        Windows.OpenWindow(WindowType.SellSimilarSkins, new SellSimilarSkinsPopupData(similar, reward));
        // Waits until the popup is closed, so that the apples don't fly behind it.
        await Runtime.Scheduler.While(() => Windows.IsOpen(WindowType.SellSimilarSkins), token);
        Shop?.FlyApples(reward, Card);
        await Runtime.Scheduler.Delay(SecondsForCoins, TimeKind.Real, token);
        return true;
    }

    protected override async Task ShowAddedEffect(ProductConcrete product, CancellationToken token)
    {
        foreach (var id in product.PayoutNames(kind).Except(_similarSkinIds))
        {
            if (await Sprites.GetSprite(id) is { } sprite && !token.IsCancellationRequested)
                AddContent(await Effects.ShowEffect(1, sprite, Content));
            await Runtime.Scheduler.Delay(SecondsBetweenEffects, TimeKind.Real, token);
        }
        // Rebuilt after the last effect, since the effects are drawn on this card.
        Shop?.Rebuild();
    }
}

public sealed class SkinsShopItem(bool isBig) : SkinsShopItemBase(isBig, PayoutId.Skin)
{
    [Inject] private readonly SkinsController _skins = null!;

    protected override bool IsOwned(string skinId) => !_skins.IsSkinLocked(skinId);

    /// <summary>
    /// An unknown skin is worth nothing.
    /// </summary>
    protected override int SellPriceOf(string skinId) => _skins.GetSkin(skinId)?.SellPrice ?? 0;
}

public sealed class HouseSkinsShopItem(bool isBig) : SkinsShopItemBase(isBig, PayoutId.HouseSkin)
{
    [Inject] private readonly HouseSkinSettingsAsset _settings = null!;
    [Inject] private readonly HouseSkinSavesHolder _houses = null!;

    protected override bool IsOwned(string skinId) => _houses.IsSkinBought(skinId);

    protected override int SellPriceOf(string skinId) => _settings.GetSkinById(skinId).sellPrice;
}
