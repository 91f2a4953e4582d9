using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Quests;
using Gloamvale.Scripting.Solving;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Tests.Game.Basement;

public sealed class TheThingDownstairsTests
{
    private const int FramesBeforeTheCatch = 400;

    [Theory]
    [InlineData(DifficultyMode.Ghost)]
    [InlineData(DifficultyMode.Normal)]
    [InlineData(DifficultyMode.Hard)]
    [InlineData(DifficultyMode.Insane)]
    public void ItIsPlayedThroughTheRingToMars(DifficultyMode mode)
    {
        using var cistern = new Cistern(mode);
        cistern.Game.Play("give ElectronicCard");

        // The pilot walks straight into the neighbour, who is therefore sent upstairs again whenever he has been called.
        cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task18).Cast<object>().Select(frame =>
        {
            cistern.Neighbor.Object.IsActive = false;
            return frame;
        }));
        cistern.Game.Play("expect quest 8 Completed\nexpect not item ElectronicCard");
        cistern.Play(cistern.Solver.Settle());
        cistern.Game.Play($"face Pt_Ring\nhold W\nuntil scene {Scenes.Level3} 20");
    }

    [Fact]
    public void ItSurvivesARestartAfterEveryTaskAndALostCatchInEach()
    {
        using var folder = new TempFolder();
        var next = Neighbor_Quest2_Task1;
        while (next != TaskId.Default)
        {
            using var cistern = new Cistern(DifficultyMode.Ghost, folder.Path);
            cistern.Game.Play($"until task {next} 15");
            cistern.Play(cistern.Solver.Solve(next).Cast<object>().Take(FramesBeforeTheCatch));
            cistern.LoseACatch();
            cistern.Game.Play($"solve {next}");
            cistern.Play(cistern.Solver.Settle());
            next = cistern.Game.Runtime.ActiveTasks().FirstOrDefault();
        }
    }
}
