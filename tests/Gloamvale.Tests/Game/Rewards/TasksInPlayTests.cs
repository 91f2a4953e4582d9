using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.SeasonPass.Collectables;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.World.Glass;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Commands;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Store;

namespace Gloamvale.Tests.Game.Rewards;

/// <summary>Tasks of every kind side by side: what the player does counts for those that ask for it, and for no other.</summary>
public sealed class TasksInPlayTests : IDisposable
{
    private readonly TestGame _game;
    private List<int> _progress = [];

    public TasksInPlayTests()
    {
        _game = new TestGame(prepare: runtime => runtime.SetRemoteRecords($$"""{ "VexelPassConfig": {{SeasonGame.Text(Record())}} }"""));
        _game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        NoStoryCommand.LeaveOutStory(_game.Runtime);
    }

    private List<TaskData> Tasks => _game.Get<EventTaskManager>().TasksData;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void WhatThePlayerDoesInTheTownCountsForItsTasksOnly()
    {
        _game.Test.Load(Scenes.Level1);
        _game.Test.Until(() => _game.Runtime.HasLevelBegun && Enemy<Neighbor>().IsInitialized);
        _game.Test.Run(1);
        var pilot = _game.Pilot;
        Assert.Equal("OpenGame", WhatCounts());

        _game.Play("press Space\nwait 1.5");
        Assert.Equal("PlayerJump", WhatCounts());

        _game.Play("spawn Apple\nwait 1\nuse Apple\nwait 1");
        Assert.Equal("PickupItem, PickupItem Apple", WhatCounts());

        _game.Play(pilot.Hold(ItemType.Apple));
        _game.Play(pilot.ThrowAt(pilot.Controls.Eye + new Vector3(1, -0.5f, 3)));
        Assert.Equal("ThrowItem", WhatCounts());

        _game.Play("give Shocker\ngive Battery\ngive DuckBat\nwait 1");
        Assert.Equal("", WhatCounts());

        var sky = _game.Runtime.Scenes.Active.Add("Sky", pilot.Controls.Eye + new Vector3(0, 30, 10));
        foreach (var expected in (string[])["ShootAGun", "ShootAGun", "ShootAGun, UseItem, UseItem Battery"])
        {
            _game.Play(pilot.Attack(ItemType.Shocker, sky));
            Assert.Equal(expected, WhatCounts());
        }

        Strike(ItemType.DuckBat, Enemy<Neighbor>());
        Assert.Equal("StunEnemyNpc Neighbor, StunEnemyNpc Neighbor DuckHit", WhatCounts());
        Strike(ItemType.DuckBat, Enemy<Policeman>());
        Assert.Equal("StunEnemyNpc Policeman", WhatCounts());

        _game.Play("goto 30.5 0 -19");
        var pane = _game.Runtime.Scenes.Active.GetAll<BrokenGlass>()
            .MinBy(each => Vector3.Distance(each.Object.Position, pilot.Controls.Eye))!;
        _game.Play(pilot.Attack(ItemType.DuckBat, pane.Object));
        Assert.Equal("BrakeWindow", WhatCounts());

        // From here on nobody may catch the player.
        _game.Runtime.Scenes.Active.GetAll<BaseAI>().ForEach(enemy => enemy.Object.IsActive = false);

        // A collected sock counts for the job, and ends the hint that led to it.
        var (jobs, arrow) = (_game.Get<DailyTaskManager>(), _game.Get<HelpArrowMediator>().Arrow);
        foreach (var hasAds in (bool[])[false, true])
        {
            _game.Get<LocalAdMediation>().HasAds = hasAds;
            jobs.ShowHint(jobs.TasksData.Single());
            Assert.False(jobs.CanShowHint);
            _game.Test.Run(12);
            Assert.Equal((!hasAds, hasAds), (jobs.CanShowHint, arrow.Target is not null));
        }

        // He walks right up to it.
        StandAt(arrow.Target!.Position - Vector3.UnitZ);
        _game.Play("press W 1");
        _game.Play(pilot.Face(arrow.Target!));
        _game.Play("wait 0.3\npress E");
        _game.Test.Run(1);
        Assert.Equal((1, true, null), (jobs.TasksData.Single().Progress, jobs.CanShowHint, arrow.Target));
        Assert.Contains("Odd socks: 1 of 2", _game.Test.Texts());
        foreach (var news in (string[])["Job done. Fetch your points today!", "Odd socks: 3 of 100"])
        {
            _game.Runtime.Scenes.Active.GetAll<OddSock>()[0].Object.GetInChildren<IInteractable>()!.Interact();
            _game.Test.Step();
            Assert.Contains(news, _game.Test.Texts());
        }

        Assert.Contains("CollectItems OddSock x3", WhatCounts());

        _game.Play("begin Lever\nwin\nwait 3");
        Assert.Equal("Minigame Win, Minigame Lever", WhatCounts());
        _game.Play("begin Bugs\nwin\nwait 3");
        Assert.Equal("Minigame Win", WhatCounts());

        _game.Give(PayoutId.GoldenApple, 500);
        _game.Get<IStoreProvider>().BuyProduct("sound_trap");
        _game.Test.Run(1);
        Assert.Equal("BuyItems BackPackItem", WhatCounts());
        _game.Get<IStoreProvider>().BuyProduct("skinbox");
        _game.Test.Run(1);
        Assert.Equal("OpenSkinBox", WhatCounts());

        var rents = _game.Get<InventoryItemRentManager>();
        _game.Test.Await(rents.RentForAd(ItemType.Pan));
        Assert.Equal("RentItem, WatchAds", WhatCounts());
        rents.Rent(ItemType.Katana);
        Assert.Equal("RentItem, RentItemsAtOnce 2", WhatCounts());

        foreach (var (mode, expected) in new[] { (DifficultyMode.Normal, ""), (DifficultyMode.Hard, "CompleteQuest 9 Hard") })
        {
            _game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
            _game.Get<QuestStatusHolder>().SetData(9, QuestStatus.Accepted);
            _game.Get<QuestStatusHolder>().SetData(9, QuestStatus.Completed);
            Assert.Equal(expected, WhatCounts());
        }

        // The same way over the roofs counts once, however often it is run.
        foreach (var (way, expected) in new[] { (1, ""), (1, ""), (2, ", CompleteAllJumpingPuzzles") })
        {
            _game.Get<EventAggregator>().Publish<IJumpingPuzzleCompletedEvent, ConcreteJumpingPuzzleConfig>(
                new() { id = $"JumpingPuzzlePathway{way}" });
            Assert.Equal("CompleteJumpingPuzzle" + expected, WhatCounts());
        }
    }

    [Fact]
    public void WhatThePlayerDoesInTheMenuCountsForItsTasksOnly()
    {
        _game.Test.Load(Scenes.MenuScene);
        _game.Test.Run(1);
        Assert.Equal("OpenGame", WhatCounts());

        _game.Get<WheelOfFortuneModel>().SaveSpinData();
        Assert.Equal("SpinWheelOfFortune", WhatCounts());

        var television = _game.Get<VexelTvDataHolder>();
        while (television.AmountWatchedVideos < television.Items.Count - 1)
            television.WatchedVideos(trap: null);
        Assert.Equal("", WhatCounts());
        television.WatchedVideos(trap: null);
        Assert.Equal("VexelTv", WhatCounts());

        Assert.True(_game.Get<DailyBonusProvider>().TryClaimReward());
        _game.Test.Step(3);
        Assert.Equal("ReceiveDailyBonusReward 1", WhatCounts());

        // Matches are played in other scenes, and count when the player is back in the menu.
        _game.Get<PvPTaskStatsHolder>().AddMatch(won: false, freezesDealt: 1, freezesTaken: 1, pointsScored: 1);
        _game.Get<PvPTaskStatsHolder>().AddMatch(won: true, freezesDealt: 1, freezesTaken: 1, pointsScored: 1);
        _game.Test.Load(Scenes.MenuScene);
        _game.Test.Run(1);
        Assert.Equal("PvP Win", WhatCounts());
        Assert.Equal(1, Tasks.Single(task => task.Config.type == TaskType.PvP).Progress);

        var pass = _game.Get<VexelPassManager>();
        pass.AddPoints(100);
        pass.ClaimReward(0, golden: false);
        Assert.Equal(
            ["VexelPass_AnchorReached: Anchor=1", "VexelPass_RewardClaimed: PassType=Free, Anchor=1, GoldenOwned=0"],
            _game.Test.Logged(LogKind.Info).Where(line => line.Contains("VexelPass_")).Select(line => line["[Analytics] ".Length..]));
    }

    /// <summary>Strikes the enemy from behind.</summary>
    private void Strike(ItemType weapon, BaseAI enemy)
    {
        _game.Play(_game.Pilot.Hold(weapon));
        StandAt(enemy.Object.Position - enemy.Object.Forward * 1.3f);
        _game.Play(_game.Pilot.Attack(weapon, enemy.Object));
        _game.Test.Run(0.5f);
    }

    private void StandAt(Vector3 place) => _game.Play(FormattableString.Invariant($"place {place.X} {place.Y} {place.Z} 0 0"));

    private T Enemy<T>() where T : BaseAI => _game.Runtime.Scenes.Active.GetAll<T>(includeInactive: true)[0];

    /// <summary>The tasks that have counted since the last call, and how often if not once.</summary>
    private string WhatCounts()
    {
        var before = _progress;
        _progress = Tasks.ConvertAll(task => task.Progress);
        return string.Join(", ", Tasks.Select((task, index) => (task.Config, Units: task.Progress - before.ElementAtOrDefault(index)))
            .Where(each => each.Units != 0)
            .Select(each => string.Join(' ', new[]
            {
                $"{each.Config.type}", each.Config.data, each.Config.subdata, each.Units == 1 ? null : $"x{each.Units}",
            }.Where(part => part is not null))));
    }

    private static VexelPassConfig Record()
    {
        (TaskType Type, string? Data, string? Subdata)[] tasks =
        [
            (TaskType.OpenGame, null, null), (TaskType.PlayerJump, null, null), (TaskType.ThrowItem, null, null),
            (TaskType.PickupItem, null, null), (TaskType.PickupItem, "Apple", null), (TaskType.BrakeWindow, null, null),
            (TaskType.StunEnemyNpc, "Neighbor", null), (TaskType.StunEnemyNpc, "Neighbor", "DuckHit"),
            (TaskType.StunEnemyNpc, "Policeman", null), (TaskType.ShootAGun, null, null), (TaskType.UseItem, null, null),
            (TaskType.UseItem, "Battery", null), (TaskType.Minigame, null, "Win"), (TaskType.Minigame, "Lever", null),
            (TaskType.CompleteJumpingPuzzle, null, null), (TaskType.CompleteAllJumpingPuzzles, null, null),
            (TaskType.SpinWheelOfFortune, null, null), (TaskType.BuyItems, "BackPackItem", null), (TaskType.OpenSkinBox, null, null),
            (TaskType.RentItem, null, null), (TaskType.RentItemsAtOnce, "2", null), (TaskType.WatchAds, null, null),
            (TaskType.VexelTv, null, null), (TaskType.ReceiveDailyBonusReward, "1", null), (TaskType.ReceiveDailyBonusReward, "2", null),
            (TaskType.PvP, "Win", null), (TaskType.CompleteQuest, "9", "Hard"),
            (TaskType.CollectItems, "OddSock", null),
        ];
        return new()
        {
            startDate = "01.12.2026",
            endDate = "01.01.2060",
            anchors = SeasonGame.Steps(2, (_, _) => new() { id = PayoutId.GoldenApple, count = 1 }),
            dailyTasks = [new() { type = TaskType.CollectItems, data = "OddSock", count = 2, descriptionKey = "PASS_DAILY_11" }],
            dailyTaskHintDuration = 300,
            eventTasks = [.. tasks.Select(task => new DailyTaskConfig
            {
                type = task.Type, data = task.Data, subdata = task.Subdata, count = 100, descriptionKey = "PASS_DAILY_1",
            })],
        };
    }
}
