/*
 * Plays the second level's quest up to the arrival in Level3 and checks what could go wrong on the
 * way: restarts, lost catches, help arrows and the neighbour's path. The tests get their moves
 * from the solver, which is asked for a task and brings the game to the point where it is done.
 * Where saved progress matters, two games use one temporary folder in turn, and the first is
 * disposed before the second opens it.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Levels.Level2;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Scripting.Solving;
using Gloamvale.Tests.Game.Quests;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Tests.Game.Basement;

public sealed class TheThingDownstairsTests(ITestOutputHelper output)
{
    public static TheoryData<DifficultyMode> Modes => StoryRuns.Modes(DifficultyMode.Normal);

    [Theory]
    [InlineData(DifficultyMode.Ghost, true)]
    [InlineData(DifficultyMode.Normal, false)]
    [InlineData(DifficultyMode.Hard, true)]
    [InlineData(DifficultyMode.Insane, false)]
    public void ItIsPlayedThroughTheRingToMars(DifficultyMode mode, bool bringsCard)
    {
        using var cistern = new Cistern(mode);
        output.FollowTestPlayer(cistern.Game.Runtime);
        if (bringsCard)
            cistern.Game.Play("give ElectronicCard");

        // The field uses a card up, and the ring takes away one that is left.
        cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task14));
        cistern.Game.Play("expect not item ElectronicCard\ngive ElectronicCard");
        cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task18));
        cistern.Game.Play($"until scene {Scenes.Level3} 20\nexpect quest 8 Completed\nexpect not item ElectronicCard");
        // The quest's reward must be the only unseen one after the arrival, and the closing moves
        // then have to run until the list is empty.
        Assert.Equal([TheThingDownstairs.Number], cistern.Game.Get<QuestRewardStatusHolder>().Unseen);
        cistern.Play(cistern.Solver.Settle(() => cistern.Game.Get<QuestRewardStatusHolder>().Unseen is []));
    }

    [Fact]
    public void TheArrowLeadsToEveryLeverThatIsUp()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task2), cistern.Solver.Settle());
        // The arrow is read from here on, so the test sets the hint state for this task itself
        // instead of asking for hints in play.
        cistern.Game.Get<QuestHintHolder>().SetState(TheThingDownstairs.Number, new HintState(Neighbor_Quest2_Task3, 2));
        var (row, arrow) = (cistern.Named<LockRandomLevers>("Vis_LeverMonitor"), cistern.Game.Get<HelpArrowMediator>().Arrow);

        // First throws if no lever is on, so the row has to start with one. Touching it makes the
        // arrow lead on from a row that the player has disturbed.
        row.Levers.First(lever => lever.TurnOn).Interact();
        while (row.IsLocked)
        {
            // Single is a check as well: it throws if the arrow points at anything but a lever of
            // this row.
            var next = row.Levers.Single(lever => lever.Object == arrow.Target);
            // Tested before the lever is touched, since an arrow to one that is already on would
            // lead the player to undo his work.
            Assert.False(next.TurnOn);
            next.Interact();
            cistern.Run(1.5f);
        }

        cistern.Game.Play("expect done Neighbor_Quest2_Task3");
    }

    [Fact]
    public void AWokenStarKeyThatIsBackAtItsFirstPlaceIsPointedAtAndStillAwake()
    {
        using var folder = new TempFolder();
        using (var cistern = Cistern.Quiet(DifficultyMode.Ghost, folder.Path))
        {
            cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task14), cistern.Solver.Settle());
            // The game ends once the key is awake but before Task15 is solved, so that the next
            // game has to take up an awake key in the middle of the task.
            cistern.Game.Play("use Vis_Throne\nuntil text KEY_ACTIVATED 20\nuntil ready");
        }

        using var later = Cistern.Quiet(DifficultyMode.Ghost, folder.Path);
        later.Game.Get<QuestHintHolder>().SetState(TheThingDownstairs.Number, new HintState(Neighbor_Quest2_Task15, 3));
        later.Run(1);
        Assert.Equal("Pt_StarKey", later.Game.Get<HelpArrowMediator>().Arrow.Target?.Name);

        later.Play(later.Solver.Solve(Neighbor_Quest2_Task15));
        // The throne is unused in this second game, so the key's activation must have been kept
        // from the first one.
        Assert.False(later.Named<AlienKeyButtonActivationPanel>("Vis_Throne").IsAlreadyUsed);
        Assert.True(later.Game.Get<ItemsHolder>().GetItem(ItemType.AlienKey) is AlienKeyItem { AdditionalData.isActivated: true });
    }

    [Fact]
    public void OneWhoTouchesTheRingAndItsTriggerAtOnceStillEndsTheQuest()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task17));
        cistern.Run(2);
        // Putting the player down on the spot leaves out the walk, in which he would meet the ring
        // and its trigger one after the other.
        cistern.Place(-0.4f, 1.6f, 0.25f);
        cistern.Game.Play($"until scene {Scenes.Level3} 30\nexpect quest 8 Completed");
    }

    [Fact]
    public void WhoQuitsInsideTheRingIsSweptOnToMarsTheNextTime()
    {
        using var folder = new TempFolder();
        using (var cistern = Cistern.Quiet(DifficultyMode.Ghost, folder.Path))
        {
            cistern.Play(cistern.Solver.Solve(Neighbor_Quest2_Task18));
            // One second after the last task the scene is still Level2, so the game is left
            // between the end of the task and the change of scene.
            cistern.Game.Play($"wait 1\nexpect scene {Scenes.Level2}");
        }

        // A plain game is used here because the constructor of Cistern waits for an active task,
        // and the last one has already been solved.
        using var next = new TestGame(folder.Path);
        next.Test.Load(Scenes.Level2);
        // Waits for whichever comes first, so that a reward window that opens in the old level is
        // caught by the line below and not passed over.
        next.Test.Until(() => next.Runtime.Scenes.Active.Name != Scenes.Level2 || next.Windows().IsOpen(WindowType.QuestRewardWindow), 30);
        next.Play($"expect not window QuestRewardWindow\nuntil scene {Scenes.Level3} 30\nexpect quest 8 Completed");
    }

    /// <summary>
    /// The neighbour starts at Z 11 and runs towards the player at Z 20. With the field on he must
    /// get to between 12.4 and 13.4, with it off to between 18 and 19, where he catches the player.
    /// </summary>
    [Theory]
    [InlineData(true, 13.4f, false)]
    [InlineData(false, 19, true)]
    public void TheNeighbourStopsBeforeTheGeneratorRoomsFieldAndEntersOnlyWhenItIsOff(bool isOn, float deepest, bool isCaught)
    {
        using var cistern = Cistern.Quiet();
        cistern.Play(cistern.Solver.Settle());
        cistern.Game.Get<Level2NeighborCaller>().CallNeighbor();
        // He has to be called and initialized before he can be moved and sent off.
        cistern.Game.Test.Until(() => cistern.Neighbor.IsInitialized);
        if (!isOn)
            cistern.Named<LockElectricField>("Vis_FieldLock").Open();
        cistern.Place(17, 0, 20, yaw: 180);
        cistern.Neighbor.Teleport(new Vector3(17, 0, 11), Quaternion.Identity);
        cistern.Neighbor.RunTo(new Vector3(17, 0, 20));

        var came = 0f;
        // Keeps the furthest Z of 300 frames rather than the last one, because he may turn back
        // after he has stopped.
        for (var frame = 0; frame < 300; frame++, cistern.Game.Test.Step())
            came = Math.Max(came, cistern.Neighbor.Object.Position.Z);

        // The lower bound matters too: without it, a neighbour who never set off would pass as one
        // who stopped at the field.
        Assert.InRange(came, deepest - 1, deepest);
        Assert.Equal(isCaught, cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsCaught));
    }

    [Theory]
    [MemberData(nameof(Modes))]
    public void ItSurvivesARestartAfterEveryTaskAndALostCatchInEach(DifficultyMode mode)
    {
        using var folder = new TempFolder();
        var next = Neighbor_Quest2_Task1;
        while (next != TaskId.Default)
        {
            using var cistern = new Cistern(mode, folder.Path);
            output.FollowTestPlayer(cistern.Game.Runtime);
            // Every round opens a new game on the same folder, so this wait proves that the task
            // found active at the end of the last round is offered again after a restart.
            cistern.Game.Play($"until task {next} 15");
            cistern.Game.LoseACatchDuring(cistern.Solver, cistern.Solver.Solve(next));
            // The catch interrupts the first attempt, so the task is solved afresh from wherever
            // the lost catch has left the player.
            cistern.Game.Play($"solve {next}");
            cistern.Play(cistern.Solver.Settle());
            // The next round takes the first task that is active now. Once the level has been
            // left, Default ends the loop.
            next = cistern.Game.Runtime.Scenes.Active.Name == Scenes.Level2
                ? cistern.Game.Runtime.ActiveTasks().FirstOrDefault()
                : TaskId.Default;
        }
    }
}
