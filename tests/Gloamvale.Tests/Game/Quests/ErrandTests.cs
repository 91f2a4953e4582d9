/*
 * Plays the quests of three townspeople from the first task to the reward, and checks single
 * errands for what happens when things get lost, are used too early or are loaded again. Start
 * opens the game and waits until the main quest is under way; called again within a test, it
 * serves as a restart. The long test takes its tasks from the quest database and its mishaps from
 * the tables below, which Mislay reads. The shorter ones mix script lines with direct changes to
 * the scene and the stores.
 */
using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Player.Hands;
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
public sealed class ErrandTests(ITestOutputHelper output) : TownStory(output)
{
    private const int MarysTrail = 16;

    /// <summary>
    /// The film and the reward that end each giver's quests. The keys also make up the test runs,
    /// so a new entry here is played as well.
    /// </summary>
    private static readonly Dictionary<NpcType, (string Film, ItemType Reward)> Outcomes = new()
    {
        [NpcType.Peter] = (nameof(TreesComeNearer), ItemType.SoundTrap),
        [NpcType.Agatha] = (nameof(BigCatWakes), ItemType.BubbleGun),
        [NpcType.Brancy] = (nameof(Rehearsal), ItemType.FirecrackerTrap),
    };

    /// <summary>
    /// Once the task on the left is done, Mislay puts the item on the right into the chest, before
    /// a later task asks for it.
    /// </summary>
    private static readonly Dictionary<TaskId, ItemType> NeededLater = new()
    {
        [PeterChain1_Quest2_Task3] = ItemType.Pot,
        [PeterChain1_Quest3_Task2] = ItemType.CrabKey,
        [Agatha_Quest1_Task4] = ItemType.CardPurple,
        [Agatha_Quest2_Task2] = ItemType.AgathaFuelCan,
        [Agatha_Quest2_Task4] = ItemType.CardGold,
    };

    /// <summary>
    /// Once the task on the left is done, Mislay throws this thing away. A task listed in both
    /// tables would be handled by the one above alone.
    /// </summary>
    private static readonly Dictionary<TaskId, QuestObjectType> CarriedNext = new()
    {
        [PeterChain1_Quest1_Task1] = QuestObjectType.HayBale,
        [Agatha_Quest1_Task5] = QuestObjectType.AgathaCat,
        [Brancy_Quest2_Task1] = QuestObjectType.BrancyVrHeadSet,
    };

    public enum Mishap
    {
        None,
        RestartAfterEveryTask,
        LostCatchInEveryTask,

        /// <summary>Items are found before they are needed: some are put into the chest, and things to carry are thrown away.</summary>
        Disorder,
    }

    /// <summary>
    /// Three givers make three runs, or twelve with all four kinds of mishap.
    /// </summary>
    public static IEnumerable<object[]> Runs =>
        from giver in Outcomes.Keys
        from mishap in StoryRuns.AreAllWanted ? Enum.GetValues<Mishap>() : [Mishap.None]
        select new object[] { giver, mishap };

    [Theory]
    [MemberData(nameof(Runs))]
    public void AGiversQuestsArePlayedToTheirEndAndPaidOnce(NpcType giver, Mishap mishap)
    {
        Start();
        Game.Get<QuestStatusHolder>().SetData(MarysTrail, QuestStatus.Completed);
        var quests = Game.Get<QuestViewDataBase>().GetAll().Where(quest => quest.npcType == giver).ToList();
        foreach (var task in quests.SelectMany(quest => quest.taskViewInfo).Select(task => task.id))
        {
            var (began, catches) = (Game.Runtime.Clock.Time, Player.Catches);
            // Has to be arranged before the task is solved, as the catch is to happen during it.
            if (mishap == Mishap.LostCatchInEveryTask)
                LoseACatchDuring(task);
            Play(Player.Solve(task));
            Output.WriteLine($"{task}: {Game.Runtime.Clock.Time - began:F0} s, {Player.Catches - catches} catches");
            if (mishap == Mishap.Disorder)
                Mislay(task);
            if (mishap == Mishap.RestartAfterEveryTask)
                Start();
        }

        var (film, reward) = Outcomes[giver];
        // Waits for the reward as well as for the status, so that the restart below does not come
        // between the two.
        Play(Player.Settle(() => Owned(reward) > 0 && Game.Get<QuestStatusHolder>().GetData(quests[^1].id) == QuestStatus.Completed));
        // A finished quest must stay finished after loading: it may not pay again or open a task
        // again. The three seconds give a second payment time to show up before the items are
        // counted.
        Start();
        Play(Player.Wait(3).Then(() => Player.Settle()));
        Assert.Equal(Promised(reward, quests), Owned(reward));
        Assert.DoesNotContain(Game.Runtime.ActiveTasks(), task => quests.Exists(quest => quest.GetTask(task) is not null));

        // After a restart the last film may be missing, as it may have been cut off in its first frame.
        Assert.InRange(Shown.Count(name => name == film), mishap == Mishap.None ? 1 : 0, 1);
    }

    /// <summary>
    /// The three parts of the scarecrow lead to Task5, and then the bale is dropped far below the
    /// world. Asking Peter must leave the task open and bring the bale back, so that it can be
    /// picked up and given to him with the second use.
    /// </summary>
    [Fact]
    public void ABaleLostOutOfTheWorldComesBackWhenPeterIsAskedAndCanBeHandedToHim()
    {
        Start();
        Play(Player.Solve(PeterChain1_Quest1_Task1));
        Game.Play("give LegsScarecrow\ngive BodyScarecrow\ngive HeadScarecrow\nuntil task PeterChain1_Quest1_Task5");
        Find("HayBale").Position = new Vector3(0, -200, 0);
        Game.Play("use Peter\nwait 2\nexpect task PeterChain1_Quest1_Task5\nuse HayBale\nwait 8\nuse Peter");
        Game.Play("until done PeterChain1_Quest1_Task5 2\nuntil not object HayBale 3");
    }

    [Fact]
    public void TheBridgeWaitsForTheCamerasAndTheCardAndStaysDown()
    {
        Start();
        Game.Play("place 2 3.5 35 270 0\nsolve Agatha_Quest1_Task2\ngive CardPurple\nuse Vis_AgathaBridgeSwitch");
        // The card alone does not work the switch while the cameras are on, and it must not be
        // used up by the attempt.
        Game.Play("until text AGATHA_TASK_3 2\nexpect item CardPurple");
        var box = Find("Vis_AgathaCameraControl").Require<AgathaCamerasControlBox>();
        // Neither freezing nor shocking switches the box off. Both are tried in one hit.
        box.HandleBulletHit(BulletAttribute.Freeze | BulletAttribute.Shock);
        Assert.True(box.IsActivated);
        box.HandleBulletHit(BulletAttribute.OpenAlienLock);
        // Dealing with the cameras does not lower the bridge yet: it stays at 9 until the switch
        // takes the card.
        Assert.Equal(9, Find("Vis_AgathaPlatform").Position.Y, 0.01f);
        Game.Play("until task Agatha_Quest1_Task5 2\nuse Vis_AgathaBridgeSwitch\nuntil not item CardPurple 2");

        Start();
        Game.Play("until task Agatha_Quest1_Task6\nexpect not object CardPurple");
        // The height of 3.5 and the disabled camera are checked in a new game, so they have to
        // come from the save.
        Assert.Equal(3.5f, Find("Vis_AgathaPlatform").Position.Y, 0.01f);
        Assert.True(Find("Vis_AgathaCamera2").Require<SecurityCameraController>().IsDisabled);
    }

    [Fact]
    public void ACardInTheChestIsAskedForAgain()
    {
        Start();
        Game.Play("place 2 3.5 35 270 0\nsolve Agatha_Quest1_Task3\ngive CardPurple\nuntil task Agatha_Quest1_Task5\nplace Pt_Default");
        // The card had already ended Task4. With it in the chest the quest must step back from
        // Task5 to Task4, and solving that again must bring the card back to the player.
        Mislay(Agatha_Quest1_Task4);
        Game.Play("until task Agatha_Quest1_Task4 2\nsolve Agatha_Quest1_Task4\nexpect item CardPurple");
    }

    [Fact]
    public void TheGeneratorKeepsItsFuelWhenItsQuestIsAcceptedAgain()
    {
        Start();
        var quests = Game.Get<QuestStatusHolder>();
        quests.SetData(AgathaRobocatGenerator.QuestId, QuestStatus.Accepted);
        Game.Play("place 2 3.5 38 270 0\nuse Vis_AgathaGenerator\nuntil text USE_NEED_FUEL 2");
        Game.Play("give AgathaFuelCan\nwait 1\nuse Vis_AgathaGenerator\nuntil not item AgathaFuelCan 2");
        // Accepting the quest a second time must not reset the generator, since the can is already
        // used up.
        quests.SetData(AgathaRobocatGenerator.QuestId, QuestStatus.Accepted);
        Assert.Equal(AgathaRobocatGenerator.HasFuel, Find("Vis_AgathaGenerator").Require<InteractableFlow>().State);
    }

    private SceneObject Find(string name) => Game.Get<LevelObjects>().Require(name);

    /// <summary>
    /// Adds up the configured payouts of this kind over the given quests. They are matched by the
    /// name of the enum value, and a kind that none of them pays gives 0.
    /// </summary>
    private int Promised(ItemType kind, List<QuestInfo> quests) => Game.Get<IConfigHolder>().QuestsConfigs.questRewards!
        .Where(reward => quests.Exists(quest => quest.id == reward.questId))
        .SelectMany(reward => reward.payouts!).Where(payout => payout.name == $"{kind}").Sum(payout => payout.count);

    private int Owned(ItemType kind) => Game.Get<IInventoryProvider>().GetInventoryItemsCount(kind);

    /// <summary>
    /// The status is compared with "at least active" because after a restart the first task may
    /// already be behind the player.
    /// </summary>
    private void Start()
    {
        Start(DifficultyMode.Normal, mayHaveTutorial: false);

        // The main quest opens with a film.
        Play(Player.Settle(() => Game.Get<QuestInitializeStatus>().IsInit).Then(() => Player.Wait(0.5f))
            .Then(() => Player.Settle(() => Game.Runtime.StatusOf(Neighbor_Quest1_Task1) >= TaskStatus.Active)));
    }

    /// <summary>
    /// Does nothing for a task that is in neither table.
    /// </summary>
    private void Mislay(TaskId done)
    {
        if (NeededLater.TryGetValue(done, out var kind))
        {
            // Nothing can be dragged into the chest; things get there when the backpack is full.
            Play(Player.Wait(1.5f));
            // The item may be in the player's hands, so it is put away and given a second before
            // it is moved.
            Game.Get<PlayerInteractSystem>().HideItemInHands();
            Play(Player.Wait(1));
            var items = Game.Get<ItemsHolder>();
            // Takes the first empty cell of the chest and throws if there is none.
            var free = Game.Get<InventoryMapper>().GetInventorySlots(InventoryType.Chest).First(cell => items.GetItem(cell) is null);
            items.GetItemsInInventory(kind).ForEach(item => Game.Get<IInventoryProvider>().MoveTo(item, free));
            Assert.Equal(0, Player.Carries(kind));
        }
        else if (CarriedNext.TryGetValue(done, out var thing))
        {
            Play(Player.Settle(() => Game.Runtime.Scenes.Active.Find($"{thing}") is not null));
            var found = Find($"{thing}").Position;
            // The thing counts as thrown away once it lies more than half a unit from where it was
            // found. If a catch interrupts the throw, Persist takes it up and throws again.
            Persist(() => Vector3.Distance(Find($"{thing}").Position, found) > 0.5f, () => Player.Take($"{thing}")
                .Then(() => Player.Move(pilot => pilot.ThrowAt(pilot.Controls.Eye + new Vector3(-5, 0, 1)))));
        }
    }

    /// <summary>Tries again after each catch, until it is done.</summary>
    private void Persist(Func<bool> isDone, Func<IEnumerable> attempt)
    {
        // The condition is checked first, so nothing is attempted if it already holds. An attempt
        // that ends without an error but also without success is repeated too.
        for (var tries = 0; !isDone(); tries++)
        {
            try
            {
                Play(Player.Settle().Then(attempt));
            }
            catch (ScriptException failure)
            {
                // A failed script is just logged and leads to the next try; other exceptions end
                // the test.
                Output.WriteLine(failure.Message);
            }

            // Tries count from 0, so eleven attempts are allowed and a twelfth fails the test,
            // even if it succeeds.
            Assert.InRange(tries, 0, 10);
        }
    }
}
