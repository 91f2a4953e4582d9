/*
 * Starts a test game in the third level and gives tests its player, charging station and energy
 * cells. The constructor sets the difficulty and runs the caller's preparation before the scene
 * loads, then lets the game run until a task is active, a film exists or the fourth task is
 * complete. Entered goes on from there through the customs and out of the hub. The ledger gathers
 * the cells from station, inventory and scene, so a test can check after any step that none is
 * gone or doubled.
 */
using System.Collections;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Tests.Game.Mars;

/// <summary>Level 3 with its real player.</summary>
internal sealed class Garden : IDisposable
{
    public Garden(DifficultyMode mode = DifficultyMode.Ghost, string? dataFolder = null, Action<TestGame>? prepare = null,
        Action<Runtime>? configure = null)
    {
        Game = new TestGame(dataFolder, configure);
        Game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        prepare?.Invoke(Game);
        Game.Test.Load(Scenes.Level3);
        Player = new Solver(Game.Runtime);
        Game.Test.Until(() => Game.Runtime.ActiveTasks().Count > 0 || Game.Runtime.Scenes.Active.GetAll<Film>().Count > 0
            || Game.Runtime.StatusOf(TaskId.Neighbor_Quest3_Task4) == Gloamvale.Game.Quests.TaskStatus.Complete);
    }

    public TestGame Game { get; }

    public Solver Player { get; }

    /// <summary>
    /// Each access makes a new hunt, so nothing that one remembers carries over to the next.
    /// </summary>
    public CellHunt Hunt => new(Player);

    public ShipChargingStationDataHolder Station => Game.Get<ShipChargingStationDataHolder>();

    public Vector3 Feet => Game.Pilot.Controls.Feet;

    /// <summary>The level with the player past the customs, and the Hub's west door open.</summary>
    public static Garden Entered(DifficultyMode mode = DifficultyMode.Ghost, string? dataFolder = null)
    {
        var garden = new Garden(mode, dataFolder);
        garden.Game.Play("solve Neighbor_Quest3_Task2");
        garden.Play(garden.Player.Settle(), garden.Hunt.LeaveHub());
        return garden;
    }

    public T Named<T>(string name) where T : class => Game.Runtime.Scenes.Active.Find(name)!.Require<T>();

    /// <summary>
    /// The moves run one after another, but all the arguments are evaluated before the first is
    /// played.
    /// </summary>
    public void Play(params IEnumerable[] moves) => Array.ForEach(moves, move => Game.Play(move));

    /// <summary>Where each energy cell is. Every uid must appear once. One under a bee that is switched off counts, too.</summary>
    public List<string> Ledger() =>
    [
        .. Game.Get<EnergyCellDataHolder>().Load(Game.Get<DifficultyDataHolder>().GetCurrentDifficultyMode).EnergyCellsDto
            .Select(cell => cell.uid)
            .Concat(Game.Get<ItemsHolder>().GetItemsInInventory(ItemType.EnergyCell).SelectMany(stack => stack.UId))
            .Concat(Game.Runtime.Scenes.Active.GetAll<EnergyCellView>(includeInactive: true)
                .Where(cell => cell.Object.IsActive && !cell.IsInHands).Select(cell => cell.Uid))
            .Order(),
    ];

    /// <summary>
    /// The expected uids aren't sorted here, so UidOf must give texts that sort in the order of
    /// their numbers.
    /// </summary>
    public void AssertNoCellIsLostOrDoubled() => Assert.Equal(Enumerable.Range(1, 14).Select(EnergyCellSpawner.UidOf), Ledger());

    public void Dispose() => Game.Dispose();
}
