/*
 * Plays the story of the third level to its finish window, with a solver in the player's place.
 * Some tests run it in one go; another closes the game after every step and opens it again on the
 * same data folder, so that each visit depends on what the last one saved. The rest look at the
 * scorpions around a film, the way through the menus after the ending, and the fetching of each
 * single cell.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.People;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Menu.Starting;
using Gloamvale.Scripting.Solving;
using Gloamvale.Tests.Game.Boot;
using Gloamvale.Tests.Game.Quests;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Tests.Game.Mars;

public sealed class TheLastSeedTests(ITestOutputHelper output)
{
    private const string CloseTheCase = "until window QuestArcCompleteDummyWindow 10\nwait 0.5\npress Escape\nuntil window PopupFinishGame";
    /// <summary>
    /// Runs on into CloseTheCase, so a script that collects the reward also closes the window after
    /// it and waits for the finish popup.
    /// </summary>
    private const string Collect = $"until text QUEST_REWARD_COLLECT 90\nclick Collect\n{CloseTheCase}";

    public static TheoryData<DifficultyMode> Modes => StoryRuns.Modes(DifficultyMode.Ghost);

    [Theory]
    [InlineData(DifficultyMode.Ghost, 6)]
    [InlineData(DifficultyMode.Normal, 8)]
    [InlineData(DifficultyMode.Hard, 10)]
    [InlineData(DifficultyMode.Insane, 12)]
    public void ItIsPlayedToTheFinishWindow(DifficultyMode mode, int cells)
    {
        using var garden = new Garden(mode);
        output.FollowTestPlayer(garden.Game.Runtime);
        garden.Game.Play($"solve Neighbor_Quest3_Task5\n{Collect}\nexpect quest 9 Completed");
        // The reading has to name this mode's number of cells on both sides, so a station filled
        // with too few or too many fails.
        Assert.Equal($"{cells}/{cells}", garden.Station.Reading);
        garden.AssertNoCellIsLostOrDoubled();
    }

    [Theory]
    [MemberData(nameof(Modes))]
    public void ItSurvivesARestartAfterEveryTaskAndDeliveryAndInTheEndingAndLostCatchesBetween(DifficultyMode mode)
    {
        using var folder = new TempFolder();
        foreach (var task in new[] { Neighbor_Quest3_Task1, Neighbor_Quest3_Task2, Neighbor_Quest3_Task3 })
        {
            Visit(garden =>
            {
                garden.Game.Play($"until task {task}");
                // The task is first broken off by a lost catch and then solved from wherever that
                // leaves the player.
                garden.Game.LoseACatchDuring(garden.Player, garden.Player.Solve(task));
                garden.Game.Play($"solve {task}");
            });
        }

        // Both variables are captured and changed by the visit, and the loop ends when the station
        // reports itself full.
        for (var (delivered, isFull) = (0, false); !isFull;)
        {
            Visit(garden =>
            {
                // Compares the count kept from the last visit with what the new game has loaded.
                Assert.Equal(delivered, garden.Station.CurrentChargeValue);
                garden.Play(garden.Player.Settle());
                garden.Game.LoseACatchDuring(garden.Player, garden.Hunt.Trip());
                garden.Play(garden.Hunt.Trip());
                // The last trip may bring more than is still needed. With 6 as the maximum and 4
                // cells a trip, the second would lead to 6 and not 8.
                delivered = Math.Min(delivered + CellHunt.CellsInATrip, garden.Station.MaxChargeValue);
                Assert.Equal(delivered, garden.Station.CurrentChargeValue);
                isFull = garden.Station.IsStationChargeFilled;
            });
        }

        // Leaves in the middle of the film, while the quest is still only accepted, so the next
        // visit has to offer the ending again.
        Visit(garden => garden.Game.Play("solve Neighbor_Quest3_Task5\nuntil text CINEMATIC_SKIP\nwait 5\nexpect quest 9 Accepted"));
        for (var ending = 0; ending < 2; ending++)
        {
            Visit(garden =>
            {
                garden.Play(garden.Player.Settle());
                Assert.Equal(3.5f, garden.Named<Npc>("Mary").Object.Position.Y, 0.1f);
                garden.Play(garden.Player.Use("Col_ShipButton"));
                // The reward is collected in the first round only. In the second it is already
                // taken, and just the closing windows come.
                var end = ending == 0 ? Collect : CloseTheCase;
                garden.Game.Play($"until text CINEMATIC_SKIP\npress Space 1\n{end}\nexpect quest 9 Completed");
            });
        }

        void Visit(Action<Garden> play)
        {
            // Disposed at the end of each visit, which makes the next one a restart from the
            // shared folder.
            using var garden = new Garden(mode, folder.Path);
            output.FollowTestPlayer(garden.Game.Runtime);
            play(garden);
            garden.AssertNoCellIsLostOrDoubled();
        }
    }

    [Fact]
    public void ScorpionsStayOutOfAFilmAndPatrolAfterwards()
    {
        using var garden = new Garden(DifficultyMode.Normal);
        garden.Game.Play("until text CINEMATIC_SKIP");
        // Despite its name, the list holds both scorpions while their objects are switched off. It
        // is kept to look at the same two after the film.
        var scorpions = garden.Game.Get<ScorpionPack>().ActiveDrones;
        Assert.Equal([false, false], scorpions.Select(scorpion => scorpion.Object.IsActive));

        garden.Game.Play("press Space 1\nwait 6");
        Assert.Equal([EnemyState.Patrol, EnemyState.Patrol], scorpions.Select(scorpion => scorpion.State));
    }

    [Fact]
    public void AfterTheEndingTheLevelsStayOpenAndANewGameStartsClean()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        Travel();
        road.Game.Play("solve Neighbor_Quest3_Task1");
        road.Game.Play($"solve Neighbor_Quest3_Task5\n{Collect}");
        road.Click("SETTINGS_TO_MENU", "LOADING_CONTINUE");
        // With the story finished, the next level to play is the first one again.
        Assert.Equal(Scenes.Level1, road.Get<StoryStart>().NextLevel);

        foreach (var level in new[] { Scenes.Level1, Scenes.Level2, Scenes.Level3 })
        {
            road.Click("MENU_PLAY", "DIFFICULTY_CONTINUE").Test.Click(level);
            road.Click("MENU_PLAY", "LOADING_CONTINUE").Test.Run(2);
            Assert.Equal(level, road.SceneName);
            road.Get<SceneController>().LoadMainMenu();
            road.Click("LOADING_CONTINUE");
            // Returning to the menu must not leave time standing still from the level.
            Assert.Equal(1, road.Runtime.Clock.TimeScale);
        }

        // From here on nothing of the finished game may be left: no card, no charge, and the
        // tablet back in its place.
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME", "NEW_GAME_YES", "LOADING_CONTINUE");
        Assert.Equal(0, road.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.ElectronicCard));
        Travel();
        road.Game.Play("until task Neighbor_Quest3_Task1\nexpect object Tablet\nexpect object LockDoor_HubWest");
        Assert.Equal("0/8", road.Get<ShipChargingStationDataHolder>().Reading);
        Assert.False(road.Get<Level3ProgressDataHolder>().IsTabletTaken);

        void Travel()
        {
            road.Test.Run(1);
            road.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level3);
            road.Click("LOADING_CONTINUE");
            Assert.Equal(Scenes.Level3, road.SceneName);
        }
    }

    [Fact]
    public void EachCellIsFetchedAsAPlayerWould()
    {
        using var garden = Garden.Entered();
        foreach (var number in CellHunt.Order)
        {
            garden.Play(garden.Hunt.Secure(number));
            garden.AssertNoCellIsLostOrDoubled();
            // The ledger alone would also accept a cell that still lies in the level, so this
            // checks that the very cell was taken.
            Assert.True(garden.Game.Get<ItemsHolder>().IsInInventory(ItemType.EnergyCell, EnergyCellSpawner.UidOf(number)));

            // Puts the cell into the chest, where it takes no room and doesn't count as carried.
            garden.Game.Get<IInventoryProvider>().MoveInventoryItems(ItemType.EnergyCell, InventoryType.Chest, moveBought: true);
            garden.Game.Get<PlayerInteractSystem>().HideItemInHands();
        }

        // All cells are in the chest by now, so the station finds none on the player and stays at
        // zero.
        garden.Named<ShipChargingStationView>("Vis_Station").Interact();
        garden.Game.Play("until text OUT_OF_ENERGYCELLS 2");
        Assert.Equal("0/6", garden.Station.Reading);
    }
}
