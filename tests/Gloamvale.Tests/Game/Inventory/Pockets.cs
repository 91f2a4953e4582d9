/*
 * Translates between short text and the cells of the inventory for the tests. Cell turns a name
 * into a coordinate, Make and Fill build stacks and put them into the map, and Contents writes the
 * result back in the same notation, so that a test can compare strings.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Tests.Game.Inventory;

/// <summary>Fills and reads the inventory in a short hand: "b0 Apple3" is three apples in the belt's first cell.</summary>
internal static class Pockets
{
    /// <summary>Belt, backpack (p for pack), chest, pantry (y).</summary>
    private const string Areas = "bpcy";

    /// <summary>
    /// The row is ten times the letter's place counted from one: "p3" gives x 3, y 20, and "c10"
    /// gives x 10, y 30.
    /// </summary>
    public static Coord Cell(string name) => new(int.Parse(name[1..]), 10 * (Areas.IndexOf(name[0]) + 1));

    extension(TestGame game)
    {
        public IInventoryProvider Inventory => game.Get<IInventoryProvider>();

        public ItemsHolder Items => game.Get<ItemsHolder>();

        // Null for an empty cell in spite of the declared type.
        public Item At(string cell) => game.Items.GetItem(Cell(cell))!;

        public Item Make(string stack)
        {
            var hasCount = char.IsDigit(stack[^1]);
            var item = game.Inventory.CreateItem(Enum.Parse<ItemType>(hasCount ? stack[..^1] : stack));
            // The item already has one uid, so "Apple3" adds '3' - '1' = 2 more. The count is a
            // single digit; without one nothing is added.
            item.AddUid([.. Enumerable.Range(1, hasCount ? stack[^1] - '1' : 0).Select(unit => $"{item.UId[0]}-{unit}")]);
            return item;
        }

        public void Fill(string contents)
        {
            foreach (var entry in contents.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(' ')))
                game.Get<IMap>().Insert(game.Make(entry[1]), Cell(entry[0]));
        }

        public void FillUp(params InventoryType[] areas)
        {
            var free = areas.SelectMany(game.Get<InventoryMapper>().GetInventorySlots).Where(cell => game.Items.GetItem(cell) is null);
            // The free cells are listed first, because the query reads the same items that Insert
            // adds to.
            foreach (var cell in free.ToList())
                game.Get<IMap>().Insert(game.Make("Saw"), cell);
        }

        /// <summary>Everything in the inventory but saws, which only fill it up.</summary>
        public string Contents() => string.Join(", ", game.Items.GetItems(item => item.IsInInventory() && item.Type != ItemType.Saw)
            .OrderBy(item => (item.Coord.y, item.Coord.x))
            .Select(item => $"{Areas[item.Coord.y / 10 - 1]}{item.Coord.x} {item.Type}{(item.Count > 1 ? item.Count : "")}"));
    }
}
