using Gloamvale.Game.Ai;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Scripting.Commands;

namespace Gloamvale.Tests.Game.Boot;

/// <summary>The game from its first scene on, with a menu without its view and a bare floor for the level.</summary>
public sealed class Road : IDisposable
{
    /// <param name="hasCalendar">Whether the calendar opens by itself, and covers the menu of a new player.</param>
    public Road(TempFolder? folder = null, Action<Runtime>? prepare = null, bool hasCalendar = false)
    {
        Game = new TestGame(folder?.Path, prepare, startServices: false);
        Replace(Scenes.MenuScene, scene =>
        {
            scene.Container.Install(new MainMenuInstaller());
            if (!hasCalendar)
                scene.Container.Bind<IDailyBonusShower, NoCalendar>();
        });
        Replace(Scenes.Level1, BuildLevel);
        NoStoryCommand.LeaveOutStory(Runtime, TemplateResource.TutorialQuestChains, TemplateResource.Level1QuestChains);
        Runtime.Scenes.Load(Scenes.StartScene);
    }

    public TestGame Game { get; }

    public TestRuntime Test => Game.Test;

    public Runtime Runtime => Game.Runtime;

    public string SceneName => Runtime.Scenes.Active.Name;

    public static void BuildLevel(Scene scene)
    {
        scene.Add("Floor", -Vector3.UnitY).Add(new BoxCollider { Size = new Vector3(100, 2, 100) });
        var spawnPoints = new PlayerSpawnPoints([new(PlayerSpawnPointType.Default, scene.Add("Start"))]);
        scene.Container.Install(new Level1Installer(PlayerTemplate.Build(scene.Add("Player")), spawnPoints, new TutorialData([])));
        scene.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));
    }

    public T Get<T>() => Game.Get<T>();

    public void Replace(string name, Action<Scene> build, Func<Task>? prepare = null) =>
        Runtime.Scenes.Add(new Stage(name, build, prepare));

    /// <summary>The game's time runs on meanwhile, since bars and popups need it after whatever other threads have to do.</summary>
    public void Await(string text)
    {
        for (var deadline = Environment.TickCount64 + 20_000; !Runtime.Interface.Shows(text); Test.Step())
            Assert.True(Environment.TickCount64 < deadline, $"No \"{text}\" in {SceneName}, but: {string.Join(" | ", Test.Texts())}");
    }

    /// <summary>Waits for each text in turn, and clicks it.</summary>
    public Road Click(params string[] texts)
    {
        foreach (var text in texts)
        {
            Await(text);
            Test.Click(text);
        }
        return this;
    }

    public Road ToMenu()
    {
        Click("PRIVACY_ACCEPT").Await("MENU_PLAY");
        return this;
    }

    public void BackToMenu()
    {
        Test.Press(Key.O);
        Click("SETTINGS_TO_MENU", "LOADING_CONTINUE").Await("MENU_PLAY");
    }

    /// <summary>The player can walk, which shows that input, clock and physics run.</summary>
    public void AssertIsPlaying()
    {
        var player = Get<PlayerControllerNew>().Object;
        var start = player.Position;
        Runtime.Input.FeedKey(Key.W, isDown: true);
        Test.Run(0.6f);
        Runtime.Input.FeedKey(Key.W, isDown: false);
        Assert.True(Vector3.Distance(start.Flat(), player.Position.Flat()) > 1, $"He stands still. Shown: {Game.ShownWindows()}");
    }

    public void Dispose() => Game.Dispose();

    private sealed class NoCalendar : IDailyBonusShower
    {
        public bool CanShowOnceBySession => false;
    }

    private sealed class Stage(string name, Action<Scene> build, Func<Task>? prepare) : SceneDefinition
    {
        public override string Name => name;

        public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => prepare?.Invoke() ?? Task.CompletedTask;

        public override void Build(Scene scene) => build(scene);
    }
}
