/*
 * Supplies the extra views that a shop item can carry, from a countdown to a redirect button. Each
 * handler gives its base a pooled view's name and a default position; the base places the view and
 * then calls Fill, with empty data already turned into null. The picture and the skin model go
 * into the item's Content, the others onto its Card. An InvalidDataException thrown here makes
 * ShopItemFactory log the entry and drop the whole item, not just this view.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Shops.Contents;

/// <summary>Counts down to the date in its data, at which the item leaves the shop.</summary>
public sealed class ProductContentTimer(ViewPool pool) : ProductContentSimple<LabelTimer>(pool, Const.LabelTimer, new(-94, 332))
{
    public override ProductContentType Type => ProductContentType.Timer;

    protected override Task Fill(LabelTimer view, string? data, ShopItem item)
    {
        // Subscribed before the timer starts, so a time-out raised during the start is heard too.
        // Expire only hides the item.
        view.TimerController.OnTimeOut += item.Expire;
        return view.TimerController.StartTimer(data) ? Task.CompletedTask : throw new InvalidDataException($"\"{data}\" is no date.");
    }
}

public sealed class ProductContentSpecialLabel(ViewPool pool)
    : ProductContentSimple<SpecialLabel>(pool, Const.SPECIAL_LABEL_BIG, new(-100, -30))
{
    public override ProductContentType Type => ProductContentType.SpecialLabel;

    protected override Task Fill(SpecialLabel view, string? data, ShopItem item)
    {
        // Without data the label's text is the view name constant itself.
        view.SetText(data ?? Const.SPECIAL_LABEL_BIG);
        return Task.CompletedTask;
    }
}

public sealed class ProductContentInfoButton(ViewPool pool)
    : ProductContentSimple<SkinBoxInfoButtonView>(pool, Const.InfoButton, new(-162, 309))
{
    public override ProductContentType Type => ProductContentType.InfoButtonSkins;
}

public sealed class ProductContentText(ViewPool pool) : ProductContentSimple<TextLocalizedView>(pool, Const.TextLocalizedView, new(75, -75))
{
    public override ProductContentType Type => ProductContentType.Text;

    protected override Task Fill(TextLocalizedView view, string? data, ShopItem item)
    {
        view.TranslationKey = data;
        return Task.CompletedTask;
    }
}

public sealed class ProductContentDiscount(ViewPool pool)
    : ProductContentSimple<LabelDiscountView>(pool, Const.LabelDiscountView, new(77, -145))
{
    public override ProductContentType Type => ProductContentType.Discount;

    protected override Task Fill(LabelDiscountView view, string? data, ShopItem item)
    {
        // Its data is ignored; the discount comes from the item's own record.
        view.SetDiscountPrice(item.ShopItemConfig);
        return Task.CompletedTask;
    }
}

/// <summary>The picture that its data names; without one, that of the skin or item which is sold, or of the product.</summary>
public sealed class ProductContentImage(ViewPool pool, StoreSpriteHolder sprites)
    : ProductContentSimple<ImageView>(pool, Const.ImageView, Vector2.Zero)
{
    public override ProductContentType Type => ProductContentType.Image;

    protected override Element ParentOn(ShopItem item) => item.Content;

    protected override Task Fill(ImageView view, string? data, ShopItem item)
    {
        var config = item.ShopItemConfig;
        // Data wins, and then the switch isn't evaluated, so a named picture also spares an item
        // with empty payouts the exception. Otherwise the first payout decides: a skin or backpack
        // item gives its own name, while any other kind, such as apples, gives the storeId.
        // Without a product or a payout list it is the record's id.
        var name = data ?? config.ProductConcrete?.Payouts switch
        {
            null => config.id,
            [] => throw new InvalidDataException($"ProductConcrete {config.storeId} haven t payouts"),
            [{ id: PayoutId.Skin or PayoutId.BackPackItem } first, ..] => first.name,
            _ => config.storeId,
        };
        sprites.Show(view.Image, name, view.Token);
        // Only a single payout of more than one gets an amount: one payout of 5 shows "x5", while
        // one of 1, or a bundle, sets an empty text that also clears what a reused view showed.
        view.SetAmount(config.ProductConcrete is { Payouts: [{ count: > 1 } only] } ? $"x{only.count}" : "");
        return Task.CompletedTask;
    }
}

/// <summary>The living model of the skin that its data names, or that is sold.</summary>
public sealed class ProductContentNeighborSkin(ViewPool pool, SkinsController skins)
    : ProductContentSimple<NeighborSkinRenderedTexture>(pool, Const.NeighborSkinRenderedTexture, new(0, 50))
{
    public override ProductContentType Type => ProductContentType.NeighborSkin;

    protected override Element ParentOn(ShopItem item) => item.Content;

    protected override async Task Fill(NeighborSkinRenderedTexture view, string? data, ShopItem item)
    {
        // The same id must be found in the list without hidden skins, so naming a hidden skin
        // fails like naming an unknown one.
        var id = data ?? item.ShopItemConfig.GetFirstSkinId() ?? item.ShopItemConfig.storeId;
        var all = skins.GetAllSkinsList(includeHidden: false);
        var index = all.FindIndex(skin => skin.Id == id);
        if (index < 0)
            throw new InvalidDataException($"Cannot build shopItem {item.ShopItemConfig.id}, no such skinID {id} ");

        // The skin's index in that list also chooses its place on the stage, so two different
        // skins of the list pass different indices to ShopPlace.
        var stage = await Pool.PopStage<NeighborSkinRenderer>(Const.NeighborSkinRenderer, SkinStage.ShopPlace(index));
        view.Show(stage);

        // The shop doesn't wait for the model to load.
        stage.SetSkin(all[index]).Forget(view.Runtime.Log);
    }
}

/// <summary>
/// The shape of the redirect's JSON data: the window to open and what is passed to it.
/// </summary>
public struct RedirectButtonData
{
    public WindowType windowType;
    public string? data;
}

/// <summary>A button that opens the window which its data names. An item without a buy button takes it as that.</summary>
public sealed class ProductContentRedirectButton(ViewPool pool, IWindowHandler windows, WindowBuilder builder)
    : ProductContentSimple<BuyButton>(pool, Const.BuyButtonBigGreen, new(-7, -257))
{
    public override ProductContentType Type => ProductContentType.RedirectButton;

    protected override Task Fill(BuyButton view, string? data, ShopItem item)
    {
        // Missing data reads as an empty object, which leaves windowType at its default value. The
        // check below then decides whether that is a window that can be opened, so a bad target
        // fails while the card is built and not at the click.
        var target = Json.Read<RedirectButtonData>(data ?? "{}");
        if (!builder.Contains(target.windowType))
            throw new InvalidDataException($"The redirect \"{data}\" names no window.");

        view.SetTerm("BUTTON_BUY");
        view.Button.Clicked += () => windows.OpenWindow(target.windowType, target.data);
        // Populate runs before the contents, so a buy button made there is kept. If there is none,
        // this one takes its role: the item's setter wires it up, and a press on the card clicks
        // it.
        item.BuyButton ??= view;
        return Task.CompletedTask;
    }
}
