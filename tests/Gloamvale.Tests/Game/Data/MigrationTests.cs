using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Data;

public sealed class MigrationTests : IDisposable
{
    private readonly SaveFiles _saves = new();

    public void Dispose() => _saves.Dispose();

    private void WriteOldRelease()
    {
        using var old = _saves.Start();
        _saves.Folder.Write("settings.json", """
            { "GameLaunch": 12, "FirstLaunch": 1, "Tutorial": 0, "PolicyAccept": 3, "SolarSystemFreeSkinbox": 0,
              "DifficultyMode": "Hard", "LastVisitedLevel": "Level2" }
            """);
        Write("CommonData", """{"amountEntranceInLevel4OnMode":4,"rememberedSpawnPoint":2,"amountEntranceInSpaceShooterArcade":6}""");
        Write("LockData_Level1_locks", """{"locks":[{"lockDescription":"gate","index":3,"isLocked":false}]}""");
        Write("LockData_Level2_locks", """{"locks":[{"index":5,"isLocked":false},{"index":9,"isLocked":true}]}""");
        Write("LockData_Level2_locksGhost", """{"locks":[{"index":0,"isLocked":false}]}""");
        Write("ChapterDataContainer_Level2", """
            {"ChaptersData":[{"ChapterName":"Other","QuestsData":[{"QuestIndex":1,"isDone":true}]},
              {"ChapterName":"BasementChapter","stars":2,
               "QuestsData":[{"QuestIndex":2,"isDone":false},{"QuestIndex":11,"isDone":true},{"QuestIndex":18,"isDone":true}]}]}
            """);

        void Write(string name, string json)
        {
            Directory.CreateDirectory(_saves.Folder["AppData"]);
            File.WriteAllBytes(_saves[name], old.Runtime.Project.Resolve<IRawDataParser>().FromJson(json));
        }
    }

    [Fact]
    public void AnOldReleaseIsCarriedOverAndStaysSoWhenTheMarksAreLost()
    {
        WriteOldRelease();
        for (var start = 1; start <= 2; start++)
        {
            using (var game = new TestGame(_saves.Folder.Path))
            {
                var (global, player) = (game.Get<GlobalDataHolder>().Data, game.Get<PlayerDataHolder>().Data);
                Assert.Equal(12 + start, global.gameLaunchCount);
                Assert.True(global is { privacyPolicyAccepted: true, solarSystemSkinboxReceived: true });
                Assert.True(global is { isTutorialActive: false, isFirstLaunch: false });
                Assert.Equal(("Hard", "Level2"), (player.currentDifficulty, player.lastLevelName));
                Assert.Equal(PlayerSpawnPointType.Portal, player.rememberedSpawnPoint);
                Assert.Equal(6, game.Get<CommonDataHolder>().Data.amountEntranceInSpaceShooterArcade);

                var registry = game.Get<RegistryHolder>();
                Assert.Equal(
                    [(StoryUids.Lock("Level1", 3), true), (StoryUids.Lock("Level2", 9), false)],
                    registry.GetHolder<LockSavedData>().Data.elements!.Select(element => (element.uid!, element.isUnlocked)));
                Assert.True(registry.GetHolder<DataContainer<ConditionHubStatus>>().Data.TryGet(8, out var hubs));
                Assert.Equal(StoryUids.ConditionHub(8, 18), Assert.Single(hubs.data!).uid);
                Assert.False(game.Runtime.Settings.Has("PolicyAccept"));
            }

            Assert.Empty(Directory.GetFiles(_saves.Folder["AppData"], "*_Level*"));
            Array.ForEach(Directory.GetFiles(_saves.Folder["AppData"], "MigrationStatuses*"), File.Delete);
        }
    }

    [Fact]
    [MayLog("is denied")]
    public void OldDataThatCouldNotBeWrittenIsCarriedOverAtTheNextStart()
    {
        WriteOldRelease();
        var obstacle = _saves.Obstruct("LockSavedData1");
        using (var first = new TestGame(_saves.Folder.Path))
            first.Test.TakeExceptions();
        obstacle.Delete();

        using var second = new TestGame(_saves.Folder.Path);

        Assert.Equal(2, second.Get<RegistryHolder>().GetHolder<LockSavedData>().Data.elements?.Length);
    }

    [Fact]
    public void AFreshInstallRunsEachMigrationOnce()
    {
        string[] all = ["PlayerPrefsMigration1", "CommonDataMigration1", "LockDataMigration3", "ChapterDataMigration3"];
        using (var first = new TestGame(_saves.Folder.Path))
        {
            Assert.Equal(all, first.Test.Logged(LogKind.Info).Where(all.Contains));
            Assert.True(first.Get<GlobalDataHolder>().Data is { isFirstLaunch: true, isTutorialActive: true, savesVersion: 2 });
            Assert.Equal("", first.Get<PlayerDataHolder>().Data.lastLevelName);
        }

        using var second = new TestGame(_saves.Folder.Path);
        Assert.DoesNotContain(second.Test.Logged(LogKind.Info), all.Contains);
    }

    [Fact]
    public void AFailureEndsTheGameAndOnlyWhatIsLeftRunsNextTime()
    {
        var trail = new Trail { Fails = true };
        using (var first = Start())
        {
            Assert.Equal(["Marks", "Early", "Fragile"], trail);
            Assert.Equal(1, first.Runtime.ExitCode);
            Assert.Single(first.TakeExceptions());
        }

        trail = new Trail();
        using var second = Start();
        Assert.Equal(["Fragile", "Late"], trail);

        TestRuntime Start() => _saves.Start(project =>
        {
            project.BindInstance(trail);
            project.Install(new Migrations());
        });
    }

    [Fact]
    public void ASingleFileMovesIntoTheSlots()
    {
        using (var test = _saves.Start())
        {
            test.Runtime.Project.Resolve<ILocalDataProvider>().Save(new Gems { count = 8 }, PathType.Persistent);
            test.Runtime.Project.Create<BaseDataSystemUpdateMigration<Gems>>().Migrate();
        }

        using var game = new TestGame(_saves.Folder.Path);
        Assert.Equal(8, game.Get<GemsHolder>().GemsCount);
    }

    private sealed class Trail : List<string>
    {
        public bool Fails { get; init; }
    }

    private abstract class Step(Trail trail) : IDataMigrate
    {
        public void Migrate()
        {
            trail.Add(GetType().Name);
            if (trail.Fails && this is Fragile)
                throw new InvalidOperationException();
        }
    }

    private sealed class Marks(Trail trail) : Step(trail), IMigrationStatus;

    private sealed class Early(Trail trail) : Step(trail);

    private sealed class Fragile(Trail trail) : Step(trail);

    private sealed class Late(Trail trail) : Step(trail);

    private sealed class Migrations : DataMigrationInstallerBase
    {
        protected override void BindAll()
        {
            Bind<Late>(3);
            Bind<Early>(1);
            Bind<Fragile>(1);
            Bind<Marks>(5);
        }
    }
}
