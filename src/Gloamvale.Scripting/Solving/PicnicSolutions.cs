/*
 * Gives the solver the moves for the six gallery tasks. Building the table plays nothing: each
 * move looks up its object by name only when its turn in the array comes.
 */
using Gloamvale.Game.Quests;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Scripting.Solving;

public sealed class PicnicSolutions : ISolutions
{
    public Dictionary<TaskId, IEnumerable[]> For(Solver player) => new()
    {
        [Gallery_Task1] = [player.Use("Peter")],
        [Gallery_Task2] = [player.Take("Apple"), player.Take("Apple"), player.Take("Apple")],
        [Gallery_Task3] = [player.Take("TractorsKey")],
        [Gallery_Task4] = [player.Use("Hamper")],
        [Gallery_Task5] = [player.Take("GalleryBale"), player.GoTo("Pt_Blanket"), player.PutDown()],
        [Gallery_Task6] = [player.Use("Peter")],
    };
}
