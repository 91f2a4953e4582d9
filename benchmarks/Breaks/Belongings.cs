using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Store.Platform;
using Gloamvale.Scripting;
using BackendServicesFacade = Gloamvale.Game.Core.Config.BackendServicesFacade;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>Lists what a player owns: apples, items, costumes, houses, products and rewards.</summary>
internal static class Belongings
{
    /// <summary>Starts the game's services on these saves, without a scene.</summary>
    public static List<string> In(string folder)
    {
        using var runtime =
            new Runtime(new RuntimeOptions { DataFolder = folder, ContentFolder = ContentFolder.Find(), IsRepeatable = true });
        using var scope = runtime.Enter();
        GameSetup.Start(runtime);
        runtime.Need<BackendServicesFacade>().Init();
        while (!runtime.Need<IConfigHolder>().IsInit || !runtime.Need<IInventoryProvider>().IsInit)
            runtime.Step(Clock.FixedStep);
        return Of(runtime);
    }

    /// <param name="leftOut">Items whose number differs from run to run.</param>
    public static List<string> Of(Runtime runtime, params IEnumerable<ItemType> leftOut)
    {
        var (inventory, skins) = (runtime.Need<IInventoryProvider>(), runtime.Need<SkinsController>());
        List<string> lines = [$"{runtime.Need<IApplesHolder>().GetGoldenApplesCount()} golden apples"];
        lines.AddRange(Enum.GetValues<ItemType>().Except(leftOut)
            .Select(kind => (Kind: kind, Count: inventory.GetInventoryItemsCount(kind))).Where(item => item.Count > 0)
            .Select(item => $"{item.Count} {item.Kind}"));

        // Boxes count like costumes, as the next start opens them.
        foreach (var man in (NpcType[])[NpcType.Neighbor, NpcType.Policeman])
            lines.Add($"{skins.GetUnlockedSkins(man).Count + runtime.Need<SkinsDataHolder>().GetBoxCount(man)} costumes "
                + $"for the {man}, also in boxes");
        lines.Add($"the houses {string.Join(", ", runtime.Need<HouseSkinSavesHolder>().OwnedSkins)}");
        lines.Add($"{runtime.Need<DataHolder<ProductStatus>>().Data.boughProducts?.Length ?? 0} products");
        lines.Add($"the rewards {string.Join(", ", runtime.Need<QuestRewardStatusHolder>().Collected.Order())}");
        return lines;
    }
}
