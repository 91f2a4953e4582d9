using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.Story.Town.Errands;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Triggers;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;
using Xunit.Abstractions;
using static Gloamvale.Game.Quests.TaskId;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>The test player runs the town's errands on Normal, among the enemies. With STORY=all, with every mishap too.</summary>
public sealed class ErrandTests(ITestOutputHelper output) : IDisposable
{
    private const int MarysTrail = 16;

    private static readonly Dictionary<NpcType, (string Film, ItemType Reward, int Amount)> Outcomes = new()
    {
        [NpcType.Peter] = (nameof(TreesComeNearer), ItemType.SoundTrap, 2),
        [NpcType.Agatha] = (nameof(BigCatWakes), ItemType.BubbleGun, 1),
        [NpcType.Brancy] = (nameof(Rehearsal), ItemType.FirecrackerTrap, 3),
    };

    private static readonly Dictionary<TaskId, ItemType> NeededLater = new()
    {
        [PeterChain1_Quest2_Task3] = ItemType.Pot,
        [PeterChain1_Quest3_Task2] = ItemType.CrabKey,
        [Agatha_Quest1_Task4] = ItemType.CardPurple,
        [Agatha_Quest2_Task2] = ItemType.AgathaFuelCan,
        [Agatha_Quest2_Task4] = ItemType.CardGold,
    };

    private static readonly Dictionary<TaskId, QuestObjectType> CarriedNext = new()
    {
        [PeterChain1_Quest1_Task1] = QuestObjectType.HayBale,
        [Agatha_Quest1_Task5] = QuestObjectType.AgathaCat,
        [Brancy_Quest2_Task1] = QuestObjectType.BrancyVrHeadSet,
    };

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

        /// <summary>What he needs later goes into the chest, and what he is to carry he finds too early and throws away.</summary>
        Disorder,
    }

    public static IEnumerable<object[]> Runs =>
        from giver in Outcomes.Keys
        from mishap in Environment.GetEnvironmentVariable("STORY") == "all" ? Enum.GetValues<Mishap>() : [Mishap.None]
        select new object[] { giver, mishap };

    [Theory]
    [MemberData(nameof(Runs))]
    public void AGiversQuestsArePlayedToTheirEndAndPaidOnce(NpcType giver, Mishap mishap)
    {
        Start();
        _game.Get<QuestStatusHolder>().SetData(MarysTrail, QuestStatus.Completed);
        var quests = _game.Get<QuestViewDataBase>().GetAll().Where(quest => quest.npcType == giver).ToList();
        foreach (var task in quests.SelectMany(quest => quest.taskViewInfo).Select(task => task.id))
        {
            var (began, catches) = (_game.Runtime.Clock.Time, _player.Catches);
            if (mishap == Mishap.LostCatchInEveryTask)
                LoseACatchDuring(task);
            Play(_player.Solve(task));
            output.WriteLine($"{task}: {_game.Runtime.Clock.Time - began:F0} s, {_player.Catches - catches} catches");
            if (mishap == Mishap.Disorder)
                Mislay(task);
            if (mishap == Mishap.RestartAfterEveryTask)
                Start();
        }

        var (film, reward, amount) = Outcomes[giver];
        Play(_player.Settle(() => Owned(reward) > 0 && _game.Get<QuestStatusHolder>().GetData(quests[^1].id) == QuestStatus.Completed));
        Start();
        Play(_player.Wait(3).Then(() => _player.Settle()));
        Assert.Equal(amount, Owned(reward));
        Assert.DoesNotContain(_game.Runtime.ActiveTasks(), task => quests.Exists(quest => quest.GetTask(task) is not null));

        // A restart may cut it off at its first frame.
        Assert.InRange(_films.Count(name => name == film), mishap == Mishap.None ? 1 : 0, 1);
    }

    [Fact]
    public void ABaleLostOutOfTheWorldComesBackWhenPeterIsAskedAndCanBeHandedToHim()
    {
        Start();
        Play(_player.Solve(PeterChain1_Quest1_Task1));
        _game.Play("give LegsScarecrow\ngive BodyScarecrow\ngive HeadScarecrow\nuntil task PeterChain1_Quest1_Task5");
        Find("HayBale").Position = new Vector3(0, -200, 0);
        _game.Play("use Peter\nwait 2\nexpect task PeterChain1_Quest1_Task5\nuse HayBale\nwait 8\nuse Peter");
        _game.Play("until done PeterChain1_Quest1_Task5 2\nuntil not object HayBale 3");
    }

    [Fact]
    public void TheBridgeWaitsForTheCamerasAndTheCardAndStaysDown()
    {
        Start();
        _game.Play("place 2 3.5 35 270 0\nsolve Agatha_Quest1_Task2\ngive CardPurple\nuse Vis_AgathaBridgeSwitch");
        _game.Play("until text \"Not while her cameras are watching.\" 2\nexpect item CardPurple");
        var box = Find("Vis_AgathaCameraControl").Require<AgathaCamerasControlBox>();
        box.HandleBulletHit(BulletAttribute.Freeze | BulletAttribute.Shock);
        Assert.True(box.IsActivated);
        box.HandleBulletHit(BulletAttribute.OpenAlienLock);
        Assert.Equal(9, Find("Vis_AgathaPlatform").Position.Y, 0.01f);
        _game.Play("until task Agatha_Quest1_Task5 2\nuse Vis_AgathaBridgeSwitch\nuntil not item CardPurple 2");

        Start();
        _game.Play("until task Agatha_Quest1_Task6\nexpect not object CardPurple");
        Assert.Equal(3.5f, Find("Vis_AgathaPlatform").Position.Y, 0.01f);
        Assert.True(Find("Vis_AgathaCamera2").Require<SecurityCameraController>().IsDisabled);
    }

    [Fact]
    public void ACardInTheChestIsAskedForAgain()
    {
        Start();
        _game.Play("place 2 3.5 35 270 0\nsolve Agatha_Quest1_Task3\ngive CardPurple\nuntil task Agatha_Quest1_Task5\nplace Pt_Default");
        Mislay(Agatha_Quest1_Task4);
        _game.Play("until task Agatha_Quest1_Task4 2\nsolve Agatha_Quest1_Task4\nexpect item CardPurple");
    }

    [Fact]
    public void TheGeneratorKeepsItsFuelWhenItsQuestIsAcceptedAgain()
    {
        Start();
        var quests = _game.Get<QuestStatusHolder>();
        quests.SetData(AgathaRobocatGenerator.QuestId, QuestStatus.Accepted);
        _game.Play("place 2 3.5 38 270 0\nuse Vis_AgathaGenerator\nuntil text \"The tank is empty.\" 2");
        _game.Play("give AgathaFuelCan\nwait 1\nuse Vis_AgathaGenerator\nuntil not item AgathaFuelCan 2");
        quests.SetData(AgathaRobocatGenerator.QuestId, QuestStatus.Accepted);
        Assert.Equal(AgathaRobocatGenerator.HasFuel, Find("Vis_AgathaGenerator").Require<InteractableFlow>().State);
    }

    public void Dispose()
    {
        _game?.Dispose();
        _folder.Dispose();
    }

    private SceneObject Find(string name) => _game.Get<LevelObjects>().Require(name);

    private int Owned(ItemType kind) => _game.Get<IInventoryProvider>().GetInventoryItemsCount(kind);

    private void Start()
    {
        _game?.Test.Step(3);
        _game?.Dispose();
        _game = new TestGame(_folder.Path);
        _game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        _game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Normal);
        _game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        _player = new Solver(_game.Runtime);

        // The main quest opens with a film.
        Play(_player.Settle(() => _game.Get<QuestInitializeStatus>().IsInit).Then(() => _player.Wait(0.5f))
            .Then(() => _player.Settle(() => _game.Runtime.StatusOf(Neighbor_Quest1_Task1) >= TaskStatus.Active)));
    }

    private void Play(IEnumerable frames)
    {
        foreach (var (frame, _) in frames.Cast<object?>().Index())
        {
            _game.Test.Step();
            if (frame % 200 == 0 && _game.Runtime.Scenes.Active.GetAll<BaseCinematic>() is [var playing] && playing != _film)
                _films.Add(Path.GetFileName((_film = playing).Object.Name));
        }
    }

    private void LoseACatchDuring(TaskId task)
    {
        Play(_player.Solve(task).Cast<object?>().TakeWhile(_ => _game.Runtime.StatusOf(task) < TaskStatus.Active));
        Play(_player.Solve(task).Cast<object?>().Take(400));
        _game.Runtime.Input.FeedKey(Key.W, isDown: false);
        Play(_player.Settle());
        var level = _game.Runtime.Scenes.Active;
        _game.Get<RebornHandler>().RestartLevel();
        Play(_player.Settle(() => _game.Runtime.Scenes.Active != level && _game.Get<QuestInitializeStatus>().IsInit));
    }

    private void Mislay(TaskId done)
    {
        if (NeededLater.TryGetValue(done, out var kind))
        {
            // Nothing can be dragged into the chest; things get there when the backpack is full.
            Play(_player.Wait(1.5f));
            _game.Get<PlayerInteractSystem>().HideItemInHands();
            Play(_player.Wait(1));
            var items = _game.Get<ItemsHolder>();
            var free = _game.Get<InventoryMapper>().GetInventorySlots(InventoryType.Chest).First(cell => items.GetItem(cell) is null);
            items.GetItemsInInventory(kind).ForEach(item => _game.Get<IInventoryProvider>().MoveTo(item, free));
            Assert.Equal(0, _player.Carries(kind));
        }
        else if (CarriedNext.TryGetValue(done, out var thing))
        {
            Play(_player.Settle(() => _game.Runtime.Scenes.Active.Find($"{thing}") is not null));
            var found = Find($"{thing}").Position;
            Persist(() => Vector3.Distance(Find($"{thing}").Position, found) > 0.5f, () => _player.Take($"{thing}")
                .Then(() => _player.Move(pilot => pilot.ThrowAt(pilot.Controls.Eye + new Vector3(-5, 0, 1)))));
        }
    }

    /// <summary>He may be caught on the way.</summary>
    private void Persist(Func<bool> isDone, Func<IEnumerable> attempt)
    {
        for (var tries = 0; !isDone(); tries++)
        {
            try
            {
                Play(_player.Settle().Then(attempt));
            }
            catch (ScriptException failure)
            {
                output.WriteLine(failure.Message);
            }

            Assert.InRange(tries, 0, 10);
        }
    }
}
