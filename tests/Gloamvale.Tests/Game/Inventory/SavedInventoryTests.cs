/*
 * Checks what of the inventory survives quitting, damaged data, changes between normal and ghost
 * games, and dropping. The tests about quitting dispose one game and open a second on the same
 * TempFolder, so what they compare has gone through storage. Others change the scene through
 * PocketsAfter, which waits for the change and returns the contents that follow. Items from Payout
 * and Rent belong to the player for good, while those put in by Fill count as found, and much of
 * what is expected turns on that difference.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Player.Progress;

namespace Gloamvale.Tests.Game.Inventory;

public sealed class SavedInventoryTests
{
    /// <summary>
    /// A sound entry, the gun in b0 with three shots left, which must survive next to each damaged
    /// one.
    /// </summary>
    private const string Good = """{ "type": 9, "coord": { "x": 0, "y": 10 }, "addData": "{\"shotsLeft\":3}", "uid": ["gun"] }""";

    [Fact]
    public void EverythingIsWhereItWasLeftAfterQuittingInTheSameFrame()
    {
        using var folder = new TempFolder();
        string left;
        using (var game = new TestGame(folder.Path))
        {
            game.Test.Await(game.Get<InventoryHandler>().AddSlot(BackpackSlotProductId.inventoryslots_20));
            // The saws occupy the chest so that the pan goes in beyond them, at c10. Once they are
            // removed it stands alone there, and must come back to that cell instead of moving up.
            game.FillUp(InventoryType.Chest);
            game.Fill("b2 Gun, p25 Apple3, c10 Pan, y1 Cheese");
            game.Inventory.RemoveItems(ItemType.Saw, ItemAttribute.None);
            game.Test.Step();
            ((GunItem)game.At("b2")).AdditionalData = new GunAdditionalData { shotsLeft = 4 };
            // No frame runs between these last changes and the end of the game, so they are kept
            // only if closing it writes them. InHands must not come back with the gun, but Bought
            // must.
            game.At("b2").AddAttribute(ItemAttribute.InHands | ItemAttribute.Bought);
            left = game.Contents();
        }

        using var again = new TestGame(folder.Path);
        var gun = (GunItem)again.At("b2");
        Assert.Equal((left, 4, ItemAttribute.Bought), (again.Contents(), gun.AdditionalData.shotsLeft, gun.ToContainer().attributes));
        Assert.Equal(20, again.Get<InventoryMapper>().GetInventorySlots(InventoryType.Backpack).Count);
    }

    /// <summary>
    /// An entry is dropped if its kind is unknown, if it has no usable uid, or if its uid is
    /// already taken by the good one. In the second case the null and the repeated "a" fall away,
    /// which leaves two apples. An item whose cell is taken or does not exist goes to the chest, as
    /// with x 15 in a backpack that has not been extended. Extra data that cannot be used does not
    /// cost the item.
    /// </summary>
    [Theory]
    [InlineData("""{ "type": 1, "coord": { "x": 1, "y": 10 }, "uid": [""] }""", "")]
    [InlineData("""{ "type": 1, "coord": { "x": 1, "y": 10 }, "uid": ["a", null, "a", "b"] }""", ", b1 Apple2")]
    [InlineData("""{ "type": 9999, "coord": { "x": 1, "y": 10 }, "uid": ["a"] }""", "")]
    [InlineData("""{ "type": "Banana", "uid": 7 }, null, 5, {}""", "")]
    [InlineData("""{ "type": 1, "coord": { "x": 0, "y": 10 }, "uid": ["a"] }""", ", c0 Apple")]
    [InlineData("""{ "type": 1, "coord": { "x": 2147483647, "y": 30 }, "uid": ["a"] }""", ", c0 Apple")]
    [InlineData("""{ "type": 1, "coord": { "x": 15, "y": 20 }, "uid": ["a"] }""", ", c0 Apple")]
    [InlineData("""{ "type": 9, "coord": { "x": 1, "y": 10 }, "uid": ["gun"] }""", "")]
    [InlineData("""{ "type": 10, "coord": { "x": 1, "y": 10 }, "addData": "{ oops", "uid": ["a"] }""", ", b1 Blaster")]
    [InlineData("""{ "type": 1, "coord": { "x": 1, "y": 10 }, "addData": "{\"$type\":\"System.Object\"}", "uid": ["a"] }""", ", b1 Apple")]
    public void ADamagedEntryCostsNoMoreThanItself(string entry, string kept)
    {
        using var game = new TestGame(startServices: false);
        // Saved before the services start, because the inventory is built from this data when they
        // do.
        game.Get<InventoryDataHolder>().Save(Json.Read<InventoryDto>($$"""{ "items": [{{Good}}, {{entry}}] }"""), DifficultyMode.Normal);

        game.StartServices();

        Assert.Equal(("b0 Gun" + kept, 3), (game.Contents(), ((GunItem)game.At("b0")).AdditionalData.shotsLeft));
    }

    [Fact]
    public void AGhostGameHasPocketsOfItsOwnAndTheMenuNeverTouchesThem()
    {
        using var game = new TestGame();
        var (progress, scenes) = (game.Get<GameProgressCtrl>(), game.Get<SceneController>());
        game.Load(Scenes.LoadingScene);
        game.Load(Scenes.MenuScene);
        game.Fill("p0 Gun");

        game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Ghost);
        // Ghost is chosen, but the menu is still open, so the pan joins the normal pockets.
        game.Inventory.Payout(ItemType.Pan, 1);
        Assert.Equal("b0 Pan, p0 Gun", game.Contents());

        Assert.Equal("", Go(progress.StartGhostMode));
        game.Fill("b1 Apple");
        Assert.Equal("b0 Pan, p0 Gun", Go(scenes.LoadMainMenu));
        Assert.Equal("b1 Apple", Go(() => progress.ContinueLevel(Scenes.Level1)));
        // Continuing brought the apple back, while a new ghost game begins with nothing.
        Assert.Equal("", Go(progress.StartGhostMode));
        Assert.Equal(2, game.Get<InventoryDataHolder>().Load(DifficultyMode.Normal).items.Length);

        string Go(Action change) => PocketsAfter(game, change);
    }

    /// <summary>
    /// The gun, the ice traps and the rented katana pass to the normal pockets, and the cheese,
    /// which was only found, is lost. If the player quits inside the ghost game, this has to happen
    /// by the next start. They are moved, not copied: a further ghost game starts empty.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasPaidForInAGhostGameOutlastsIt(bool quitsInIt)
    {
        using var folder = new TempFolder();
        var game = new TestGame(folder.Path);
        game.Load(Scenes.LoadingScene);
        game.Fill("b0 Pan");
        game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Ghost);
        PocketsAfter(game, game.Get<GameProgressCtrl>().StartGhostMode);
        game.Fill("b2 Cheese");
        game.Inventory.Payout(ItemType.Gun, 1);
        game.Inventory.Payout(ItemType.IceTrap, 2);
        game.Inventory.Rent(ItemType.Katana, out _);

        if (!quitsInIt)
            PocketsAfter(game, game.Get<SceneController>().LoadMainMenu);
        game.Dispose();

        using var next = new TestGame(folder.Path);
        next.Load(Scenes.LoadingScene);
        Assert.Equal("b0 Pan, b1 IceTrap2, b2 Gun, c0 Katana", next.Contents());
        Assert.Equal("", PocketsAfter(next, next.Get<GameProgressCtrl>().StartGhostMode));
        Assert.Equal("b0 Pan, b1 IceTrap2, b2 Gun, c0 Katana", PocketsAfter(next, next.Get<SceneController>().LoadMainMenu));
    }

    /// <summary>
    /// Ice trap and katana are owned and left lying, so they return to the chest. The frozen apple
    /// was paid for too, but is used up by the throw. Gun and cheese were only found and stay lost.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatHeOwnsAndLeavesLyingComesBackToTheChestAndWhatIsUsedUpDoesNot(bool quits)
    {
        using var folder = new TempFolder();
        var game = new TestGame(folder.Path);
        game.Load(Scenes.LoadingScene);
        var he = new Handler(game);
        game.Inventory.Payout(ItemType.IceTrap, 1);
        game.Inventory.Payout(ItemType.FrozenApple, 1);
        game.Inventory.Rent(ItemType.Katana, out _);
        game.Fill("b3 Gun, p5 Cheese");
        foreach (var kind in new[] { ItemType.IceTrap, ItemType.FrozenApple, ItemType.Katana, ItemType.Gun, ItemType.Cheese })
        {
            game.Test.Await(he.References.DropItem(game.Items.GetItem(kind)!, forceThrow: true));
            game.Test.Run(1);
        }

        Assert.Equal("", game.Contents());
        // Empty pockets alone would not show that the frozen apple is gone for good; it must not
        // lie in the world either.
        Assert.DoesNotContain(he.Shown, view => view.ItemType == ItemType.FrozenApple);
        if (!quits)
        {
            PocketsAfter(game, game.Get<SceneController>().LoadMainMenu);
            Assert.Equal("c0 IceTrap, c1 Katana", game.Contents());
        }

        game.Dispose();
        using var next = new TestGame(folder.Path);
        Assert.Equal("c0 IceTrap, c1 Katana", next.Contents());
    }

    /// <summary>
    /// Picking the gun up and dropping it again must not cost it the mark of ownership. The second
    /// Drop looks in b0 again, so the gun has to return to that cell.
    /// </summary>
    [Fact]
    public void AThingThatHeOwnsComesBackThoughItWasDroppedTwice()
    {
        using var game = new TestGame();
        game.Load(Scenes.LoadingScene);
        var he = new Handler(game);
        game.Inventory.Payout(ItemType.Gun, 1);
        Drop();
        he.References.AddToInventory(Assert.Single(he.Shown), blockPush: false);
        Drop();

        Assert.Equal("c0 Gun", PocketsAfter(game, game.Get<SceneController>().LoadMainMenu));

        void Drop()
        {
            game.Test.Await(he.References.DropItem(game.At("b0"), forceThrow: true));
            game.Test.Run(1);
        }
    }

    /// <summary>
    /// Runs the change, waits until the controller has finished it and loads the level that it then
    /// names as active. Only after that are the contents those of the new scene.
    /// </summary>
    private static string PocketsAfter(TestGame game, Action change)
    {
        var scenes = game.Get<SceneController>();
        change();
        game.Test.Until(() => !scenes.IsChangingScene);
        game.Load(scenes.ActiveLevelName!);
        return game.Contents();
    }
}
