using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Cinematics;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Quests.Help.ScreenHintType;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>The tutorial. Each task teaches one control, and the pipes hum louder as it goes on.</summary>
public sealed class TheNightMaryWent() : QuestScript(Number, NpcType.Neighbor, level: 1)
{
    public const int Number = 1;

    private const string Tin = "Pt_TutorialProps_01";

    private static Ending HeIsDown => NeighbourIs(EnemyState.Stunned, EnemyState.Paralyzed);

    public static bool IsPlayed(QuestTaskStatusHolder tasks) => tasks.GetData(Number, Tutorial_Quest1_Task14) == Quests.TaskStatus.Complete;

    [Template("TemplateResource-TutorialQuestChains")]
    public static void BuildChain(SceneObject root) => root.Add(new ChainFlowScriptController("Tutorial", new TheNightMaryWent()));

    protected override void Write(QuestBuilder quest)
    {
        AtHome(quest);
        InHisYard(quest);
        quest.Whenever(PlayerIs(PlayerState.IsCaught),
            new PutPlayerOutNode { Place = Named("Pt_OverTheWall"), Post = Named("Pt_NeighborPatrol_04") }, Toast("TUTORIAL_CAUGHT"));
    }

    private static void AtHome(QuestBuilder quest)
    {
        quest.Task(Tutorial_Quest1_Task1).First(Play<TheStarFalls>(TutorialCinematicConfig.Intro, CinematicSource.QuestIntro))
            .EndsWhen(After(Wait(1), Until(Moves(InputManagerAxis.HorizontalLook)), Wait(1.5f))).Anywhere()
            .Meanwhile(Teach(Joystick, "TUTORIAL_LOOK")).Meanwhile(Work("Vis_GardenTap"))
            .Meanwhile(Sound("event:/MainRoad/HumFaint"), Say("TUTORIAL_PIPES"));
        quest.Task(Tutorial_Quest1_Task2).EndsWhen(At("Zone_Den") | Use("Pt_Note_01")).Marked().Meanwhile(Work("Vis_GardenTap"))
            .Meanwhile(Teach(Joystick, "TUTORIAL_WALK"), Until(Moves(InputManagerAxis.Vertical)), Wait(3), Untaught(Joystick));
        quest.Task(Tutorial_Quest1_Task3).EndsWhen(Use("Pt_Note_01")).Marked().Meanwhile(Teach(Interact, "TUTORIAL_USE"))
            .Then(Wait(0.2f), UntilClosed(WindowType.PopupNewspaper), Open(WindowType.DetectiveTutorialWindow));
        quest.Task(Tutorial_Quest1_Task4).Spawns(SpawnType.TutorialAppleQuest).EndsWhen(Collects(2, ItemType.Apple)).Marked()
            .Meanwhile(Teach(Interact, "TUTORIAL_TAKE")).Then(Sound("event:/MainRoad/HumFaint"));
        quest.Task(Tutorial_Quest1_Task5).EndsWhen(Use("Vis_Chest")).Marked().Meanwhile(Teach(Interact, "TUTORIAL_CHEST"))
            .Then(Wait(0.2f), UntilClosed(WindowType.ChestView), Sound("event:/MainRoad/Hum"));
        quest.Task(Tutorial_Quest1_Task6).EndsWhen(Use("Vis_Binocular")).Marked().Then(Play<TheDrone>(TutorialCinematicConfig.Drone));
        quest.Task(Tutorial_Quest1_Task7).EndsWhen(Has(ItemType.TractorsKey)).Reopens().OrNext().Marked()
            .Meanwhile(Spawn(SpawnType.TutorialKeyQuest));
        quest.Task(Tutorial_Quest1_Task8).EndsWhen(Unlocked(Tin)).Marked()
            .Leaves(Enable(Tin, false), Do<MeshRenderer>("TinLid", static lid => lid.Object.RotateLocalTo(Vector3.UnitX * -110, 0.5f)))
            .Gives(ItemType.Gun).Gives(ItemType.StickyBullet, 5).Then(Sound("event:/MainRoad/Hum"), Say("TUTORIAL_TIN"));
    }

    private static void InHisYard(QuestBuilder quest)
    {
        quest.Task(Tutorial_Quest1_Task9).EndsWhen(In("Yard")).Target("Pt_Cart").Marked()
            .Meanwhile(Until(At("Zone_Cart")), Teach(SitJump, "TUTORIAL_JUMP"))
            .Then(Sound("event:/MainRoad/HumLoud"));
        quest.Task(Tutorial_Quest1_Task10).First(Toast("TUTORIAL_LAMP"))
            .EndsWhen(PlayerIs(PlayerState.IsSitting) & In("Yard")).Anywhere().Meanwhile(Teach(SitJump, "TUTORIAL_CROUCH"))
            .Meanwhile(((Step)new AnimateCrouchButtonNode { Value = true }).UndoneBy(new AnimateCrouchButtonNode { Value = false }));
        quest.Task(Tutorial_Quest1_Task11).First(Give(ItemType.Apple))
            .EndsWhen(After(
                Until(PlayerIs(PlayerState.IsThrowing) & In("Yard")), Until(!PlayerIs(PlayerState.IsThrowing)), Wait(1))).Anywhere()
            .Meanwhile(Teach(Throw, "TUTORIAL_THROW")).Then(CallNeighbour("Pt_SwimOut_02End"), Toast("TUTORIAL_LURED"));
        quest.Task(Tutorial_Quest1_Task12).EndsWhen(Has(ItemType.ZombieTransmitter)).Marked().Meanwhile(Spawn(SpawnType.TutorialProps))
            .Then(If(Service<Ai.Territory>().Ask(static ground => ground.IsPlayerInYard) & !IsChased, Startle));
        quest.Task(Tutorial_Quest1_Task13).EndsWhen(HeIsDown | Seconds(12)).Anywhere().Meanwhile(Teach(CenterBig, "TUTORIAL_FIRE"))
            .Meanwhile(Until(Has(ItemType.Gun)), new PlaceItemInHandsNode { ItemType = ItemType.Gun });
        quest.Task(Tutorial_Quest1_Task14).EndsWhen(Use("Vis_HomeDoor")).Marked()
            .Meanwhile(Teach(CenterBig, "TUTORIAL_RUN"), Wait(4), Untaught(CenterBig))
            .Meanwhile(Marker("Pt_WayOut"))
            .Meanwhile(Until(!HeIsDown), Chase())
            .Then(Play<HomeAgain>(TutorialCinematicConfig.End)).Leaves(new FinishTutorialNode());
    }

    /// <summary>The radio squeals, and there he stands.</summary>
    private static Step Startle => Steps(
        Sound("event:/MainRoad/Radio"), Wait(0.8f), Sound("event:/MainRoad/Sting"),
        Beside(new TutorialNeighborCatchAnimationNode { Position = Named("Pt_RadioGrab").Position(), Target = ThePlayer, Delay = 3.5f }),
        new PlayerLookAtNode { Target = Named("Pt_RadioGrabFace"), SecondsPerDegree = 0.004f });

    private static Step Beside(Step step) => new(from =>
    {
        var both = from.InTurn();
        Step.Chain(both.Next(), [step]);
        return both.Next();
    });
}
