/*
 * Follows the way from the menu through the loading screen into a level and back, with the choice
 * of difficulty, the question before a story is lost, the tutorial, and scenes that fail to load.
 * Most tests start a Road, click through texts in the order in which they must appear and then
 * look at the records or the windows shown. A text missing from such a list is a statement too:
 * where NEW_GAME_YES is left out, the game must not ask. Replace puts a scene of the test's own in
 * place of one of the game's, to slow it down or break it.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Tests.Game.Store;

namespace Gloamvale.Tests.Game.Boot;

public sealed class LoadingTests
{
    [Fact]
    public void OneScreenCoversBothScenesAndHoldsTheGameUntilTheTap()
    {
        using var road = new Road().ToMenu();
        // The level's files take a frame to load, so the loading scene is really seen before the
        // level replaces it.
        road.Replace(Scenes.Level1, Road.BuildLevel, () => road.Runtime.Scheduler.NextFrame().AsTask());
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Test.Run(1);
        var picture = ShownPicture(road);
        Assert.InRange(road.Runtime.Scenes.Active.GetAll<ProgressBar>().Single().Value, 0.25f, 0.32f);
        // This tap comes while the level is still loading and must not count as the one that
        // starts the game.
        road.Test.Click(new Vector2(640, 360));

        road.Await("LOADING_CONTINUE");
        // The loading scene and the level each have a screen of their own, and both must show the
        // very same picture, or the change would be seen.
        Assert.Same(picture, ShownPicture(road));
        // The level is loaded but stands still, in time and in physics, until the tap.
        Assert.Equal((Scenes.Level1, 0f, false), (road.SceneName, road.Runtime.Clock.TimeScale, road.Runtime.Physics.IsSimulating));
        road.Click("LOADING_CONTINUE").AssertIsPlaying();
    }

    [Fact]
    public void TheNextSceneIsReadOnlyAfterTheLoadingPictureWasDrawn()
    {
        using var road = new Road().ToMenu();
        road.Game.Get<SceneController>().LoadLoadingScene(Scenes.Level1);
        road.Test.Until(() => road.SceneName == Scenes.LoadingScene, seconds: 0);
        // The loading scene has only just become active. Reading the next one at this point could
        // hold up the frame that draws its picture, so it may begin only within the next two
        // steps.
        Assert.False(road.Runtime.Scenes.IsLoading);
        road.Test.Step(2);
        Assert.True(road.Runtime.Scenes.IsLoading);
    }

    [Fact]
    public void ALoadingWindowThatIsClosedWithoutATapStillSetsThePlayerFree()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Test.Until(() => road.SceneName == Scenes.Level1, seconds: 0);
        // The window is closed by code, without its button. Whatever holds the game must be
        // released by the closing and not by the tap.
        road.Game.Windows().CloseWindow(WindowType.LoadingWindow);
        road.AssertIsPlaying();
    }

    /// <summary>
    /// Each case breaks another stage: reading the files, building the objects, a process at the
    /// start of the level, or the quest chains. All four have to end in the same message.
    /// </summary>
    [Theory]
    [InlineData("files")]
    [InlineData("objects")]
    [InlineData("start step")]
    [InlineData("quests")]
    [MayLog("is broken")]
    public void ALevelThatFailsIsExplainedAndLeadsToAMenuFromWhichItCanBeTriedAgain(string broken)
    {
        using var road = new Road().ToMenu();
        road.Replace(Scenes.Level1, Build, async () =>
        {
            await road.Runtime.Scheduler.NextFrame();
            FailIf("files");
        });

        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Await("LOADING_FAILED_LEVEL");
        // The failure must be reported as an exception too, and is taken here because it was
        // expected.
        Assert.NotEmpty(road.Test.TakeExceptions());
        road.Click("POP_BUT_GOT_IT", "LOADING_CONTINUE");
        Assert.Equal("MainMenuCenterBar", road.Game.ShownWindows());

        // The local functions read this variable when they run, so emptying it mends the level for
        // the second attempt in the same game.
        broken = "";
        road.Click("MENU_PLAY", "DIFFICULTY_CONTINUE", "MENU_PLAY", "LOADING_CONTINUE").AssertIsPlaying();

        void Build(Scene scene)
        {
            // The level is built before the failure, so that a scene full of finished objects has
            // to be cleared away as well.
            Road.BuildLevel(scene);
            FailIf("objects");
            // Nothing asks for this Step. Eager creates it all the same, and its constructor
            // enters it in the chain of processes.
            scene.Container.Bind<Step>().WithArguments(() => FailIf("start step")).Eager();
            const string Chain = "TemplateResource-TutorialQuestChains";
            // The template throws only when it is read, which is later than the building of the
            // scene. On the second attempt this method runs again and puts an empty one in its
            // place.
            if (broken == "quests")
                scene.Runtime.Content.Add<Template>(Chain, () => throw new InvalidDataException());
            else
                scene.Runtime.Content.AddTemplate(Chain, static _ => { });
        }

        void FailIf(string part)
        {
            if (broken == part)
                throw new InvalidDataException(part);
        }
    }

    [Theory]
    [InlineData("true", false, true)]
    [InlineData("true", true, false)]
    [InlineData("false", false, false)]
    [InlineData("""true, "showInterstitialAfterTutorialCinematic": true""", false, false)]
    public void AnAdIsAnnouncedWhereOneMayComeUnlessAnOfferIsUp(string areOn, bool hasNoAds, bool isAnnounced)
    {
        // The text of areOn goes into the JSON as it is. That lets the last case bring a second
        // setting along, which must keep the announcement away even though showInterstitial is
        // true.
        using var road = new Road(prepare: runtime => runtime.SetRemoteRecords($$"""
            { "AdsConfig": { "correctParseMarker": true, "showInterstitial": {{areOn}}, "interstitialInterval": 180 } }
            """)).ToMenu();
        road.Get<PremiumHolder>().NoAds = hasNoAds;
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Await("LOADING_CONTINUE");
        Assert.Equal(isAnnounced, road.Runtime.Interface.Shows("LOADING_AD_TEXT"));

        // An offer takes the announcement down. In the cases that had none, it must not bring one
        // up.
        road.Get<EventAggregator>().Publish<IShowOfferEvent, OfferPlaces>(default);
        road.Test.Step();

        Assert.False(road.Runtime.Interface.Shows("LOADING_AD_TEXT"));
    }

    [Fact]
    public void AChangeEndsTheOldTweensButNotThoseOfItsListeners()
    {
        using var road = new Road().ToMenu();
        var (old, fade) = (road.Runtime.Survivors.AddChild("Old"), road.Runtime.Survivors.AddChild("Fade"));
        var scenes = road.Get<SceneController>();
        // This tween starts inside the event of the very change that ends the old ones. Ending
        // tweens after the listeners had run would stop it too, and its scale would stay at 1
        // instead of reaching 2.
        scenes.GameLoadingEvent += () => fade.ScaleTo(2, 0.3f).Unscaled();
        old.ScaleTo(2, 0.3f).Unscaled();

        scenes.LoadLoadingScene(Scenes.Level1);
        road.Test.Run(1);

        // The old tween was stopped before it moved, and the other had a whole second for its 0.3.
        Assert.Equal((1, 2), (old.LocalScale.X, fade.LocalScale.X));
    }

    [Fact]
    [MayLog("is broken", "models lack")]
    public void ABrokenHouseKeepsThePlayerOutOfTheLevelButNotOutOfTheMenu()
    {
        using var road = new Road();
        // The game's own menu and first level are used here, since both have to cope with the
        // model that can't be read.
        road.Runtime.Scenes.Add(new MainMenuScene());
        road.Runtime.Scenes.Add(new Level1Scene());
        road.Runtime.Content.Add<Model>("Models/Level1/House", () => throw new EndOfStreamException());

        road.ToMenu().Test.Until(() => road.Game.Windows().IsOpen(WindowType.DailyBonusPopup));
        road.Test.Run(0.6f);
        road.Test.Press(Key.Escape);
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Await("LOADING_FAILED_LEVEL");

        // The model throws an EndOfStreamException, but a single InvalidDataException must arrive:
        // the level reports the broken house in its own way, and once.
        Assert.IsType<InvalidDataException>(Assert.Single(road.Test.TakeExceptions()));
        road.Click("POP_BUT_GOT_IT", "LOADING_CONTINUE").Await("MENU_PLAY");
    }

    /// <summary>
    /// Without a menu there is nowhere to go back to, so the message is followed by the end of the
    /// game, with exit code 1.
    /// </summary>
    [Fact]
    public void AMenuThatFailsEndsTheGameWithAWord()
    {
        using var road = new Road();
        road.Replace(Scenes.MenuScene, _ => throw new InvalidDataException());
        road.Click("PRIVACY_ACCEPT").Await("LOADING_FAILED_MENU");
        road.Click("POP_BUT_GOT_IT").Test.Step();
        Assert.Equal(1, road.Runtime.ExitCode);
        Assert.Single(road.Test.TakeExceptions());
    }

    [Fact]
    public void ASavedGameIsLostOnlyAfterAYes()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_Hard", "DIFFICULTY_NEW_GAME");
        // Return right behind the click must not disturb the start that is already under way.
        road.Test.Press(Key.Return);
        road.Click("LOADING_CONTINUE");
        var player = road.Get<PlayerDataHolder>();
        // Marks this story, so that it can be told from a new one, which begins with 1.
        player.Data.availableLevelsCount = 3;
        road.BackToMenu();

        road.Click("MENU_PLAY", "DIFFICULTY_Insane");
        // The story is a Hard one, so under Insane there is nothing to continue and only a new
        // game is offered.
        Assert.DoesNotContain(road.Test.Text("DIFFICULTY_CONTINUE"), road.Test.Texts());
        road.Click("DIFFICULTY_NEW_GAME", "NEW_GAME_NO").Test.Press(Key.Escape);
        // After the No, the window offers the Hard story again without the mode being chosen anew.
        road.Click("MENU_PLAY", "DIFFICULTY_CONTINUE", "MENU_PLAY", "LOADING_CONTINUE");
        Assert.Equal(3, player.Data.availableLevelsCount);
        Assert.Equal(DifficultyMode.Hard, road.Get<DifficultyDataHolder>().GetCurrentDifficultyMode);

        road.BackToMenu();
        // Only this Yes replaces the story: the levels go back to 1, and Hard moves on to the
        // previous difficulty.
        road.Click("MENU_PLAY", "DIFFICULTY_Ghost", "DIFFICULTY_NEW_GAME", "NEW_GAME_YES", "LOADING_CONTINUE");
        Assert.Equal(1, player.Data.availableLevelsCount);
        Assert.Equal(("Ghost", "Hard"), (player.Data.currentDifficulty, player.Data.previousDifficulty));
    }

    [Fact]
    public void AStoryGoesOnOnlyInTheTownInWhichItWasBegun()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").BackToMenu();
        // The story was begun with the usual house. With another one equipped, the window names
        // the other town as the reason and offers no way to continue.
        road.Game.Give(PayoutId.HouseSkin, name: Const.SKIN_DEFAULT_minecraft);
        road.Get<HouseSkinSavesHolder>().SetEquippedSkin(Const.SKIN_DEFAULT_minecraft);

        road.Click("MENU_PLAY").Await("DIFFICULTY_OTHER_TOWN");
        Assert.DoesNotContain(road.Test.Text("DIFFICULTY_CONTINUE"), road.Test.Texts());
        road.Test.Click("ChangeHouseSkin");
        road.Test.Run(1);

        // The neighbour's usual house comes last in the list.
        road.Runtime.Input.FeedWheel(new Vector2(0, -50));
        road.Test.Run(1);
        road.Test.Click("SKIN_DEFAULT");
        // Putting the usual house back on and leaving the list must be enough to continue, without
        // a restart of the menu.
        road.Click("HOUSE_EQUIP").Test.Press(Key.PadEast);
        road.Click("DIFFICULTY_CONTINUE", "MENU_PLAY", "LOADING_CONTINUE").AssertIsPlaying();
    }

    [Fact]
    public void TheModesWindowShowsTheMenAndTheHouseAsTheyGoIntoTheGame()
    {
        using var road = new Road().ToMenu();
        var (skins, houses) = (road.Get<SkinsController>(), road.Get<HouseSkinSavesHolder>());
        road.Game.Give(PayoutId.HouseSkin, name: Const.SKIN_DEFAULT_minecraft);
        houses.SetEquippedSkin(Const.SKIN_DEFAULT_minecraft);
        road.Click("MENU_PLAY").Test.Run(1);
        // Nobody chose skins for the men. The house alone brings both of them their pixel look.
        Assert.Equal([Const.SKIN_NEIGHBOUR_3_PIXELMAN, Const.SKIN_POLICEMAN_3_PIXELMAN], Shown());

        skins.EquipSkin(NpcType.Neighbor, skins.GetDefaultSkin(NpcType.Neighbor));
        // No house has this name, so the window has to fall back to the default one. The neighbour
        // wears what was chosen for him, and the policeman stays as he was.
        houses.SetEquippedSkin("a house that was taken back");
        road.Test.Run(1);
        Assert.Equal([Const.SKIN_NEIGHBOUR_DEFAULT, Const.SKIN_POLICEMAN_3_PIXELMAN], Shown());
        Assert.Contains(road.Test.Text("HOUSE_SKIN_DEFAULT"), road.Test.Texts());

        // Sorted by id, because the order in which the scene returns the previews doesn't matter
        // here.
        IEnumerable<string?> Shown() =>
            road.Runtime.Scenes.Active.GetAll<Npc3DPreview>().Select(preview => preview.CurrentSkin?.Id).Order();
    }

    [Fact]
    public void WhoeverBuysTheGhostModeIsAskedWhetherToBeginInIt()
    {
        using var road = new Road().ToMenu();
        // The purchase is made from the window of modes. After the payment the question follows by
        // itself, and a Yes leads straight into a Ghost game without another choice of mode.
        road.Click("MENU_PLAY", "DIFFICULTY_Ghost").Test.Click("BuyGhost");
        road.Click("PAYMENT_ACCEPT").Await("NEW_GAME_NOW");
        Assert.True(road.Get<IStoreProvider>().IsProductBoughtSafe("ghost_mode"));
        road.Click("POP_BUT_YES", "LOADING_CONTINUE").AssertIsPlaying();
        Assert.Equal(DifficultyMode.Ghost, road.Get<DifficultyDataHolder>().GetCurrentDifficultyMode);
    }

    [Fact]
    public void AClickBesideTheQuestionKeepsTheStory()
    {
        using var road = new Road().ToMenu();
        // A difficulty on record is enough for the game to see a story that a new one would
        // replace.
        road.Get<PlayerDataHolder>().Data.currentDifficulty = "Normal";
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Await("NEW_GAME_YES");
        road.Test.Run(0.5f);
        // The point (20, 20) lies in the corner, outside the question. The click must close it
        // like a No and not start anything.
        road.Test.Click(new Vector2(20));
        road.Test.Run(1);

        Assert.False(road.Game.Windows().IsOpen(WindowType.StartNewGame));
        Assert.Equal(Scenes.MenuScene, road.SceneName);
    }

    [Fact]
    public void TheTutorialStillComesAfterAGhostGameButNotOnceItIsDone()
    {
        using var road = new Road().ToMenu();
        var global = road.Get<GlobalDataHolder>();
        road.Click("MENU_PLAY", "DIFFICULTY_Ghost", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        Assert.False(global.Data.isTutorialActive);
        road.BackToMenu();

        // The list has no NEW_GAME_YES: the Ghost game ended with the return to the menu, so there
        // is no story left to ask about.
        road.Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        Assert.True(global.Data.isTutorialActive);
        // Stands for a tutorial played to its end. The next new game replaces a Normal story, is
        // asked about for that reason, and must leave the flag alone.
        global.Data.isTutorialActive = false;
        road.BackToMenu();

        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME", "NEW_GAME_YES", "LOADING_CONTINUE");
        Assert.False(global.Data.isTutorialActive);
    }

    [Fact]
    public void AGhostGameDuringTheTutorialOnlyPutsItOff()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").BackToMenu();
        // The Ghost game replaces a story whose tutorial isn't finished. The next Normal game has
        // to begin with the tutorial again.
        road.Click("MENU_PLAY", "DIFFICULTY_Ghost", "DIFFICULTY_NEW_GAME", "NEW_GAME_YES", "LOADING_CONTINUE").BackToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        Assert.True(road.Get<GlobalDataHolder>().Data.isTutorialActive);
    }

    [Fact]
    public void TheSettingsSayWhatTheMenuDoesToAGhostsStoryButNotDuringAMiniGameFromTheMenu()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_Ghost", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").Test.Press(Key.O);
        road.Await("DIFFICULTY_GHOST_MENU");
        road.Click("SETTINGS_TO_MENU", "LOADING_CONTINUE").Await("MENU_PLAY");

        // A mini game started from the menu has no story to lose, even though the last difficulty
        // chosen was Ghost.
        road.Get<SessionDataHolder>().Data.miniGameType = MiniGameType.Bugs;
        road.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        road.Await("LOADING_CONTINUE");
        road.Game.Windows().OpenWindow(WindowType.SettingsPopup);
        // Waiting for the button makes sure that the settings are drawn. Only then does the
        // missing warning mean anything.
        road.Await("SETTINGS_TO_MENU");
        Assert.False(road.Runtime.Interface.Shows("DIFFICULTY_GHOST_MENU"));
    }

    [Fact]
    public void AGhostGameWhoseAdIsClosedEarlyLeavesTheStoryAsItWas()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_Hard", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").BackToMenu();

        // The Yes has been given, but the Ghost game begins only after the ad. Skipping it must
        // leave the Hard story and its tutorial as if nobody had asked.
        road.Click("MENU_PLAY", "DIFFICULTY_Ghost", "DIFFICULTY_NEW_GAME", "NEW_GAME_YES").Test.Run(1);
        road.Test.Click("Skip");
        road.Click("DIFFICULTY_Hard", "DIFFICULTY_CONTINUE", "MENU_PLAY", "LOADING_CONTINUE");

        Assert.Equal(DifficultyMode.Hard, road.Get<DifficultyDataHolder>().GetCurrentDifficultyMode);
        Assert.True(road.Get<GlobalDataHolder>().Data.isTutorialActive);
    }

    [Theory]
    [InlineData(Key.Return, Key.Left, Key.Down, Key.Escape)]
    [InlineData(Key.PadSouth, Key.PadLeft, Key.PadDown, Key.PadEast)]
    public void KeysAloneAndAPadAloneLeadIntoTheLevel(Key confirm, Key left, Key down, Key back)
    {
        using var road = new Road();
        Press("PRIVACY_ACCEPT", confirm);
        // Opens the window, goes back and opens it again, so that the way back is tried with the
        // same device.
        Press("MENU_PLAY", confirm, back, confirm);
        // Left and down lead away from the button for a new game to the Ghost mode, where one
        // confirmation has to be enough to begin in it.
        Press("DIFFICULTY_NEW_GAME", left, down, confirm);
        Press("LOADING_CONTINUE", confirm);
        Assert.Equal("Ghost", road.Get<PlayerDataHolder>().Data.currentDifficulty);
        road.AssertIsPlaying();

        void Press(string once, params Key[] keys)
        {
            road.Await(once);
            foreach (var key in keys)
            {
                // Half a second before each key lets a window that has just opened settle, so that
                // the key isn't lost.
                road.Test.Run(0.5f);
                road.Test.Press(key);
            }
        }
    }

    [Fact]
    public void AVariantOfATemplateAnswersOnlyWhileItsSceneRuns()
    {
        using var road = new Road();
        road.Runtime.Content.AddTemplate("Apple", _ => { });
        road.Runtime.Content.AddTemplate("Apple@Common", _ => { });
        // The label ties the variant to the scene that uses it. The same request for Apple finds
        // the variant in the menu and the plain template after the change of scene.
        road.Runtime.Content.Label("CommonInventoryItemPrefab", "Apple@Common");

        road.ToMenu();
        Assert.Equal("Apple@Common", Found());
        road.Game.Load("Elsewhere");
        Assert.Equal("Apple", Found());

        string Found() => road.Test.Await(road.Get<AssetProvider>().LoadResources<Template>(["Apple"])).Single().Key;
    }

    [Fact]
    public void TheArcadesWindowLightsWholeSegmentsAndGoesOnAtATap()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        game.Windows().OpenWindow(WindowType.SpaceArcadeLoadingWindow, new LoadingWindowOpenData(IsFakeLoading: true));
        var view = (SpaceArcadeLoadingWindowView)game.Windows().GetTopWindow()!.View;
        view.SetProgressValue(0.59f);
        // A progress of 0.59 fills five segments and a part of the sixth. The part must stay dark,
        // so the count is 5 and not 6.
        Assert.Equal(5, view.Object.GetAllInChildren<Image>().Count(image => image.Color == SkinColors.Amber));

        game.Test.Click("LOADING_CONTINUE");
        Assert.Equal(("", 1f), (game.ShownWindows(), game.Runtime.Clock.TimeScale));
    }

    /// <summary>
    /// Expects exactly one loading screen in the active scene, and takes the first image found in
    /// it, which has to hold a picture.
    /// </summary>
    private static Picture ShownPicture(Road road) =>
        ((PictureArtwork)road.Runtime.Scenes.Active.GetAll<LoadingScreen>().Single().Object.GetInChildren<Image>()!.Artwork!).Picture;

    /// <summary>
    /// A process that does the given work at the start of a level. The constructor adds it to the
    /// chain, so creating it is all that is needed.
    /// </summary>
    private sealed class Step : IProcess
    {
        private readonly Action _work;

        public Step(ProcessController chain, Action work)
        {
            _work = work;
            chain.AddProcess(this);
        }

        public int ProcessPriority => 0;

        public Task PreProcess() => Task.CompletedTask;

        public Task Process()
        {
            // An exception from the work leaves Process directly and not by way of a failed task,
            // so the chain has to deal with it at the call.
            _work();
            return Task.CompletedTask;
        }
    }
}
