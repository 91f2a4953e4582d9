using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>give KIND [N]</c>: as if found and not bought, so that a new game or a change of scene treats them as it would.</summary>
public sealed class GiveCommand : IScriptCommand
{
    private const int Most = 1000;

    public string Name => "give";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        var (kind, count) = (line.OneOf<ItemType>(), line.FloatOr(1));
        return kind == ItemType.None || count is < 1 or > Most
            ? throw new ScriptException($"give 1 to {Most} of a real kind")
            : Give(kind, (int)count, runtime);
    }

    private static IEnumerable Give(ItemType kind, int count, Runtime runtime)
    {
        var inventory = runtime.Need<IInventoryProvider>();
        foreach (var frame in runtime.FramesUntil(new(() => inventory.IsInit, () => "the inventory is not built"), seconds: 10))
            yield return frame;

        for (var unit = 0; unit < count; unit++)
        {
            var item = inventory.CreateItem(kind);
            if (!inventory.PlaceInInventory(item))
                inventory.PlaceInInventory(item, InventoryType.Chest);
        }
    }
}
