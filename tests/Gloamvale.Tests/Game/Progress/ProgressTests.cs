/*
 * Checks how starting, continuing and restarting a game moves it between scenes, and what that
 * does to the saved story, the difficulty and the inventory. Tests build a game with InMenu, or
 * with WithStory when there has to be progress to lose, and then ask GameProgressCtrl or
 * SceneController for a level. Such a request does not finish the change: Arrive carries it out,
 * and GoHome is a request for the menu with its Arrive. Tests about what survives on disk close
 * one game and open a second on the same TempFolder.
 */
using Gloamvale.Game.Boot;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Tests.Game.Progress;

public sealed class ProgressTests
{
    [Fact]
    public void ALevelChangeIsAnnouncedOnceAndTheLoadingSceneIsNeverTheActiveOne()
    {
        using var game = InMenu();
        var scenes = game.Get<SceneController>();
        List<string> told = [];
        // The handlers read the names while the event is raised, so the list also pins the moment:
        // at the exit the active level is still the old one, and at "to" it is already the target.
        scenes.GameExitingEvent += () => told.Add("exit " + scenes.ActiveLevelName);
        scenes.LoadSceneEvent += () => told.Add("load");
        scenes.GameLoadingEvent += () => told.Add("to " + scenes.ActiveLevelName);
        scenes.ActiveSceneChanged += () => told.Add($"{scenes.LastSceneName} > {scenes.ActiveSceneName}");

        scenes.LoadLoadingScene(Scenes.Level2);
        // These two requests come while Level2 is still pending. The expected list goes to Level2
        // and names neither Level1 nor a second way to the menu before it, so the first request
        // wins until Arrive has run.
        scenes.LoadLoadingScene(Scenes.Level1);
        scenes.LoadMainMenu();
        Arrive(game);
        // Now that Level2 has been reached, the same call is accepted, and it is the one that
        // yields "exit Level2". Leaving the menu at the start yields no exit.
        scenes.LoadMainMenu();

        Assert.Equal(["load", "to Level2", "load", "MainMenu > Level2", "exit Level2", "load", "to MainMenu"], told);
    }

    /// <summary>
    /// The Minecraft skin is equipped in each case. Level1 then becomes Level1Minecraft, Level2 has
    /// no variant and loads as itself, and a mini game keeps the plain Level1 in spite of the skin.
    /// In the last two cases the loaded mode must read Default too.
    /// </summary>
    [Theory]
    [InlineData(Scenes.Level1, Scenes.Level1Minecraft, HouseSkinMode.Minecraft)]
    [InlineData(Scenes.Level2, Scenes.Level2, HouseSkinMode.Default)]
    [InlineData(Scenes.Level1, Scenes.Level1, HouseSkinMode.Default, MiniGameType.Bugs)]
    public void AHouseSkinLeadsToItsVariantWhereThereIsOne(string level, string loaded, HouseSkinMode mode, MiniGameType card = default)
    {
        using var game = InMenu();
        game.Get<SessionDataHolder>().Data.miniGameType = card;
        game.Get<HouseSkinSettingsAsset>().HouseSkinDatas.Add(new HouseSkinData("Blocks", HouseSkinMode.Minecraft));
        game.Get<HouseSkinSavesHolder>().SetEquippedSkin("Blocks");

        game.Get<GameProgressCtrl>().ContinueLevel(level);
        Arrive(game);

        Assert.Equal((loaded, mode), (game.Runtime.Scenes.Active.Name, game.Get<SceneControllerStoryModeWrapper>().LoadedMode));
    }

    /// <summary>
    /// Level4 is not among the scenes that InMenu loads, and the gallery scene is no level.
    /// ContinueLevel accepts both names without complaint; the exception comes in Arrive.
    /// </summary>
    [Theory]
    [InlineData(Scenes.Level4)]
    [InlineData("Gallery/Physics")]
    public void WhatHasNoSceneOrIsNoLevelCannotBeLoaded(string name)
    {
        using var game = InMenu();
        game.Get<GameProgressCtrl>().ContinueLevel(name);

        Assert.Throws<InvalidOperationException>(() => Arrive(game));
    }

    /// <summary>
    /// The story is begun on Normal, so the first case changes nothing and the second, Hard in a
    /// story level, is the one that resets. With a mini game, the menu or the PvP level as target,
    /// the choice of Hard must neither touch the story nor last: the mode has to be Normal again at
    /// the end.
    /// </summary>
    [Theory]
    [InlineData(DifficultyMode.Normal, Scenes.Level2, MiniGameType.None, false)]
    [InlineData(DifficultyMode.Hard, Scenes.Level2, MiniGameType.None, true)]
    [InlineData(DifficultyMode.Hard, Scenes.Level1, MiniGameType.Catapult, false)]
    [InlineData(DifficultyMode.Hard, Scenes.MenuScene, MiniGameType.None, false)]
    [InlineData(DifficultyMode.Hard, Scenes.Level1PvP, MiniGameType.None, false)]
    public void OnlyAStoryGameInAnotherModeResetsTheStory(DifficultyMode chosen, string target, MiniGameType miniGame, bool isReset)
    {
        using var game = WithStory(DifficultyMode.Normal);
        game.Get<DifficultyDataHolder>().SetDifficultyLevel(chosen);
        game.Get<SessionDataHolder>().Data.miniGameType = miniGame;

        game.Get<GameProgressCtrl>().ContinueLevel(target);
        Arrive(game);
        // With the mini game cleared, the restart counts as a story game, so a choice of Hard left
        // over from before would show here as a late reset.
        game.Get<SessionDataHolder>().Data.miniGameType = MiniGameType.None;
        game.Get<GameProgressCtrl>().RestartCurrentLevel();
        Arrive(game);
        GoHome(game);

        Assert.Equal((!isReset, !isReset), Progress(game));
        Assert.Equal(isReset ? chosen : DifficultyMode.Normal, game.Get<DifficultyDataHolder>().GetCurrentDifficultyMode);
    }

    [Fact]
    public void ASecondPressOnNewGameDoesNotWipeTheGameLater()
    {
        using var game = InMenu();
        game.Get<GameProgressCtrl>().StartNewGame();
        game.Get<GameProgressCtrl>().StartNewGame();
        Arrive(game);
        // Progress is made after the arrival, so a reset still pending from the second press would
        // destroy it at the restart.
        MakeProgress(game);

        game.Get<GameProgressCtrl>().RestartCurrentLevel();

        Assert.Equal((true, true), Progress(game));
    }

    [Fact]
    public void GhostModeRemembersTheFormerModeThroughRepeatsAndARestart()
    {
        using var folder = new TempFolder();
        using (var game = WithStory(DifficultyMode.Hard, folder.Path))
        {
            // MakeProgress has saved the tablet under Normal; this puts one into the store of
            // Ghost mode too, so that the end can show both emptied.
            game.Get<Level3ProgressDataHolder>().Save(new() { isTabletTaken = true }, DifficultyMode.Ghost);
            // In the second round the current mode is already Ghost. It must not be taken for the
            // former one, or previousDifficulty would read "Ghost" instead of "Hard".
            for (var round = 0; round < 2; round++)
            {
                game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Ghost);
                game.Get<GameProgressCtrl>().StartGhostMode();
                Arrive(game);
                GoHome(game);
            }
        }

        using var restarted = InMenu(folder.Path);
        Assert.Equal(DifficultyMode.Ghost, restarted.Get<DifficultyDataHolder>().GetCurrentDifficultyMode);
        Assert.Equal("Hard", restarted.Get<PlayerDataHolder>().Data.previousDifficulty);
        Assert.Equal((false, false), Progress(restarted));
        Assert.False(restarted.Get<Level3ProgressDataHolder>().Load(DifficultyMode.Ghost).isTabletTaken);
    }

    /// <summary>
    /// A Normal game empties the shared stores except for the inventory ("bag") and leaves the five
    /// of Ghost mode alone. A Ghost game empties its own five, inventory included, and the shared
    /// ones except for that same bag.
    /// </summary>
    [Theory]
    [InlineData(DifficultyMode.Normal, "bag", "cell duck battery pose bag")]
    [InlineData(DifficultyMode.Ghost, "bag", "")]
    public void ANewGameEmptiesTheStoresOnDiskButOnlyGhostModeThoseOfGhostMode(DifficultyMode mode, string sharedLeft, string ghostLeft)
    {
        using var folder = new TempFolder();
        using (var game = InMenu(folder.Path))
        {
            FillStores(game, DifficultyMode.Normal);
            FillStores(game, DifficultyMode.Ghost);
            game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
            if (mode == DifficultyMode.Ghost)
                game.Get<GameProgressCtrl>().StartGhostMode();
            else
                game.Get<GameProgressCtrl>().StartNewGame();
        }

        // The first game is closed by now, so what is read here comes from the folder. No scene is
        // loaded, as the stores are enough.
        using var restarted = new TestGame(folder.Path);
        Assert.Equal((sharedLeft, ghostLeft), (Stored(restarted, DifficultyMode.Normal), Stored(restarted, DifficultyMode.Ghost)));
    }

    /// <summary>
    /// Both cases move the apple from the pantry to the belt and drop the tractor key and the
    /// obsolete saw. The gate key tells them apart: it stays when the level is continued and goes
    /// with a new game.
    /// </summary>
    [Theory]
    [InlineData(DifficultyMode.Normal, true, "Apple:Belt")]
    [InlineData(DifficultyMode.Normal, false, "Apple:Belt GateKey:Chest")]
    public void EnteringALevelTidiesTheInventory(DifficultyMode mode, bool isNewGame, string expected)
    {
        using var game = InMenu();
        var inventory = game.Get<IInventoryProvider>();
        inventory.PlaceInInventory(inventory.CreateItem(ItemType.Apple), InventoryType.Pantry);
        foreach (var kind in new[] { ItemType.GateKey, ItemType.TractorsKey, ItemType.Saw })
            inventory.PlaceInInventory(inventory.CreateItem(kind), InventoryType.Chest);
        game.Get<ItemsHolder>().GetItem(ItemType.Saw)!.AddAttribute(ItemAttribute.Obsolete);
        game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);

        if (isNewGame)
            game.Get<GameProgressCtrl>().StartNewGame();
        else
            game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);

        // There is no Arrive before this, so the tidying must not wait for the level to be loaded.
        var left = game.Get<ItemsHolder>().Items.Select(item => $"{item.Type}:{item.Coord.ToInventoryType()}");
        Assert.Equal(expected, string.Join(' ', left));
    }

    /// <summary>
    /// The caller disposes the game. A scene has to be in this list before a test can arrive in it,
    /// and Level4 has to stay out for the test that expects its loading to fail.
    /// </summary>
    private static TestGame InMenu(string? folder = null)
    {
        var game = new TestGame(folder);
        string[] names = [Scenes.LoadingScene, Scenes.Level1, Scenes.Level1Minecraft, Scenes.Level2, Scenes.Level1PvP, Scenes.MenuScene];
        foreach (var name in names)
            game.Load(name);
        return game;
    }

    /// <summary>
    /// Sets the mode before the new game starts, makes progress after the arrival so that the start
    /// cannot wipe it, and ends in the menu.
    /// </summary>
    private static TestGame WithStory(DifficultyMode mode, string? folder = null)
    {
        var game = InMenu(folder);
        game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        game.Get<GameProgressCtrl>().StartNewGame();
        Arrive(game);
        MakeProgress(game);
        GoHome(game);
        return game;
    }

    /// <summary>
    /// Progress looks for exactly these two marks, so both methods must change together. The tablet
    /// is saved under Normal even in a Hard game, since a reset in Hard clears that store as well.
    /// </summary>
    private static void MakeProgress(TestGame game)
    {
        game.Get<PlayerDataHolder>().Data.availableLevelsCount = 3;
        game.Get<Level3ProgressDataHolder>().Save(new() { isTabletTaken = true }, DifficultyMode.Normal);
    }

    private static (bool HasLevels, bool HasTablet) Progress(TestGame game) =>
        (game.Get<PlayerDataHolder>().Data.availableLevelsCount == 3,
            game.Get<Level3ProgressDataHolder>().Load(DifficultyMode.Normal).isTabletTaken);

    /// <summary>
    /// Puts one entry into each of five stores, each with its own uid, so that Stored can tell by
    /// name which of them were emptied.
    /// </summary>
    private static void FillStores(TestGame game, DifficultyMode mode)
    {
        game.Get<EnergyCellDataHolder>().Save(new() { EnergyCellsDto = [new() { uid = "cell" }] }, mode);
        game.Get<KingToyDuckSpawnHolder>().Save(new() { Data = [new() { Uid = "duck", Rotation = Quaternion.Identity }] }, mode);
        game.Get<BatteriesSpawnHolder>().Save(new() { statuses = [new() { uid = "battery" }] }, mode);
        game.Get<ItemDataSaverHolder>().Save(new() { Items = [new() { UId = "pose" }] }, mode);
        game.Get<InventoryDataHolder>().Save(new() { items = [new() { uid = ["bag"] }] }, mode);
    }

    /// <summary>
    /// Lists the surviving uids in a fixed order, "cell duck battery pose bag" when nothing is lost
    /// and an empty string when nothing is left. The expected values of the test depend on that
    /// order.
    /// </summary>
    private static string Stored(TestGame game, DifficultyMode mode) => string.Join(' ', (IEnumerable<string>)
    [
        .. game.Get<EnergyCellDataHolder>().Load(mode).EnergyCellsDto.Select(cell => cell.uid),
        .. game.Get<KingToyDuckSpawnHolder>().Load(mode).Data.Select(duck => duck.Uid),
        .. game.Get<BatteriesSpawnHolder>().Load(mode).statuses.Select(battery => battery.uid),
        .. game.Get<ItemDataSaverHolder>().Load(mode).Items.Select(pose => pose.UId),
        .. game.Get<InventoryDataHolder>().Load(mode).items.SelectMany(item => item.uid),
    ]);

    private static void GoHome(TestGame game)
    {
        game.Get<SceneController>().LoadMainMenu();
        Arrive(game);
    }

    /// <summary>Loads the next scene, as the loading window does.</summary>
    private static void Arrive(TestGame game)
    {
        // A frame passes before the load and another after the activation, so that tests look at
        // the game once it has run in the new scene.
        game.Test.Step();
        game.Get<SceneController>().LoadLevelToLoad().Activate();
        game.Test.Step();
    }
}
