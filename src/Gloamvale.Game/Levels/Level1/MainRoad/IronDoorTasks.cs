using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;
using static Gloamvale.Game.Quests.Writing.QuestScript;
using static Gloamvale.Game.World.Triggers.TargetTriggersInteractor;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>The tasks that lead to the iron door, whatever that is made of.</summary>
internal static class IronDoorTasks
{
    public const string Padlock = "Pt_Lock_Iron";

    private const string Counter = "Pt_ShopKeeper";
    private const string Roused = "WasRousedByTheMagnet";

    public static Value<bool> IsDoorLocked => Named<LockBase>(Padlock).Ask(static padlock => padlock.IsLocked);

    private static Value<QuestsConfigs> Configs => new GetQuestsConfigNode().Result;

    /// <summary>The older variant of the neighbour's quests marks the way in on every mode.</summary>
    private static Value<bool> IsToldTheWay =>
        ModeIs(DifficultyMode.Ghost, DifficultyMode.Normal) | Configs.Ask(static quests => quests.useOldNeighborQuestVariant);

    extension(QuestBuilder quest)
    {
        /// <param name="lastWords">What Mr Cao says after the darts.</param>
        public void AskMrCao(Value<string> lastWords, params Step[] preparations) =>

            // The tutorial's reward comes first. While Mr Cao answers, his counter is off, so that a press doesn't open the shop.
            quest.Task(Neighbor_Quest1_Task1).Old(0).Prepares(preparations)
                .First(Wait(0.5f), UntilClosed(WindowType.QuestRewardWindow), Play<TheBoard>())
                .EndsWhen(After(
                    Until(Use(Counter) | At("Zone_Counter")), Wait(0.2f), UntilClosed(WindowType.Shop), Enable(Counter, false),
                    CaoSays($"{Neighbor_Quest1_Task1}_SAY1"), CaoSays($"{Neighbor_Quest1_Task1}_SAY2"),
                    If(!Owns(ItemType.Gun), Give(ItemType.Gun), Give(ItemType.StickyBullet, 5), CaoSays("IRON_DOOR_GUN")),
                    CaoSays(lastWords), Enable(Counter))).Target(Counter).Marked();

        public void GetIn()
        {
            quest.Task(Neighbor_Quest1_Task2).Old(1).EndsWhen(In("Yard")).Target("Pt_Cart").Or(Neighbor_Quest1_Task3)
                .FillHint(2, ByMode("PLACE_DEN", "PLACE_SHOP", "PLACE_SCRAPYARD", "PLACE_GREENHOUSE"))
                .Meanwhile(OnlyIf(IsToldTheWay), Marker("Pt_Cart"));
            quest.Task(Neighbor_Quest1_Task3).Old(2).EndsWhen(In("House")).Target("Pt_BalconyClimb_01")
                .FillHint(2, ByMode("PLACE_FRONT_YARD", "PLACE_GREENHOUSE", "PLACE_BALCONY", "PLACE_ROOF"))
                .Meanwhile(OnlyIf(IsToldTheWay), Marker("Pt_BalconyClimb_01"))
                .Meanwhile(Until(Use("Vis_Door_Back") | Use("Vis_Door_SculleryOuter")), Wait(2.5f), Toast("HOUSE_DOORS_LOCKED"));
        }

        /// <summary>The thing lies where the neighbour keeps what he took from Mary.</summary>
        public TaskBuilder Search(TaskId task, ItemType thing, string onTheTable) =>
            quest.Task(task).EndsWhen(Has(thing))
                .Meanwhile(Spawn(ByMode(
                    SpawnType.GhostNeighborQuest, SpawnType.NormalNeighborQuest,
                    SpawnType.HardNeighborQuest, SpawnType.InsaneNeighborQuest)))
                .FillHint(1, ByMode("PLACE_DOWNSTAIRS", "PLACE_DOWNSTAIRS", "PLACE_UPSTAIRS", "PLACE_UPSTAIRS"))
                .FillHint(2, ByMode("SEARCH_KITCHEN", "SEARCH_SIDE_ROOM", "SEARCH_STUDY", "SEARCH_ORRERY"))
                .FillHint(3, ByMode(onTheTable, onTheTable, "ANSWER_STUDY", "ANSWER_ORRERY"))
                .Meanwhile(Rounds(NeighborRound.Downstairs));

        public TaskBuilder FindGoldKey() =>
            quest.Task(Neighbor_Quest1_Task8).Old(7).EndsWhen(Has(ItemType.GoldKey) | Unlocked(Padlock))
                .FillHint(1, ByMode("HIDES_PAPERS", "HIDES_MACHINES", "HIDES_STARS", "HIDES_MACHINES"))
                .FillHint(2, ByMode("SEARCH_STUDY", "SEARCH_SERVER_ROOM", "SEARCH_ORRERY", "SEARCH_SERVER_ROOM"))
                .FillHint(3, ByMode("ANSWER_STUDY", "ANSWER_SERVER_ROOM", "ANSWER_ORRERY", "ANSWER_SERVER_ROOM"))
                .Meanwhile(Rounds(NeighborRound.Upstairs));

        public TaskBuilder OpenIronDoor() =>
            quest.Task(Neighbor_Quest1_Task11).Old(10).EndsWhen(Unlocked(Padlock))
                .Meanwhile(If(!ModeIs(DifficultyMode.Ghost) & !IsSet(Roused), Set(Roused), LastChase))
                .Meanwhile(Until(new IsInChestConditionNode(ItemType.GoldKey, 1)), Say("QUEST_IN_CHEST"))
                // From here on, a restart begins in front of the door.
                .Then(
                    SpawnPoint(PlayerSpawnPointType.BasementDoor), SetPlayer(PlayerState.IsPlayerInSafeZone),
                    Do<TaskNews>(static news => news.End()));
    }

    // On Normal the neighbour patrols near what the task looks for, so that the player has to hide.
    public static Step Rounds(NeighborRound round)
    {
        return OnNormal(round).UndoneBy(OnNormal(NeighborRound.Everywhere));

        static Step OnNormal(NeighborRound round) => If(ModeIs(DifficultyMode.Normal), Patrol((int)round));
    }

    // He runs to a place near the player, as he would give up a chase that begins so far off.
    private static Step LastChase => Steps(
        new PromptMessageNode { Message = "IRON_DOOR_COMING", Duration = Configs.Ask(static quests => quests.finishQuestHintDuration) },
        If(ModeIs(DifficultyMode.Normal), Wait(8)),
        PutNeighbour(ByMode("Pt_StairsHead", "Pt_StairsHead", "Pt_StairsHead", "Pt_StairsFoot")),
        CallNeighbour("Pt_Door_ServerRoom"));

    private static Step CaoSays(Value<string> line) => Steps(Sound("event:/Characters/MrCao/MrCaoTalk", Counter), Say(line));
}
