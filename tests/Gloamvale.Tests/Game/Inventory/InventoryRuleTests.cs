/*
 * Checks how the inventory places, merges, shifts and moves items, and how payouts and rentals
 * reach it. A test starts its own TestGame, lays out cells from short strings, acts through the
 * inventory provider and compares the text of Contents() with the expected cells. Saws put in by
 * FillUp take up room but are left out of that text, so a full area reads as empty. The last two
 * tests walk through the item kinds instead and compare the configuration, the factory and the
 * created items.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Tests.Game.Inventory;

public sealed class InventoryRuleTests
{
    /// <summary>
    /// The results rest on a limit of five apples to a stack and a belt of four cells. Apple3
    /// dragged onto Apple4 makes seven, so b0 keeps five and two go on to b1. A belt item dropped
    /// on another kind in the backpack trades places with it, but one from the chest pushes the
    /// belt to the right. When the belt is full, the battery in b3 moves to p0 and does not join
    /// the one in p1. An apple aimed at b0 joins the apples in b2 instead of pushing the gun.
    /// </summary>
    [Theory]
    [InlineData("b0 Apple2, b1 Apple3", "b0", "b1", "b1 Apple5")]
    [InlineData("b0 Apple4, p0 Apple3", "p0", "b0", "b0 Apple5, b1 Apple2")]
    [InlineData("b0 Apple2", "b0", "b0", "b0 Apple2")]
    [InlineData("b0 Apple2, p3 Gun", "b0", "p3", "b0 Gun, p3 Apple2")]
    [InlineData("b0 Gun, p0 Gun", "p0", "b0", "b0 Gun, b1 Gun")]
    [InlineData("b0 Gun, b1 Pan, c0 Apple", "c0", "b0", "b0 Apple, b1 Gun, b2 Pan")]
    [InlineData("b0 Gun, b1 Pan, b2 Cheese, b3 Battery, p1 Battery, c0 Apple", "c0", "b1",
        "b0 Gun, b1 Apple, b2 Pan, b3 Cheese, p0 Battery, p1 Battery")]
    [InlineData("b0 Gun, b2 Apple, c0 Apple", "c0", "b0", "b0 Gun, b2 Apple2")]
    [InlineData("p0 Gun, c0 Apple", "c0", "p0", "p0 Gun, p1 Apple")]
    public void ADraggedItemMergesSwapsOrShifts(string before, string from, string to, string after)
    {
        using var game = new TestGame();
        game.Fill(before);

        Assert.True(game.Inventory.MoveTo(game.At(from), Pockets.Cell(to)));

        Assert.Equal(after, game.Contents());
        // BeltShift may mark an item only while the move runs, so no item may still carry it
        // afterwards.
        Assert.Null(game.Items.GetItemByAttribute(ItemAttribute.BeltShift));
    }

    /// <summary>
    /// The new apple enters at b0 and pushes only as far as the first gap: with b1 free, the pan in
    /// b2 stays put.
    /// </summary>
    [Theory]
    [InlineData("b0 Gun, b2 Pan", "b0 Apple, b1 Gun, b2 Pan")]
    [InlineData("b0 Gun, b1 Pan, b2 Cheese, b3 Battery", "b0 Apple, b1 Gun, b2 Pan, b3 Cheese, p0 Battery")]
    [InlineData("b0 Gun, b1 Apple4", "b0 Gun, b1 Apple5")]
    public void ANewItemPushesTheBeltToTheRightUnlessItJoinsItsKind(string before, string after)
    {
        using var game = new TestGame();
        game.Fill(before);

        Assert.True(game.Inventory.PlaceInInventory(game.Make("Apple")));

        Assert.Equal(after, game.Contents());
    }

    [Fact]
    public void ANewItemIsRefusedWhenAllIsFull()
    {
        using var game = new TestGame();
        game.FillUp(InventoryType.Belt, InventoryType.Backpack);

        Assert.False(game.Inventory.PlaceInInventory(game.Make("Cheese")));
    }

    /// <summary>
    /// One of the eight apples fills p2 up from four to five. The other seven find belt, backpack
    /// and chest full of saws, so the chest grows past c9 and takes them as five and two. The event
    /// is raised once for each of those seven units, not once for the payout.
    /// </summary>
    [Fact]
    public void APayoutTopsUpStacksAndOverflowsIntoAChestThatGrows()
    {
        using var game = new TestGame();
        game.Fill("p2 Apple4");
        game.FillUp(InventoryType.Belt, InventoryType.Backpack, InventoryType.Chest);
        var overflows = 0;
        game.Inventory.PayoutInventoryFullEvent += () => overflows++;

        game.Inventory.Payout(ItemType.Apple, 8);

        Assert.Equal(("p2 Apple5, c10 Apple5, c11 Apple2", 7), (game.Contents(), overflows));
        Assert.All(game.Items.GetItems(ItemType.Apple), stack => Assert.True(stack.HasAttribute(ItemAttribute.Bought)));
        Assert.True(game.Inventory.HasSpace(InventoryType.Chest));
    }

    [Fact]
    public void APayoutIsPaidInFullAlsoWhenAListenerFails()
    {
        using var game = new TestGame();
        game.Inventory.PayoutItemEvent += _ => throw new InvalidOperationException("no ears");

        game.Inventory.Payout(ItemType.Apple, 3);

        // The listener throws for each unit, so three apples leave three exceptions to collect,
        // and they still end up as one stack.
        Assert.Equal(("b0 Apple3", 3), (game.Contents(), game.Test.TakeExceptions().Count));
    }

    /// <summary>
    /// The payout has to come before StartServices here, because the case is a payment that arrives
    /// while there are no cells to put it in.
    /// </summary>
    [Fact]
    public void APayoutBeforeTheInventoryIsBuiltWaitsForIt()
    {
        using var game = new TestGame(startServices: false);
        game.Inventory.Payout(ItemType.Battery, 2);
        game.StartServices();

        Assert.Equal("b0 Battery2", game.Contents());
    }

    [Fact]
    public void AKindIsRentedOnlyOnce()
    {
        using var game = new TestGame();
        game.Inventory.Rent(ItemType.Gun, out var first);
        game.Inventory.Rent(ItemType.Gun, out var second);

        Assert.Equal((ItemAddStatus.AddedToInventory, ItemAddStatus.AlreadyExists, "b0 Gun"), (first, second, game.Contents()));
    }

    /// <summary>
    /// In the first case belt and backpack are full, so the goods from the pantry land in the chest
    /// and the call returns false. In the second the chest is moved into itself, which closes the
    /// gaps and joins Apple2 and Apple2 into Apple4.
    /// </summary>
    [Theory]
    [InlineData("y0 Gun, y1 Pan", InventoryType.Pantry, InventoryType.Belt, false, "c0 Gun, c1 Pan")]
    [InlineData("c3 Apple2, c5 Gun, c7 Apple2", InventoryType.Chest, InventoryType.Chest, true, "c0 Apple4, c1 Gun")]
    public void MovingAWholeAreaLeavesNothingWithoutACell(string before, InventoryType from, InventoryType to, bool fits, string after)
    {
        using var game = new TestGame();
        game.Fill(before);
        game.FillUp(InventoryType.Belt, InventoryType.Backpack);

        Assert.Equal((fits, after), (game.Inventory.MoveInventoryItems(from, to), game.Contents()));
    }

    [Fact]
    public void EveryKindHasItsClassAndEntryAndStacksOnlyIfBothSaySo()
    {
        using var game = new TestGame();
        // The values come sorted, and the range drops the first, which is no real kind.
        foreach (var kind in Enum.GetValues<ItemType>()[1..])
        {
            var conf = game.Get<IConfigHolder>().ItemsConfig.GetConfByItemType(kind);
            var item = game.Get<IItemFactory>().Create(kind);

            Assert.Equal((kind, kind), (conf.type, item.Type));
            // This binds one way only: a kind that the configuration calls collectable needs three
            // triggers, while other kinds may have any number.
            Assert.True(!conf.IsCollectable || item.Triggers.Length == 3, $"{kind} never merges.");
        }
    }

    [Fact]
    public void KeysAndCardsGoWithTheGameWhoseLocksTheyOpen()
    {
        using var game = new TestGame();
        foreach (var kind in Enum.GetValues<ItemType>()[1..])
        {
            // A row may have no view type; the comparison with true then gives false and the kind
            // is skipped.
            if (ItemFactory.RowOf(kind).View?.IsAssignableTo(typeof(KeyView)) == true)
                Assert.True(game.Get<IItemFactory>().Create(kind).HasAttribute(ItemAttribute.Story), $"{kind}");
        }
    }
}
