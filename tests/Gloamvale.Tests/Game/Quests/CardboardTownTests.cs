/*
 * Plays the first neighbour quest in the Minecraft variant of Level1, and checks that a player can
 * swap between that town and the default one halfway. Start closes the running game and opens
 * another on the same folder, so the new one goes on from what was saved, with a new Solver for
 * its runtime. Tests then let the Solver finish a task and wait for the state that has to follow.
 * A last test takes a pooled item in hand and back, to see its box hidden and shown again.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Scripting.Solving;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>
/// The test player goes through the cardboard town to the basement. With STORY=all from the first film on, in every mode.
/// </summary>
public sealed class CardboardTownTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// The order in which this town hands out its tasks. It has its own fourth task and goes from
    /// Task8 straight to Task11, where the default town has Task4 and goes on with Task9.
    /// </summary>
    private static readonly TaskId[] Story =
    [
        Neighbor_Quest1_Task1, Neighbor_Quest1_Task2, Neighbor_Quest1_Task3, Neighbor_Quest1_Task4_Minecraft, Neighbor_Quest1_Task8,
        Neighbor_Quest1_Task11,
    ];

    private readonly TempFolder _folder = new();
    private TestGame _game = null!;
    private Solver _player = null!;

    /// <summary>
    /// With all runs wanted, each mode is played twice, without and with restarts; otherwise there
    /// is a single run on Hard.
    /// </summary>
    public static IEnumerable<object[]> Runs => StoryRuns.AreAllWanted
        ? Enum.GetValues<DifficultyMode>().SelectMany(mode => new[] { false, true }.Select(restarts => new object[] { mode, restarts }))
        : [[DifficultyMode.Hard, false]];

    [Theory]
    [MemberData(nameof(Runs))]
    public void TheStoryLeadsThroughTheIronDoorAndGoesOnInTheBasementAsUsual(DifficultyMode mode, bool restartsAfterEveryTask)
    {
        // A Ghost game has no tutorial.
        var withTutorial = StoryRuns.AreAllWanted && mode != DifficultyMode.Ghost;
        Start(mode, withTutorial);
        IEnumerable<TaskId> tutorial = Enum.GetValues<TaskId>()
            .Where(task => task is >= Tutorial_Quest1_Task1 and <= Tutorial_Quest1_Task14);
        foreach (var task in (withTutorial ? tutorial : []).Concat(Story))
        {
            var began = _game.Runtime.Clock.Time;
            _game.Play(_player.Solve(task));
            output.WriteLine($"{task}: {_game.Runtime.Clock.Time - began:F0} s, {_player.Catches} catches");
            // There is no restart after the last task: Start continues Level1, while the game has
            // to reach Level2 from here by itself.
            if (restartsAfterEveryTask && task != Story[^1])
                Start(mode);
        }

        _game.Play(_player.Settle(() => _game.Runtime.Scenes.Active.Name == Scenes.Level2));
        _game.Play(_player.Solve(Neighbor_Quest2_Task1));
        Assert.Equal(QuestStatus.Completed, _game.Get<QuestStatusHolder>().GetOrDefault(7));
    }

    /// <summary>
    /// Each Start swaps the town, and each wait names the task that the town just played hands out
    /// next. The other town then has to pick up at its own counterpart: Task4 is left open in the
    /// default town and solved as Task4_Minecraft in this one.
    /// </summary>
    [Fact]
    public void WhoChangesBetweenTheTownsGoesOnWhereHeWas()
    {
        Start(DifficultyMode.Normal, withTutorial: false, HouseSkinSavesHolder.SkinDefault);
        SolveUpTo(Neighbor_Quest1_Task3, next: Neighbor_Quest1_Task4);

        Start(DifficultyMode.Normal);
        SolveUpTo(Neighbor_Quest1_Task4_Minecraft, next: Neighbor_Quest1_Task8);

        Start(DifficultyMode.Normal, house: HouseSkinSavesHolder.SkinDefault);
        SolveUpTo(Neighbor_Quest1_Task8, next: Neighbor_Quest1_Task9);

        Start(DifficultyMode.Normal);
        SolveUpTo(Neighbor_Quest1_Task11, next: default);

        void SolveUpTo(TaskId task, TaskId next)
        {
            _game.Play(_player.Solve(task));
            _game.Play(_player.Settle(() => _game.Get<QuestTaskStatusHolder>().GetOrDefault(7).ActiveTask == next));
        }
    }

    [Fact]
    public void AThingThatWasInTheHandsIsInItsBoxAgainWhenItIsLaidOutNext()
    {
        Start(DifficultyMode.Normal, withTutorial: false);
        _game.Play("until window HudCenterBar 60");
        var pool = _game.Get<ViewPool>();
        var thing = _game.Test.Await(pool.PopAsync<BackpackItem>($"{ItemType.Wrench}"))!;
        var parcel = thing.Object.Require<Parcel>();

        // The hand closes late in a frame. Not even in that frame may the thing be seen in its box.
        var taking = TakeInHand();
        // TakeInHand has run up to its await, so this one frame must both resume it and hide the
        // box. The check of the task also brings out an exception thrown inside it.
        _game.Test.Step();
        Assert.True(taking.IsCompletedSuccessfully);
        Assert.False(parcel.Enabled);

        thing.OnRemoveFromHands();
        pool.Push(thing);
        // The pool must return the very same object, or the check below would look at a fresh item
        // that was never in a hand.
        Assert.Same(thing, _game.Test.Await(pool.PopAsync<BackpackItem>($"{ItemType.Wrench}")));
        _game.Test.Step();
        Assert.True(parcel.Enabled && thing.Object.Find("Parcel")!.IsActive);

        async Task TakeInHand()
        {
            await _game.Runtime.Scheduler.NextFrame();
            thing.OnTookInHands();
        }
    }

    /// <summary>
    /// The game is null if a test failed before its first Start. It is closed before the folder
    /// that it saves to is removed.
    /// </summary>
    public void Dispose()
    {
        _game?.Dispose();
        _folder.Dispose();
    }

    private void Start(DifficultyMode mode, bool withTutorial = true, string house = Const.SKIN_DEFAULT_minecraft)
    {
        // The old game gets three more frames for what follows a finished task, and is closed
        // before the next one opens the same folder.
        _game?.Test.Step(3);
        _game?.Dispose();
        _game = new TestGame(_folder.Path);
        output.FollowTestPlayer(_game.Runtime);
        // The flag can be switched off here but never on: a restart with the default argument
        // keeps what was saved, be it a tutorial under way or one that was skipped.
        _game.Get<GlobalDataHolder>().Data.isTutorialActive &= withTutorial;
        _game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        // The skin decides which variant of Level1 is loaded, so it has to be set before
        // ContinueLevel.
        _game.Get<HouseSkinSavesHolder>().SetEquippedSkin(house);
        _game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        _player = new Solver(_game.Runtime);
    }
}
