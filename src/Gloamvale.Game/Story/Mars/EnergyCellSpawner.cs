using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Story.Mars;

public readonly record struct EnergyCellSpawnData(SceneObject parent, SceneObject spawnPoint, string cellUid);

/// <summary>Lays out the cells that are neither in the station nor in the player's pockets.</summary>
public sealed class EnergyCellSpawner(Scene scene, ViewPool pool, SpawnProvider spawns, EnergyCellModel model, BackpackItemUtils setUp)
    : IInitializable
{
    public const string Key = nameof(ItemType.EnergyCell);

    /// <summary>Also after a failure, so that nobody waits for ever.</summary>
    public bool IsInit { get; private set; }

    public static string UidOf(int number) => $"energy-cell-{number:00}";

    public void Initialize() => SpawnLevelCells().Forget(scene.Runtime.Log);

    /// <summary>Null when that cell is not to be in the level.</summary>
    public async Task<EnergyCellView?> Spawn(EnergyCellSpawnData data)
    {
        var view = (await pool.PopAsync<EnergyCellView>(Key, data.spawnPoint.Position, data.spawnPoint.Rotation, data.parent))!;
        view.SetItemUId(data.cellUid);
        if (!model.RegisterEnergyCell(view))
            return null;

        var use = view.Token;
        await setUp.InitializeBackpackItem(view);
        return use.IsCancellationRequested ? null : view;
    }

    private async Task SpawnLevelCells()
    {
        try
        {
            foreach (var cell in (await spawns.SpawnAsync(SpawnType.EnergyCell)).Cast<EnergyCellView>().Where(cell => cell.Object.IsActive))
                model.RegisterEnergyCell(cell);
        }
        finally
        {
            IsInit = true;
        }
    }
}
