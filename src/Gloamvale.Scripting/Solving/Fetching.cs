using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Solving;

/// <summary>Moves that look first at what the player has already, so that they can be played again after any mishap.</summary>
public static class Fetching
{
    extension(Solver player)
    {
        /// <summary>On the belt and in the backpack.</summary>
        public int Carries(ItemType kind) => player.CountIn(kind, InventoryType.Belt) + player.CountIn(kind, InventoryType.Backpack);

        /// <summary>These moves, unless the condition holds when their turn has come.</summary>
        public IEnumerable Unless(Func<bool> condition, params IEnumerable[] moves) =>
            player.Move(_ => condition() ? player.Wait(0) : moves.SelectMany(move => move.Cast<object?>()));

        /// <summary>
        /// Gets things of a kind until the player carries so many: from the chest, else by these moves, else from where one lies.
        /// </summary>
        public IEnumerable Get(ItemType kind, int amount = 1, params IEnumerable[] moves)
        {
            for (var missing = amount - player.Carries(kind); missing > 0 && player.Carries(kind) < amount; missing--)
            {
                IEnumerable[] fetch = player.CountIn(kind, InventoryType.Chest) > 0
                    ? [player.Stow(kind, InventoryType.Chest, InventoryType.Backpack)]
                    : [.. moves, player.Take($"{kind}")];
                foreach (var frame in fetch.SelectMany(move => move.Cast<object?>()))
                    yield return frame;
            }
        }

        /// <summary>Goes to the chest, and drags one stack into a free cell. The chest itself takes nothing.</summary>
        public IEnumerable Stow(ItemType kind, InventoryType from, InventoryType to) =>
            player.Use("Vis_Chest").Then(() => player.Wait(0.8f))
            .Then(() => player.Move(pilot => player.Drag(pilot, kind, from, to))).Then(() => player.Settle());

        private IEnumerable Drag(Pilot pilot, ItemType kind, InventoryType from, InventoryType to)
        {
            var items = player.Runtime.Need<ItemsHolder>().Items.ToList();
            var stack = items.Find(item => item.Type == kind && item.ContainsInInventory(from))
                ?? throw new ScriptException($"the {from} holds no {kind}");
            var free = Enumerable.InfiniteSequence(0, 1)
                .First(x => !items.Exists(item => item.ContainsInInventory(to) && item.Coord.x == x));
            return pilot.Drag($"{from}{stack.Coord.x + 1}", $"{to}{free + 1}");
        }

        private int CountIn(ItemType kind, InventoryType inventory) =>
            player.Runtime.Need<ItemsHolder>().Items.Where(item => item.Type == kind && item.ContainsInInventory(inventory))
                .Sum(item => item.Count);
    }
}
