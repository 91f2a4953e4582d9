/*
 * Tests the house skins from the purchase to the house that stands in the level.
 * HouseSkinSavesHolder keeps what is owned, equipped and seen, SelectSkinDataProvider feeds the
 * catalogue windows and changes the house, and HouseSkinLoader carries the choice over to the
 * neighbour's quarter in the town. The window tests open the catalogue with Open and pick cards
 * with Choose. Tests about saving dispose one game and start another on the same folder.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Wardrobe;
using Gloamvale.Game.Ui.Wardrobe.Houses;
using Gloamvale.Tests.Game.Ui;

namespace Gloamvale.Tests.Game.Store;

public sealed class HouseSkinTests : IDisposable
{
    private const string Winter = "skin_house_winter";

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("""{"sourcesOfBoughtSkins":{"skin_house_winter":"bundle","skin_house_gone":null}}""", true)]
    [InlineData("""{"sourcesOfBoughtSkins":null}""", false)]
    public void ARecordOfAnOlderVersionKeepsItsHousesAndIsNoProgressForTheCloud(string old, bool isOwned)
    {
        // This game runs only so that its save files exist; WriteRecord then replaces their
        // content with the older form.
        using (var older = new TestGame(_folder.Path))
            WriteRecord(older, old);
        using var game = new TestGame(_folder.Path);
        var houses = game.Get<HouseSkinSavesHolder>();

        // The default house counts as owned and equipped although neither record mentions it.
        Assert.Equal((isOwned, true, "SKIN_DEFAULT"),
            (houses.IsSkinBought(Winter), houses.IsSkinBought("SKIN_DEFAULT"), houses.EquippedSkin));
        // The older form has a single text as the source; it is read as a list with that one
        // entry.
        Assert.Equal(isOwned ? ["bundle"] : null, houses.Data.GetSourceOfReceiptData(Winter).sourceOfReceipt);
        // Converting the record must leave the fingerprint alone, or a mere update would look like
        // new progress. A house unlocked below does change it.
        Assert.Equal(Progress(old), Progress(Json.Write(houses.Data)));

        houses.UnlockSkin("skin_house_spring", "bundle");
        Assert.NotEqual(Progress(old), Progress(Json.Write(houses.Data)));

        // Wraps the text as the one file of a snapshot, under the name of the house save, because
        // the fingerprint is taken from snapshots.
        static string Progress(string json) =>
            ProgressFingerprint.Of(new SaveSnapshot { files = [new() { path = "HouseSkinSaveData0.data", json = json }] });
    }

    [Fact]
    public void AHouseIsBoughtPutOnAndKept()
    {
        using (var game = ShopTesting.Start(_folder))
        {
            game.Give(PayoutId.GoldenApple, 60);
            Open(game);
            Choose(game, Const.SKIN_DEFAULT_minecraft);
            game.Test.Click("Buy");
            // The 60 apples do not pay for this house, so they stay and the default remains the
            // one house owned.
            Assert.Equal((60, 1), (game.Apples(), game.Get<HouseSkinSavesHolder>().OwnedSkins.Count));

            // The popup about missing apples has to be closed before the catalogue is used again.
            game.Windows().CloseWindow(WindowType.PopupNotEnoughApples);
            Choose(game, Winter);
            game.Test.Click("Buy");
            // The winter house takes all 60 apples. Buying does not put it on; that needs the
            // click on Change.
            Assert.Equal((0, "SKIN_DEFAULT"), (game.Apples(), game.Get<HouseSkinSavesHolder>().EquippedSkin));
            game.Test.Click("Change");
        }

        using var next = new TestGame(_folder.Path);
        next.LoadShopScene();
        Assert.Equal(Winter, next.Get<HouseSkinSavesHolder>().EquippedSkin);
        // The house was looked at before it was bought, and that too must have been saved.
        Assert.False(next.Get<SelectSkinDataProvider>().HasNewHouseSkins());
        Open(next);
        Assert.Contains(next.Test.Text("skin_house_winter"), next.Test.Texts());
    }

    /// <summary>The catalogue in which the player already owns everything.</summary>
    [Fact]
    public void ASwipeBringsTheNextCardAndStopsAtTheLast()
    {
        using var game = ShopTesting.Start(_folder);
        foreach (var house in game.Get<HouseSkinSettingsAsset>().HouseSkinDatas)
            game.Give(PayoutId.HouseSkin, name: house.id);
        // The houses were given without the catalogue being opened, so they still count as new.
        Assert.True(game.Get<SelectSkinDataProvider>().HasNewHouseSkins());
        Open(game);
        var ids = game.Runtime.Scenes.Active.GetAll<SkinCatalogItemSkinViewV2>().Select(card => card.Entry.Id).ToList();
        Assert.Equal(10, ids.Count);

        var view = game.Runtime.Scenes.Active.GetAll<HouseSkinCatalogWindowViewV2>().Single();
        // The list is scrolled towards its end so that the last cards can be clicked.
        game.Runtime.Input.FeedWheel(new Vector2(0, -30));
        game.Test.Step(2);
        Choose(game, ids[^2]);
        // Starting from the last card but one, the first swipe reaches the last, the second finds
        // no further card and stays, and the third goes back by one.
        foreach (var (way, shown) in new[] { (1, ids[^1]), (1, ids[^1]), (-1, ids[^2]) })
        {
            var middle = game.Runtime.Drawing.ScreenSize * new Vector2(0.7f, 0.5f);
            game.Test.Drag(middle, middle + way * 300 * Vector2.UnitX);
            game.Test.Run(1);
            Assert.Equal(shown, view.FocusedSelectSkinData?.Id);
        }

        var audit = new ScreenAudit(game.Test);
        foreach (var id in ids)
        {
            // Focusing also marks a house as seen, which the check at the end relies on.
            view.SelectSkinDataList.FocusSelectSkinData(view.SelectSkinDataList.First(entry => entry.Id == id));
            view.SetSelectSkinDataList(game.Get<SelectSkinDataProvider>().GetHouseSelectSkinData());
            game.Test.Run(0.5f);
            Assert.Empty(audit.TextFaults());
        }

        game.Test.Press(Key.Escape);
        game.Test.Run(0.5f);
        Assert.Equal("", game.ShownWindows());
        // Closing the window must release the large pictures, the last one included.
        Assert.False(game.Runtime.Content.IsLoaded<Picture>($"Pictures/Houses/{ids[^1]}"));
        Assert.All(ids, id => Assert.True(game.Get<HouseSkinSavesHolder>().GetSeenState(id)));
    }

    [Fact]
    public void TheCardboardHouseDressesBothMenAndTheNextOneGivesThemTheirOwnClothesBack()
    {
        using var game = ShopTesting.Start(_folder);
        var (skins, provider) = (game.Get<SkinsController>(), game.Get<SelectSkinDataProvider>());
        game.Give(PayoutId.HouseSkin, name: Const.SKIN_DEFAULT_minecraft);
        game.Give(PayoutId.HouseSkin, name: Winter);
        skins.UnlockSkin("SKIN_NEIGHBOUR_2_BEE", null);
        skins.EquipSkin(NpcType.Neighbor, skins.GetSkin("SKIN_NEIGHBOUR_2_BEE")!);

        provider.ChangeHouseSkin(Winter);
        // An ordinary house leaves the clothes alone, so the neighbour keeps the bee suit chosen
        // above.
        Assert.Equal("SKIN_NEIGHBOUR_2_BEE SKIN_POLICEMAN_DEFAULT", Worn());
        provider.ChangeHouseSkin(Const.SKIN_DEFAULT_minecraft);
        // This house puts its own suits on both men and blocks changing the neighbour's while it
        // is equipped.
        Assert.Equal("SKIN_NEIGHBOUR_3_PIXELMAN SKIN_POLICEMAN_3_PIXELMAN", Worn());
        Assert.True(provider.IsGameModeBlocksNeighbourSkinChange);
        provider.ChangeHouseSkin(Winter);
        // Leaving the house gives both men their default clothes; the bee suit does not come back.
        Assert.Equal("SKIN_DEFAULT SKIN_POLICEMAN_DEFAULT", Worn());

        string Worn() => $"{skins.GetSelectedSkin(NpcType.Neighbor).Id} {skins.GetSelectedSkin(NpcType.Policeman).Id}";
    }

    [Fact]
    public void APlayerWhoOwnsAllPiecesOfAHouseOwnsTheHouse()
    {
        string[] pieces = ["city_skin_neighbor_building_winter", "city_skin_neighbor_territory_winter", "city_skin_neighbor_decor_winter"];
        using (var game = new TestGame(_folder.Path))
        {
            var (products, houses) = (game.Get<CitySkinProductHolder>(), game.Get<HouseSkinSavesHolder>());
            // Two of the three pieces are not enough. The third, bought below, unlocks the house.
            Array.ForEach(pieces[..2], products.OnBought);
            Assert.False(houses.IsSkinBought(Winter));
            products.OnBought(pieces[2]);
            Assert.True(houses.IsSkinBought(Winter));

            // An older version saved only the pieces and not the house.
            products.Data.boughProducts = [.. pieces.Select(piece => piece.Replace("winter", "summer"))];
        }

        // The summer pieces were written into the data without OnBought, so nothing unlocked their
        // house at that time. The next start has to work it out from the pieces.
        using var next = new TestGame(_folder.Path);
        Assert.True(next.Get<HouseSkinSavesHolder>().IsSkinBought("skin_house_summer"));
    }

    [Fact]
    public void TheRealHouseFollowsTheChoiceButForWhatWasChosenPieceByPiece()
    {
        using var game = ShopTesting.Start(_folder);
        var (houses, town) = (game.Get<HouseSkinSavesHolder>(), game.Get<CitySkinDataHolder>());

        houses.UnlockSkin(Winter, null);
        string[] elements = ["city_skin_neighbor_decor_winter", "city_skin_neighbor_decor_summer", "city_skin_bank_decor_winter"];
        // The rule also works the other way round: the house brings its own piece, but not that of
        // another season or another quarter.
        Assert.Equal([true, false, false], elements.Select(game.Get<CitySkinProductHolder>().IsBought));

        houses.SetEquippedSkin(Winter);
        town.Data.Set(QuarterId.Neighbor, CategoryId.Building, BundleId.Circus);
        // The building was chosen by itself after the house was equipped, so entering the level
        // must not overwrite it; the other two categories follow the house.
        Assert.Equal([BundleId.Circus, BundleId.Winter, BundleId.Winter], EnterLevel());

        // The house is still the one that the player has chosen.
        Assert.True(game.Get<SelectSkinDataProvider>().GetHouseEntry(Winter).IsEquipped);
        // Equipping the same house again is no new choice, and the cardboard house has no look for
        // the town. Neither disturbs what is there.
        houses.SetEquippedSkin(Winter);
        houses.SetEquippedSkin(Const.SKIN_DEFAULT_minecraft);
        Assert.Equal([BundleId.Circus, BundleId.Winter, BundleId.Winter], EnterLevel());
        // An id that no house has clears all three categories, the circus building included.
        houses.SetEquippedSkin("a house that was taken back");
        Assert.Equal([BundleId.None, BundleId.None, BundleId.None], EnterLevel());
        // The default house, in contrast, sets the default look in each category.
        houses.SetEquippedSkin("SKIN_DEFAULT");
        Assert.Equal([BundleId.Default, BundleId.Default, BundleId.Default], EnterLevel());

        // Creating the loader is what applies the equipped house, as happens when a level starts,
        // so the object itself is not needed. The bundles come in the order of the quarter's
        // categories.
        IEnumerable<BundleId> EnterLevel()
        {
            _ = new HouseSkinLoader(houses, town, new CitySkinFacade(town));
            return town.Data.Get(QuarterId.Neighbor).categories!.Select(category => category.bundleId);
        }
    }

    /// <summary>
    /// The catalogue names a house that does not exist, and the log entry about it is allowed here.
    /// The page must still offer the others.
    /// </summary>
    [Theory]
    [MayLog("HouseSkinId: nothing")]
    [InlineData("Back", Winter)]
    [InlineData("", "SKIN_DEFAULT")]
    public void OnTheOlderPagesAHouseIsPutOnWhenOneGoesBack(string way, string worn)
    {
        using var game = ShopTesting.Start(_folder, """
            "HouseSkinCatalogConfig": { "correctParseMarker": true, "HouseSkinCatalogItems": [
              { "id": "SKIN_DEFAULT", "type": "Skins" }, { "id": "nothing", "type": "Skins" }, { "id": "skin_house_winter", "type": "Skins" },
              { "id": "skin_house_winter", "type": "Offers", "isSale": true }] }
            """);
        game.Give(PayoutId.GoldenApple, 60);
        game.Windows().OpenWindow(WindowType.HouseSkinPages);
        game.Test.Run(1);

        game.Test.Click("Buy");
        Assert.Equal(0, game.Apples());
        game.Test.Click("HOUSE_CHOOSE");
        // Choosing a house on these pages only marks it; it is not yet equipped.
        Assert.Equal("SKIN_DEFAULT", game.Get<HouseSkinSavesHolder>().EquippedSkin);
        // Going back with the button puts the marked house on, while closing the window from code
        // leaves the default.
        if (way == "")
            game.Windows().CloseWindow(WindowType.HouseSkinPages);
        else
            game.Test.Click(way);
        Assert.Equal((worn, ""), (game.Get<HouseSkinSavesHolder>().EquippedSkin, game.ShownWindows()));
    }

    /// <summary>
    /// Opens the wardrobe at its house tab and lets it run for a while, so that the cards are there
    /// to be clicked.
    /// </summary>
    private static void Open(TestGame game)
    {
        game.Windows().OpenWindow(WindowType.SkinSelectorTopBar, new SkinSelectorTopBarPopupData(SelectSkinTab.HouseSkin, NpcType.None));
        game.Test.Run(1);
    }

    private static void Choose(TestGame game, string id)
    {
        game.Test.Click(id);
        game.Test.Run(1);
    }

    /// <summary>
    /// The step comes first so that the game has written its files. All files of the house save are
    /// replaced, in the game's own raw format, so that no newer copy is left to be read instead.
    /// </summary>
    private void WriteRecord(TestGame game, string json)
    {
        game.Test.Step();
        foreach (var file in Directory.GetFiles(_folder["AppData"], "HouseSkinSaveData*"))
            File.WriteAllBytes(file, game.Get<IRawDataParser>().FromJson(json));
    }
}
