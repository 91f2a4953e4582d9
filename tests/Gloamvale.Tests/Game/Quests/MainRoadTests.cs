using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>The test player goes from the first film to the iron door. With STORY=all, in every mode and with every mishap.</summary>
public sealed class MainRoadTests(ITestOutputHelper output) : IDisposable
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

    private readonly TempFolder _folder = new();
    private readonly List<string> _films = [];
    private TestGame _game = null!;
    private Solver _player = null!;
    private BaseCinematic? _film;

    public enum Mishap
    {
        None,
        RestartAfterEveryTask,
        LostCatchInEveryTask,

        /// <summary>Mary's trail comes before the house, and what he finds goes into the chest or over his shoulder.</summary>
        Disorder,
    }

    public static IEnumerable<object[]> Runs => Environment.GetEnvironmentVariable("STORY") == "all"
        ? Enum.GetValues<DifficultyMode>().SelectMany(mode => Enum.GetValues<Mishap>().Select(mishap => new object[] { mode, mishap }))
        : [[DifficultyMode.Normal, Mishap.None]];

    [Theory]
    [MemberData(nameof(Runs))]
    public void ItLeadsFromTheFallingStarThroughTheIronDoorAndBack(DifficultyMode mode, Mishap mishap)
    {
        // Nobody notices a ghost, so the menu spares him the tutorial.
        var isGhost = mode == DifficultyMode.Ghost;
        Start(mode, isNew: !isGhost);
        TaskId[] story = mishap == Mishap.Disorder ? [Story[0], .. Story[5..15], .. Story[1..5], .. Story[15..]] : Story;
        foreach (var task in (isGhost ? [] : Tutorial).Concat(story))
        {
            var (began, catches) = (_game.Runtime.Clock.Time, _player.Catches);
            if (mishap == Mishap.LostCatchInEveryTask)
                LoseACatchDuring(task);
            Play(_player.Solve(task));
            output.WriteLine($"{task}: {_game.Runtime.Clock.Time - began:F0} s, {_player.Catches - catches} catches");
            if (mishap == Mishap.Disorder)
                Mislay(task);
            if (mishap == Mishap.RestartAfterEveryTask && task != story[^1])
                Start(mode);
        }

        Play(_player.Settle(() =>
            _game.Runtime.Scenes.Active.Name == Scenes.Level2 && _game.Get<QuestRewardStatusHolder>().Collected.Contains(7)));
        Assert.Distinct(_films);
        if (mishap == Mishap.None)
            Assert.Superset(Films.Skip(isGhost ? TutorialFilms : 0).ToHashSet(), _films.ToHashSet());
        Assert.Equal(!isGhost, _game.Get<QuestPropertyDataHolder>().HasProperty(QuestPropertyDataHolder.TutorialCinematicPlayed));
        Assert.Equal([1, 7, 16], _game.Get<QuestRewardStatusHolder>().Collected.Order());
        Assert.Equal(1, _game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Gun));

        _game.Get<PlayerDataHolder>().Data.rememberedSpawnPoint = PlayerSpawnPointType.BasementDoor;
        Start(mode);
        Play(_player.Settle(() => _game.Get<QuestInitializeStatus>().IsInit).Then(() => _player.Use("Vis_Door_Iron")));
        Play(_player.Settle(() => _game.Runtime.Scenes.Active.Name == Scenes.Level2));
    }

    [Fact]
    public void HeTakesTheRadioBackFromAPlayerWhomHeCatchesWithItButOnlyOnce()
    {
        Start(DifficultyMode.Normal);
        foreach (var next in new[] { Tutorial_Quest1_Task12, Tutorial_Quest1_Task14 })
        {
            Play(_player.Solve(Tutorial_Quest1_Task12));
            _game.Play($"until enemy Neighbor Catch 30\nwait 3\nexpect task {next}\nexpect not enemy Neighbor ChasePlayer");
        }
    }

    [Fact]
    public void TheFirstTimeThatHeWondersAtThePlayerThereIsTimeToLookAtHisLamp()
    {
        Start(DifficultyMode.Hard);
        Play(_player.Solve(Tutorial_Quest1_Task9));
        _game.Play("wait 6\nplace -11 0 8 0 0");
        var him = _game.Get<NpcLevelSpawner>().Neighbor!;
        him.SetPositionAndRotation(new Vector3(-11, 0, 13), Rotations.FromAngles(0, 180));

        _game.Test.Until(() => him.IsDoubtful, seconds: 2);
        for (var frame = 0; frame < 200; frame++, _game.Test.Step())
            Assert.True(him is { IsDoubtful: true, State: not EnemyState.ChasePlayer }, $"{him.State} after {frame} frames");

        _game.Test.Until(() => him.State == EnemyState.ChasePlayer, seconds: 3);
    }

    [Fact]
    public void WhileThePlayerLearnsToThrowHeIsOverlookedButNotUnderHisNose()
    {
        Start(DifficultyMode.Normal);
        Play(_player.Solve(Tutorial_Quest1_Task10));
        _game.Play($"until task {Tutorial_Quest1_Task11} 10\nwait 6\nplace -11 0 8 0 0");
        var him = _game.Get<NpcLevelSpawner>().Neighbor!;

        him.SetPatrolPoints([]);
        him.Patrol();
        him.SetPositionAndRotation(new Vector3(-11, 0, 14), Rotations.FromAngles(0, 180));
        _game.Play("wait 3");
        Assert.Equal(EnemyState.Patrol, him.State);

        him.SetPositionAndRotation(new Vector3(-11, 0, 10.2f), Rotations.FromAngles(0, 180));
        _game.Test.Until(() => him.State == EnemyState.ChasePlayer, seconds: 4);
    }

    [Fact]
    public void ASkippedTutorialIsNotPaidAndTheMagnetHoldsAgainstTheKey()
    {
        Start(DifficultyMode.Ghost, isNew: false);
        Play(_player.Settle(() => _game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        _game.Play("expect quest 1 Completed\ngive GoldKey\nplace Pt_View_IronRoom\nuse Pt_Lock_Iron\nwait 3\nexpect item GoldKey");
        _game.Play("use Vis_Door_Iron\nuntil text \"A magnet holds it shut.\" 2\nwait 3\nexpect scene Level1");
        Assert.Equal(0, _game.Get<IApplesHolder>().GetGoldenApplesCount());

        _game.Get<QuestProgressReset>().Reset();
        Start(DifficultyMode.Ghost, isNew: false);
        Play(_player.Settle(() => _game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        Assert.Equal([1], _game.Get<QuestRewardStatusHolder>().Collected);
    }

    [Fact]
    public void TheShaftLetsHimDownAndLiftsHimOutAndTheTunnelCarriesHimOnlyWithItsCurrent()
    {
        Start(DifficultyMode.Ghost, isNew: false);
        var ways = new TownWays(_player);
        Play(_player.Settle(() => _game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        foreach (var brink in new[] { "-12 0 -16 180", "-12 0 -24 0", "-15.5 0 -20 90" })
        {
            Play(ways.Surface());
            _game.Play($"place {brink} 0\nhold W\nwait 0.2\npress Space\nwait 1.3\nrelease W\nwait 1.5");
            Assert.True(Feet.Y < -6, $"the draught holds him up when he comes from {brink}");
        }

        _game.Play("place -23 -7 -16 270 0\npress W 2\nexpect ready");
        Assert.InRange(Feet.X, -24.3f, -23);

        _game.Play("place -30 -7 35 180 0\npress W 0.6\nexpect not ready\nuntil ready 10\nwait 1\nexpect ready");
        Assert.InRange(Vector3.Distance(Feet, new Vector3(-23.3f, -7, -16)), 0, 0.5f);

        Play(ways.Surface());
        Assert.InRange(Feet.Y, -0.1f, 0.2f);
    }

    [Fact]
    public void TheGaragesLeversAndItsSecretOutlastARestart()
    {
        Start(DifficultyMode.Normal, isNew: false);
        Play(_player.Settle(() => _game.Runtime.StatusOf(Neighbor_Quest1_Task1) == TaskStatus.Active));
        _game.Play("place Pt_View_Garage\nexpect not object AppleGun\nuse Vis_WashingMachine\nuse Vis_TruckLeverHandle");
        _game.Play("use Vis_GarageLeverHandle\nwait 3");

        Start(DifficultyMode.Normal);
        Play(_player.Settle());
        _game.Play("until object AppleGun\nuntil ready\nplace 15.5 -3.4 -4.6 0 0\nwait 2.5\npress W 0.6");
        Assert.True(Feet.Z > -2.7f, "the door has not opened from outside");
        _game.Play("goto Pt_View_PitGallery");
    }

    public void Dispose()
    {
        _game?.Dispose();
        _folder.Dispose();
    }

    private Vector3 Feet => _game.Get<PlayerControllerNew>().Object.Position;

    private static TaskId[] Tasks(TaskId first, TaskId last) => [.. Enum.GetValues<TaskId>().Where(task => task >= first && task <= last)];

    private void Start(DifficultyMode mode, bool? isNew = null)
    {
        _game?.Test.Step(3);
        _game?.Dispose();
        _game = new TestGame(_folder.Path);
        _game.Runtime.Log.Written += entry =>
        {
            if (entry.Text.Contains("test player"))
                output.WriteLine($"  {_game.Runtime.Clock.Time:F0} s: {entry.Text}");
        };
        _game.Get<GlobalDataHolder>().Data.isTutorialActive &= isNew != false;
        _game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        _game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        _player = new Solver(_game.Runtime);
    }

    private void Play(IEnumerable frames)
    {
        foreach (var _ in frames)
        {
            _game.Test.Step();
            if (_game.Runtime.Clock.Frame % 100 == 0 && _game.Runtime.Scenes.Active.GetAll<BaseCinematic>() is [var film] && film != _film)
                _films.Add(Path.GetFileName((_film = film).Object.Name));
        }
    }

    private void LoseACatchDuring(TaskId task)
    {
        Play(_player.Settle(() => _game.Runtime.StatusOf(task) >= TaskStatus.Active));
        Play(_player.Solve(task).Cast<object?>().Take(150));
        if (_game.Runtime.StatusOf(task) == TaskStatus.Complete)
            return;

        var level = _game.Runtime.Scenes.Active;
        _game.Runtime.Input.FeedKey(Key.W, isDown: false);
        _game.Get<RebornHandler>().RestartLevel();
        Play(_player.Settle(() => _game.Runtime.Scenes.Active != level));
    }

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
            Play(_player.Settle().Then(() => _player.GoTo("Pt_Default")).Then(() => _player.Move(pilot => pilot.Hold(kind)))
                .Then(() => _player.Move(pilot => pilot.ThrowAt(new Vector3(-6, 1, -20)))));
        }

        // As when his pockets are full: nothing can be dragged into the chest.
        _game.Get<IInventoryProvider>().MoveInventoryItems(kind, InventoryType.Chest, moveBought: true);
        Assert.Equal(0, _player.Carries(kind));
    }
}
