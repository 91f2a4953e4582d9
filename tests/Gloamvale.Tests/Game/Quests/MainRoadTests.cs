using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.World.Locks;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>The test player goes from the first film to the iron door. With STORY=all, in every mode and with every mishap.</summary>
public sealed class MainRoadTests(ITestOutputHelper output) : TownStory(output)
{
    private static readonly TaskId[] Tutorial = Tasks(Tutorial_Quest1_Task1, Tutorial_Quest1_Task14);

    private static readonly TaskId[] Story =
    [
        .. Tasks(Neighbor_Quest1_Task1, Neighbor_Quest1_Task5), .. Tasks(Neighbor_Quest1_Mary_Task1, Neighbor_Quest1_Mary_Task11),
        .. Tasks(Neighbor_Quest1_Task6, Neighbor_Quest1_Task11),
    ];

    private const int TutorialFilms = 3;

    private static readonly string[] Films =
        ["TheStarFalls", "TheDrone", "HomeAgain", "TheBoard", "HisThoughts", "MarysDisc", "TheMagnetLetsGo"];

    public enum Mishap
    {
        None,
        RestartAfterEveryTask,
        LostCatchInEveryTask,

        /// <summary>Mary's trail is done before the house, and found items are put into the chest or thrown away.</summary>
        Disorder,
    }

    public static IEnumerable<object[]> Runs => StoryRuns.AreAllWanted
        ? Enum.GetValues<DifficultyMode>().SelectMany(mode => Enum.GetValues<Mishap>().Select(mishap => new object[] { mode, mishap }))
        : [[DifficultyMode.Normal, Mishap.None]];

    [Theory]
    [MemberData(nameof(Runs))]
    public void ItLeadsFromTheFallingStarThroughTheIronDoorAndBack(DifficultyMode mode, Mishap mishap)
    {
        // A Ghost game has no tutorial.
        var isGhost = mode == DifficultyMode.Ghost;
        Start(mode, mayHaveTutorial: !isGhost);
        TaskId[] story = mishap == Mishap.Disorder ? [Story[0], .. Story[5..15], .. Story[1..5], .. Story[15..]] : Story;
        foreach (var task in (isGhost ? [] : Tutorial).Concat(story))
        {
            var (began, catches) = (Game.Runtime.Clock.Time, Player.Catches);
            if (mishap == Mishap.LostCatchInEveryTask)
                LoseACatchDuring(task);
            Play(Player.Solve(task));
            Output.WriteLine($"{task}: {Game.Runtime.Clock.Time - began:F0} s, {Player.Catches - catches} catches");
            if (mishap == Mishap.Disorder)
                Mislay(task);
            if (mishap == Mishap.RestartAfterEveryTask && task != story[^1])
                Start(mode);
        }

        Play(Player.Settle(() =>
            Game.Runtime.Scenes.Active.Name == Scenes.Level2 && Game.Get<QuestRewardStatusHolder>().Collected.Contains(7)));
        Assert.Distinct(Shown);
        if (mishap == Mishap.None)
            Assert.Superset(Films.Skip(isGhost ? TutorialFilms : 0).ToHashSet(), Shown.ToHashSet());
        Assert.Equal(!isGhost, Game.Get<QuestPropertyDataHolder>().HasProperty(QuestPropertyDataHolder.TutorialCinematicPlayed));
        Assert.Equal(isGhost ? [7, 16] : [1, 7, 16], Game.Get<QuestRewardStatusHolder>().Collected.Order());
        Assert.Equal(1, Game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Gun));

        Game.Get<PlayerDataHolder>().Data.rememberedSpawnPoint = PlayerSpawnPointType.BasementDoor;
        Start(mode);
        Play(Player.Settle(() => Game.Get<QuestInitializeStatus>().IsInit).Then(() => Player.Use("Vis_Door_Iron")));
        Play(Player.Settle(() => Game.Runtime.Scenes.Active.Name == Scenes.Level2));
    }

    [Fact]
    public void WhoComesByTheServiceLiftFindsTheLeverFromThere()
    {
        Start(DifficultyMode.Ghost, mayHaveTutorial: false);
        Play(Player.Solve(Neighbor_Quest1_Task8));
        Game.Play("place 9 -3.4 13.1 0 0\nwait 0.5\nface Vis_NeighborServerLever\nuntil task Neighbor_Quest1_Task10 2");
    }

    [Fact]
    public void HeTakesTheRadioBackFromAPlayerWhomHeCatchesWithItButOnlyOnce()
    {
        Start(DifficultyMode.Normal);
        foreach (var next in new[] { Tutorial_Quest1_Task12, Tutorial_Quest1_Task14 })
        {
            Play(Player.Solve(Tutorial_Quest1_Task12));
            Game.Play($"until enemy Neighbor Catch 30\nwait 3\nexpect task {next}\nexpect not enemy Neighbor ChasePlayer");
        }
    }

    [Fact]
    public void APlayerWhoIsFreedFromTheNeighboursGripKeepsTheRadio()
    {
        Start(DifficultyMode.Normal);
        Play(Player.Solve(Tutorial_Quest1_Task12));
        Game.Play("until enemy Neighbor Catch 30");
        Game.Get<NpcLevelSpawner>().Neighbor!.Stun(StunType.Freeze, 5, silent: true);
        for (var tenth = 0; tenth < 30; tenth++)
            Game.Play("wait 0.1\nexpect not text \"TUTORIAL_CAUGHT\"\nexpect not text \"TUTORIAL_CAUGHT_WITH_RADIO\"");
        Game.Play("expect item ZombieTransmitter");
    }

    [Fact]
    public void HeSoonPassesTheHidingPlaceAndSeesAStandingPlayerOnlyOutsideIt()
    {
        Start(DifficultyMode.Normal);
        Play(Player.Solve(Tutorial_Quest1_Task9));
        Game.Play($"goto Pt_HidingPlace\npress C\nexpect task {Tutorial_Quest1_Task10}\nuntil done {Tutorial_Quest1_Task10} 25\npress C");

        var him = Game.Get<NpcLevelSpawner>().Neighbor!;
        him.SetPatrolPoints([]);
        him.Patrol();
        him.SetPositionAndRotation(new Vector3(-12, 0, 15.2f), Rotations.FromAngles(0, 270));
        Game.Play("wait 6\nexpect not enemy Neighbor ChasePlayer\nplace -18.5 2 10 90 0\nuntil enemy Neighbor ChasePlayer 8");
    }

    [Fact]
    public void WhoCrouchesByThePoolIsPassedByToo()
    {
        Start(DifficultyMode.Normal);
        Play(Player.Solve(Tutorial_Quest1_Task9));
        Game.Play($"until task {Tutorial_Quest1_Task10} 5\nplace -10.3 0 10 270 0\npress C\nuntil done {Tutorial_Quest1_Task10} 60");
    }

    [Fact]
    public void TheLessonInThrowingSaysWhereTheApplesAre()
    {
        Start(DifficultyMode.Normal);
        Play(Player.Solve(Tutorial_Quest1_Task10));
        Game.Play("press 1\nwait 1");
        foreach (var (area, hint) in new[]
        {
            (InventoryType.Belt, "TUTORIAL_THROW"), (InventoryType.Backpack, "TUTORIAL_UNPACK"), (InventoryType.Belt, "TUTORIAL_THROW"),
        })
        {
            Game.Get<IInventoryProvider>().MoveInventoryItems(ItemType.Apple, area, moveBought: true);
            Game.Play($"until text \"{hint}\" 10");
        }

        Play(Player.Solve(Tutorial_Quest1_Task11));
        Game.Play("until not text \"TUTORIAL_THROW\" 2");
    }

    [Fact]
    public void WhenTheRadioSquealsTheNeighbourNearByLeavesTimeToReadTheTask()
    {
        Start(DifficultyMode.Normal);
        Play(Player.Solve(Tutorial_Quest1_Task11));
        Game.Play($"until task {Tutorial_Quest1_Task12} 10\nplace -6 0 -13 0 0\npress C");
        var him = Game.Get<NpcLevelSpawner>().Neighbor!;
        him.SetPositionAndRotation(new Vector3(-3, 0, -5), Quaternion.Identity);
        Game.Play($"give ZombieTransmitter\nuntil task {Tutorial_Quest1_Task13} 2\nwait 4\nexpect not enemy Neighbor Catch");
        Game.Play("until enemy Neighbor Catch 10");
    }

    [Fact]
    public void ANewStartTakesNoDoneTaskBack()
    {
        Start(DifficultyMode.Normal);
        foreach (var (done, next) in new[]
        {
            (Tutorial_Quest1_Task9, Tutorial_Quest1_Task10), (Tutorial_Quest1_Task11, Tutorial_Quest1_Task12),
                (Tutorial_Quest1_Task12, Tutorial_Quest1_Task14),
            (Neighbor_Quest1_Task2, Neighbor_Quest1_Task3), (Neighbor_Quest1_Task3, Neighbor_Quest1_Task4),
            (Neighbor_Quest1_Mary_Task4, Neighbor_Quest1_Mary_Task5), (Neighbor_Quest1_Mary_Task7, Neighbor_Quest1_Mary_Task8),
            (Neighbor_Quest1_Mary_Task8, Neighbor_Quest1_Mary_Task9), (Neighbor_Quest1_Task9, Neighbor_Quest1_Task10),
            (Neighbor_Quest1_Task10, Neighbor_Quest1_Task11),
        })
        {
            Play(Player.Solve(done));
            Start(DifficultyMode.Normal);
            Play(Player.Settle(() => Game.Get<QuestInitializeStatus>().IsInit));
            Game.Play($"expect task {next}");
        }

        // With the magnet off, the way out of its room stays open.
        Assert.False(Game.Runtime.Scenes.Active.FindActive("Pt_Lock_ServerRoom")!.Require<LockBase>().IsLocked);
    }

    [Fact]
    public void TheTutorialIsOverBeforeItsLastFilmAndItsRewardIsShownInTheTown()
    {
        Start(DifficultyMode.Normal);
        Play(Player.Solve(Tutorial_Quest1_Task14));
        Game.Play("expect quest 1 Completed");
        Assert.False(Game.Get<GlobalDataHolder>().Data.isTutorialActive);

        Game.Play("until scene LoadScene 60");
        Assert.Equal([1], Game.Get<QuestRewardStatusHolder>().Unseen);
    }

    [Fact]
    public void ASkippedTutorialIsNotPaidYetAndTheMagnetHoldsAgainstTheKey()
    {
        Start(DifficultyMode.Ghost, mayHaveTutorial: false);
        Play(Player.Settle(() => Game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        Game.Play("expect quest 1 Claimed\ngive GoldKey\nplace Pt_View_IronRoom\nuse Pt_Lock_Iron\nwait 3\nexpect item GoldKey");
        Game.Play("use Vis_Door_Iron\nuntil text IRON_DOOR_MAGNET 2\nwait 3\nexpect scene Level1");
        Assert.Equal(0, Game.Get<IApplesHolder>().GetGoldenApplesCount());
        Assert.Empty(Game.Get<QuestRewardStatusHolder>().Collected);
    }

    [Fact]
    public void TheShaftLetsHimDownAndLiftsHimOutAndTheTunnelCarriesHimOnlyWithItsCurrent()
    {
        Start(DifficultyMode.Ghost, mayHaveTutorial: false);
        var ways = new TownWays(Player);
        Play(Player.Settle(() => Game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        foreach (var brink in new[] { "-12 0 -16 180", "-12 0 -24 0", "-15.5 0 -20 90" })
        {
            Play(ways.Surface());
            Game.Play($"place {brink} 0\nhold W\nwait 0.2\npress Space\nwait 1.3\nrelease W\nwait 1.5");
            Assert.True(Feet.Y < -6, $"the draught holds him up when he comes from {brink}");
        }

        Game.Play("place -23 -7 -16 270 0\npress W 2\nexpect ready");
        Assert.InRange(Feet.X, -24.3f, -23);

        Game.Play("place -30 -7 35 180 0\npress W 0.6\nexpect not ready\nwait 1\nlook 900 0\nwait 0.1");
        Assert.Equal(0, Game.Get<PlayerControllerNew>().MainCameraContainer.LocalAngles.Y, 1f);
        Game.Play("until ready 10\nwait 1\nexpect ready");
        Assert.InRange(Vector3.Distance(Feet, new Vector3(-23.3f, -7, -16)), 0, 0.5f);

        Play(ways.Surface());
        Assert.InRange(Feet.Y, -0.1f, 0.2f);
    }

    [Fact]
    public void TheGaragesLeversAndItsSecretOutlastARestart()
    {
        Start(DifficultyMode.Normal, mayHaveTutorial: false);
        Play(Player.Settle(() => Game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        Game.Play("place Pt_View_Garage\nexpect not object AppleGun\nuse Vis_WashingMachine\nuse Vis_TruckLeverHandle");
        Game.Play("use Vis_GarageLeverHandle\nwait 3");

        Start(DifficultyMode.Normal);
        Play(Player.Settle());
        Game.Play("until object AppleGun\nuntil ready\nplace 15.5 -3.4 -4.6 0 0\nwait 2.5\npress W 0.6");
        Assert.True(Feet.Z > -2.7f, "the door has not opened from outside");
        Game.Play("goto Pt_View_PitGallery");
    }

    private Vector3 Feet => Game.Get<PlayerControllerNew>().Object.Position;

    private static TaskId[] Tasks(TaskId first, TaskId last) => [.. Enum.GetValues<TaskId>().Where(task => task >= first && task <= last)];

    private void Mislay(TaskId done)
    {
        var kind = done switch
        {
            Tutorial_Quest1_Task7 => ItemType.TractorsKey,
            Neighbor_Quest1_Mary_Task3 => ItemType.KingToyDuck,
            _ => ItemType.None,
        };
        if (kind == ItemType.None)
            return;

        if (kind == ItemType.KingToyDuck)
        {
            Play(Player.Settle().Then(() => Player.GoTo("Pt_Default")).Then(() => Player.Move(pilot => pilot.Hold(kind)))
                .Then(() => Player.Move(pilot => pilot.ThrowAt(new Vector3(-6, 1, -20)))));
        }

        // Full pockets, from which nothing can be dragged into the chest.
        Game.Get<IInventoryProvider>().MoveInventoryItems(kind, InventoryType.Chest, moveBought: true);
        Assert.Equal(0, Player.Carries(kind));
    }
}
