/*
 * Gives the solver moves that clear its way. Dismiss works on the window that is on top when its
 * first frame is played, with Escape first and a click as the last resort. MakeRoom throws things
 * one by one and checks the pockets again after each.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Solving;

/// <summary>Clears what is in the way of the next move: open windows and full pockets.</summary>
public static class Tidying
{
    private const int MostEscapes = 4;
    private const int MostThrows = 20;

    /// <summary>The last cell on Mars takes the blaster.</summary>
    private static readonly ItemType[] Spare =
        [.. Arsenal.Kinds.Concat(Arsenal.Ammunition.Keys).Except([ItemType.Blaster, ItemType.CryoBattery])];

    private static readonly InventoryType[] Pockets = [InventoryType.Belt, InventoryType.Backpack];

    extension(Solver player)
    {
        /// <summary>Closes the topmost window by Escape. One that insists on an answer gets its last button.</summary>
        public IEnumerable Dismiss()
        {
            var (runtime, windows) = (player.Runtime, player.Runtime.Need<IWindowHandler>());
            var window = windows.GetTopWindow();
            for (var presses = 0; presses < MostEscapes; presses++)
            {
                foreach (var frame in player.Press(Key.Escape).Then(() => player.Wait(0.5f)))
                    yield return frame;
                // Another window on top also counts as success; the caller must dismiss that one
                // in a new call.
                if (windows.GetTopWindow() != window || !windows.HasModalWindows())
                    yield break;
            }

            var buttons = window?.View.Canvas.Object.GetAllInChildren<Button>() ?? [];
            // Only buttons with a click point count, and the last of them wins. Without a window
            // the list is empty and nothing is clicked.
            if (buttons.Select(button => runtime.Interface.ClickPoint(button.Object.Name)).LastOrDefault(at => at is not null) is { } point)
            {
                foreach (var frame in player.Click(point))
                    yield return frame;
            }
        }

        public IEnumerable Click(Vector2 point) =>
            ScriptFrames.Once(() => player.Runtime.Input.FeedPointer(point)).Then(() => player.Press(Key.MouseLeft));

        /// <summary>Throws away what isn't needed, until a cell is free.</summary>
        public IEnumerable MakeRoom()
        {
            var (inventory, items) = (player.Runtime.Need<IInventoryProvider>(), player.Runtime.Need<ItemsHolder>());
            // One free cell in either pocket is enough. After the last allowed throw the move ends
            // without an error, even if both are still full.
            for (var throws = 0; throws < MostThrows && !Pockets.Any(inventory.HasSpace); throws++)
            {
                // False sorts before true, so spare kinds go first and then the smallest stack: a
                // spare stack of 12 is thrown before a single item that isn't spare.
                var spare = items.GetItems(item => item.CanBeTaken() && item.IsThrowable())
                    .MinBy(item => (!Spare.Contains(item.Type), item.Count)) ?? throw new ScriptException("he can spare nothing");
                foreach (var frame in player.Move(pilot => pilot.Hold(spare.Type)).Then(player.PutDown))
                    yield return frame;
            }
        }
    }
}
