/*
 * Lists the moves for the five tasks of this quest. Each CellHunt is made inside the lambda given
 * to Move, so every play of such a move starts with a new instance and shares none with another
 * task or try.
 */
using Gloamvale.Game.Quests;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Scripting.Solving;

public sealed class TheLastSeedSolutions : ISolutions
{
    public Dictionary<TaskId, IEnumerable[]> For(Solver player) => new()
    {
        [Neighbor_Quest3_Task1] = [player.Use("Vis_TriangleCap"), player.Wait(1), player.Use("Tablet")],
        [Neighbor_Quest3_Task2] = [player.Move(_ => new CellHunt(player).TakeCard())],
        [Neighbor_Quest3_Task3] = [player.Move(_ => new CellHunt(player).LeaveHub()), player.Use("Mary")],
        [Neighbor_Quest3_Task4] = [player.Move(_ => new CellHunt(player).FillStation())],
        [Neighbor_Quest3_Task5] = [player.Move(_ => new CellHunt(player).LeaveHub()), player.Use("Col_ShipButton"), player.Wait(3)],
    };
}
