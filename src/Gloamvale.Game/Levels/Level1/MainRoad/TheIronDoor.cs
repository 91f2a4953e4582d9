using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using static Gloamvale.Game.Levels.Level1.MainRoad.IronDoorTasks;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>From Mr Cao's counter to the way down.</summary>
public sealed class TheIronDoor() : QuestScript(Number, NpcType.Neighbor, level: 1, order: 1)
{
    public const int Number = QuestStatusHolder.TownQuest;
    public const string Door = "Vis_Door_Iron";
    public const string HasDisc = nameof(HasDisc);
    public const string MaryHeard = nameof(MaryHeard);

    private const string OnHerTrail = "IsOnMarysTrail";
    private const string Switch = "Pt_LightSwitch";
    private const string Lever = "Vis_NeighborServerLever";

    /// <summary>The player has to look at it: he may have entered the room only for the key.</summary>
    private static Ending SeesLever => At("Zone_ServerRoom") & When(Light.Function(
        static (SceneObject player, SceneObject lever) =>
            player.Require<PlayerControllerNew>().MainCamera.ShowsThing(lever), ThePlayer, Named(Lever)));

    protected override void Write(QuestBuilder quest)
    {
        HouseAdvice.AddTo(quest);
        HouseAdvice.AddMachinesTo(quest);
        HouseSecrets.AddTo(quest);
        quest.Remember("Vis_TruckLeverHandle", NeighborLeverTruckLiftController.Down, "IsTruckLeverPulled");

        // After a restart the player may lack the disc, while the story goes on as if he had it.
        quest.OnLoad(If(IsSet(HasDisc) & !IsSet(MaryHeard) & !Owns(ItemType.CompactDisc), Give(ItemType.CompactDisc)));

        quest.AskMrCao($"{Neighbor_Quest1_Task1}_SAY3", If(IsDoorLocked, Magnet(true)));
        quest.GetIn();
        quest.Search(Neighbor_Quest1_Task4, ItemType.CompactDisc, "ANSWER_TABLE").Old(3)
            .Leaves(If(!IsSet(HasDisc), Set(HasDisc))).Then(Aside(Say("IRON_DOOR_DISC"), Say("IRON_DOOR_HUM")));
        quest.Task(Neighbor_Quest1_Task5).Old(4).EndsWhen(InState(Switch, NeighborBasementLightingController.On))
            .Target("Pt_MindReader").Marked()
            .Meanwhile(Show("CellarHum").UndoneBy(Hide("CellarHum"))).Meanwhile(Rounds(NeighborRound.Downstairs))
            // From the stairs a wall hides the mark on the chair.
            .Meanwhile(Marker("Pt_PumpHall"), Until(At("Zone_PumpHall")), new HideHelpMarkerNode { Target = Named("Pt_PumpHall") })
            .Meanwhile(Until(Use("Pt_MindReader")), Wait(1), SetState(Switch, NeighborBasementLightingController.On))
            .Then(Play<HisThoughts>(), If(ModeIs(DifficultyMode.Hard, DifficultyMode.Insane), CallNeighbour("Pt_MindReader")))
            .Leaves(Restore(Switch, NeighborBasementLightingController.On),
                Do<NeighborBasementLightingController>(Switch, static lamps => lamps.LightsOn()));
        quest.Task(Neighbor_Quest1_Task6).Old(5).EndsWhen(Flag(MaryHeard)).Target("Vis_MaryBasementComputer")
            .Meanwhile(Wait(1), Do<TaskNews>(static news => news.Follow(MarysTrail.Number)),
                If(!IsSet(OnHerTrail), Set(OnHerTrail), Say("IRON_DOOR_TRAIL")));
        quest.Task(Neighbor_Quest1_Task7).Old(6).EndsWhen(Win(StartFacadeMinigameNode.Type.Catapult, "Vis_MiniGameFakeCatapult")).Marked();
        quest.FindGoldKey();
        quest.Task(Neighbor_Quest1_Task9).Old(8).EndsWhen(SeesLever).Target("Pt_ServiceLiftButton_01")
            .Then(Aside(Say("IRON_DOOR_LEVER")))
            .FillHint(2, ByMode("PLACE_HALL", "PLACE_BEDROOM", "PLACE_ATTIC", "PLACE_ORRERY")).Meanwhile(Rounds(NeighborRound.Downstairs));
        quest.Task(Neighbor_Quest1_Task10).Old(9).EndsWhen(Win(StartFacadeMinigameNode.Type.Lever, Lever))
            .Leaves(Magnet(false)).Then(Play<TheMagnetLetsGo>())
            .Leaves(
                Unlock("Vis_Door_ServerRoom"), Enable(Lever, false),
                Do<Drawable>($"{Lever}Handle", static handle => handle.Object.Angles = TheMagnetLetsGo.LeverDown));
        quest.OpenIronDoor();
    }

    private static Step Magnet(bool isOn) => Steps(
        Enable(Padlock, !isOn), Do<DoorBase>(Door, door => (door.CustomLocked, door.LockedMessageKey) = (isOn, "IRON_DOOR_MAGNET")));

    private static Step Restore(string name, string state) =>
        If(Named<InteractableFlow>(name).Ask(flow => flow.State != state), SetState(name, state));
}
