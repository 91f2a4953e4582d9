using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Minigames.Catapult.Level;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>From Mr Cao's counter to the way down.</summary>
public sealed class TheIronDoor() : QuestScript(Number, NpcType.Neighbor, level: 1, order: 1)
{
    public const int Number = 7;
    public const string Door = "Vis_Door_Iron";
    public const string HasDisc = nameof(HasDisc);
    public const string MaryHeard = nameof(MaryHeard);

    private const string OnHerTrail = "IsOnMarysTrail";
    private const string Roused = "WasRousedByTheMagnet";
    private const string Counter = "Pt_ShopKeeper";
    private const string Switch = "Pt_LightSwitch";
    private const string Padlock = "Pt_Lock_Iron";

    protected override void Write(QuestBuilder quest)
    {
        HouseAdvice.AddTo(quest);
        HouseSecrets.AddTo(quest);

        // A restart empties his pockets of it, while the story goes on as if he had it.
        quest.OnLoad(If(IsSet(HasDisc) & !IsSet(MaryHeard) & !Owns(ItemType.CompactDisc), Give(ItemType.CompactDisc)));

        // The tutorial's reward comes first. And while he answers, his shop must not get in the way.
        quest.Task(Neighbor_Quest1_Task1).Old(0)
            .Prepares(If(Named<LockBase>(Padlock).Ask(static padlock => padlock.IsLocked), Magnet(true)))
            .First(Wait(0.5f), UntilClosed(WindowType.QuestRewardWindow), Play<TheBoard>())
            .EndsWhen(After(
                Until(Use(Counter) | At("Zone_Counter")), Wait(0.2f), UntilClosed(WindowType.Shop), Enable(Counter, false),
                CaoSays($"{Neighbor_Quest1_Task1}_SAY1"), CaoSays($"{Neighbor_Quest1_Task1}_SAY2"),
                If(!Owns(ItemType.Gun), Give(ItemType.Gun), Give(ItemType.StickyBullet, 5), CaoSays("IRON_DOOR_GUN")),
                CaoSays($"{Neighbor_Quest1_Task1}_SAY3"), Enable(Counter))).Target(Counter).Marked();
        quest.Task(Neighbor_Quest1_Task2).Old(1).EndsWhen(In("Yard")).Target("Pt_Cart")
            .FillHint(2, ByMode("PLACE_DEN", "PLACE_SHOP", "PLACE_SCRAPYARD", "PLACE_GREENHOUSE"));
        quest.Task(Neighbor_Quest1_Task3).Old(2).EndsWhen(In("House")).Target("Pt_BalconyClimb_01")
            .FillHint(2, ByMode("PLACE_FRONT_YARD", "PLACE_GREENHOUSE", "PLACE_BALCONY", "PLACE_ROOF"))
            .Meanwhile(Until(Use("Vis_Door_Back") | Use("Vis_Door_SculleryOuter")), Wait(2.5f), Toast("HOUSE_DOORS_LOCKED"));
        quest.Task(Neighbor_Quest1_Task4).Old(3).EndsWhen(Has(ItemType.CompactDisc))
            .Meanwhile(Spawn(ByMode(
                SpawnType.GhostNeighborQuest, SpawnType.NormalNeighborQuest, SpawnType.HardNeighborQuest, SpawnType.InsaneNeighborQuest)))
            .FillHint(1, ByMode("PLACE_DOWNSTAIRS", "PLACE_DOWNSTAIRS", "PLACE_UPSTAIRS", "PLACE_UPSTAIRS"))
            .FillHint(2, ByMode("SEARCH_KITCHEN", "SEARCH_SIDE_ROOM", "SEARCH_STUDY", "SEARCH_ORRERY"))
            .FillHint(3, ByMode("ANSWER_TABLE", "ANSWER_TABLE", "ANSWER_STUDY", "ANSWER_ORRERY"))
            .Meanwhile(Rounds(NeighborRound.Downstairs))
            .Leaves(If(!IsSet(HasDisc), Set(HasDisc))).Then(Aside(Say("IRON_DOOR_DISC"), Say("IRON_DOOR_HUM")));
        quest.Task(Neighbor_Quest1_Task5).Old(4).EndsWhen(InState(Switch, NeighborBasementLightingController.On)).Marked()
            .Meanwhile(Show("CellarHum").UndoneBy(Hide("CellarHum"))).Meanwhile(Rounds(NeighborRound.Downstairs))
            // From the stairs a wall hides the mark on the button.
            .Meanwhile(Marker("Pt_PumpHall"), Until(At("Zone_PumpHall")), new HideHelpMarkerNode { Target = Named("Pt_PumpHall") })
            .Meanwhile(Until(Use("Pt_MindReader")), Wait(1), SetState(Switch, NeighborBasementLightingController.On))
            .Then(Play<HisThoughts>(), If(ModeIs(DifficultyMode.Hard, DifficultyMode.Insane), CallNeighbour("Pt_MindReader")))
            .Leaves(Restore(Switch, NeighborBasementLightingController.On),
                Do<NeighborBasementLightingController>(Switch, static lamps => lamps.LightsOn()));
        quest.Task(Neighbor_Quest1_Task6).Old(5).EndsWhen(Flag(MaryHeard)).Target("Vis_MaryBasementComputer")
            .Meanwhile(Wait(1), Do<TaskNews>(static news => news.Follow(MarysTrail.Number)),
                If(!IsSet(OnHerTrail), Set(OnHerTrail), Say("IRON_DOOR_TRAIL")));
        // The flag is for a level that was left under the popup, which has paid.
        quest.Task(Neighbor_Quest1_Task7).Old(6).EndsWhen(Win(StartFacadeMinigameNode.Type.Catapult, "Vis_MiniGameFakeCatapult")).Marked()
            .EndsWhen(Flag(MiniGameCatapultConcreteHandler.CompletedProperty));
        quest.Task(Neighbor_Quest1_Task8).Old(7).EndsWhen(Has(ItemType.GoldKey) | Unlocked(Padlock))
            .FillHint(1, ByMode("HIDES_PAPERS", "HIDES_MACHINES", "HIDES_STARS", "HIDES_MACHINES"))
            .FillHint(2, ByMode("SEARCH_STUDY", "SEARCH_SERVER_ROOM", "SEARCH_ORRERY", "SEARCH_SERVER_ROOM"))
            .FillHint(3, ByMode("ANSWER_STUDY", "ANSWER_SERVER_ROOM", "ANSWER_ORRERY", "ANSWER_SERVER_ROOM"))
            .Meanwhile(Rounds(NeighborRound.Upstairs));
        quest.Task(Neighbor_Quest1_Task9).Old(8).EndsWhen(At("Zone_ServerRoom")).Target("Pt_ServiceLiftButton_01")
            .FillHint(2, ByMode("PLACE_HALL", "PLACE_BEDROOM", "PLACE_ATTIC", "PLACE_ORRERY")).Meanwhile(Rounds(NeighborRound.Downstairs));
        quest.Task(Neighbor_Quest1_Task10).Old(9).EndsWhen(Win(StartFacadeMinigameNode.Type.Lever, "Vis_NeighborServerLever"))
            .Leaves(Magnet(false))
            .Then(Play<TheMagnetLetsGo>(), Unlock("Vis_Door_ServerRoom"));
        quest.Task(Neighbor_Quest1_Task11).Old(10).EndsWhen(Unlocked(Padlock))
            .Meanwhile(If(!ModeIs(DifficultyMode.Ghost) & !IsSet(Roused), Set(Roused), LastChase))
            .Meanwhile(Until(new IsInChestConditionNode(ItemType.GoldKey, 1)), Say("QUEST_IN_CHEST"))
            .Then(SetPlayer(PlayerState.IsPlayerInSafeZone), Do<TaskNews>(static news => news.End()));
    }

    // His way leads past what is looked for, or one could walk through his house without ever having to hide.
    private static Step Rounds(NeighborRound round)
    {
        return OnNormal(round).UndoneBy(OnNormal(NeighborRound.Everywhere));

        static Step OnNormal(NeighborRound round) => If(ModeIs(DifficultyMode.Normal), Patrol((int)round));
    }

    // He would give up a chase that begins so far off, so he runs to where he can't miss the player.
    private static Step LastChase => Steps(
        Toast("IRON_DOOR_COMING"), If(ModeIs(DifficultyMode.Normal), Wait(8)),
        PutNeighbour(ByMode("Pt_StairsHead", "Pt_StairsHead", "Pt_StairsHead", "Pt_StairsFoot")),
        CallNeighbour("Pt_Door_ServerRoom"));

    private static Step Magnet(bool isOn) => Steps(
        Enable(Padlock, !isOn), Do<DoorBase>(Door, door => (door.CustomLocked, door.LockedMessageKey) = (isOn, "IRON_DOOR_MAGNET")));

    private static Step Restore(string name, string state) =>
        If(Named<InteractableFlow>(name).Ask(flow => flow.State != state), SetState(name, state));

    private static Step CaoSays(string line) => Steps(Sound("event:/Characters/MrCao/MrCaoTalk", Counter), Say(line));
}
