/*
 * Drives shop, costume and payout views inside a game that ShopTesting.Start builds on a temporary
 * folder, in the first test with records given as JSON. The tests click or create the views
 * directly, let game time run, and then compare apples, character models or the texts on the
 * screen. xUnit builds a new instance for each test, so no folder is shared, and the game is
 * disposed before its folder because it is a using local of the test.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Rewards;

namespace Gloamvale.Tests.Game.Store;

/// <summary>The shop's views that only other records than the built-in ones use.</summary>
public sealed class SpareViewTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void AHouseBundlePaysForTheHouseThatIsOwnedAndThenLeavesTheShop()
    {
        using var game = ShopTesting.Start(_folder, """
            "ProductCatalogConcreteV2": { "correctParseMarker": true, "products": [{ "id": "houses", "saleType": "Apples", "price": 10,
              "payouts": [{ "id": "HouseSkin", "name": "old" }, { "id": "HouseSkin", "name": "new" }] }] },
            "ShopsConfig": { "correctParseMarker": true, "shops": { "MainShop": { "pages": [{ "id": 2, "items": ["houses"] }] } },
              "items": [{ "storeId": "houses", "title": "MENU_SHOP", "view": { "view": "HouseSkinsShopItemSmall" } }] }
            """);
        // The price for giving back a house comes from these settings and not from the product, so
        // "old" has to be entered here before the bundle is shown.
        game.Get<HouseSkinSettingsAsset>().HouseSkinDatas.Add(new("old", sellPrice: 4, customTitleKey: "MENU_SHOP"));
        game.Give(PayoutId.HouseSkin, name: "old");
        game.Give(PayoutId.GoldenApple, 10);
        game.OpenShop();

        game.Test.Click("houses");
        game.Test.Click("Sell");
        game.Test.Run(3);

        // The bundle takes all 10 apples and the owned house brings back 4, so 10 - 10 + 4 = 4
        // remain.
        Assert.Equal((4, true, 0), (game.Apples(), game.Get<HouseSkinSavesHolder>().IsSkinBought("new"), game.Cards().Count));
    }

    [Fact]
    public void ALockedCostumeAtTheFrontMovesForAMomentAndItsModelIsAsNewForTheNextStage()
    {
        using var game = ShopTesting.Start(_folder);
        var (pool, locked) = (game.Get<ViewPool>(), game.Get<SkinsController>().GetSkin("SKIN_NEIGHBOUR_1_BATH")!);
        var slot = game.Test.Await(pool.PopStage<SkinCatalogNeighbour>(nameof(SkinCatalogNeighbour), SkinStage.ShopPlace(0)));

        game.Test.Await(slot.SetSkin(locked, isFrontNeighbour: true));
        var model = slot.CurrentCharacterSkin!;
        Assert.Equal(1, model.AnimatorController.Speed);
        // The locked model starts at speed 1 and has to stand still two seconds later.
        game.Test.Run(2);
        Assert.Equal(0, model.AnimatorController.Speed);

        // Pushing the slot frees its model, and the next stage gets that same instance. Its speed
        // must be back at 1, or the costume would be frozen there too.
        slot.Push();
        var next = game.Test.Await(pool.PopStage<RenderCharacterUi>(nameof(RenderCharacterUi), SkinStage.ShopPlace(1)));
        game.Test.Await(next.CreateSkin(locked, new RenderCharacterUiSetting(Picture.ForCamera(8, 8), null, Vector3.Zero)));
        Assert.Equal((model, 1), (next.CurrentCharacterSkin, model.AnimatorController.Speed));
    }

    [Fact]
    public void RowsShowTheirPayoutAndAnEncodedTaskGivesNothingAway()
    {
        using var game = ShopTesting.Start(_folder);
        var list = game.Runtime.Scenes.Active.Add("List").Add(new Canvas());
        var payout = new ProductPayout { id = PayoutId.BackPackItem, name = nameof(ItemType.Shovel), count = 3 };

        game.Test.Await(game.Get<PayoutItem.Factory>().Create(payout, list));
        game.Test.Await(game.Get<PayoutItemInfo.Factory>().Create(payout, list));
        game.Test.Await(game.Get<ViewPool>().Place<TaskItem>(nameof(TaskItem), list)).EncodeTaskDescription("Find the key");
        game.Test.Step();

        // The texts come in the order in which the rows were made. The pattern allows neither
        // spaces nor small letters, so the readable task can't pass.
        Assert.Collection(
            game.Test.Texts(),
            count => Assert.Equal("x 3", count),
            name => Assert.Equal(game.Test.Text("ITEM_SHOVEL"), name),
            task => Assert.Matches("^[A-Z2-7]{10,11}$", task));
    }
}
