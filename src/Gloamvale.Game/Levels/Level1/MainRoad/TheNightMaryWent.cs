using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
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
    private const string HidingPlace = "Zone_HidingPlace";
    private const string LostTheRadio = "LostMarysRadioOnce";
    private const float Nearby = 6;
    private const float AcrossTheYard = 15;
    private const float SecondsToPass = 8;
    private const float SecondsToSneakOn = 8;
    private const float SecondsToRead = 2.5f;

    private static Value<bool> IsInHisYard => Service<Territory>().Ask(static ground => ground.IsPlayerInYard);

    private static Value<bool> IsLearning => IsAt(Tutorial_Quest1_Task10) | IsAt(Tutorial_Quest1_Task11) | IsAt(Tutorial_Quest1_Task12);

    private static Value<bool> HoldsAnApple =>
        Service<PlayerInteractSystem>().Ask(static hands => hands.ItemInHands?.Get<BackpackItem>()?.ItemType == ItemType.Apple);

    private static Value<bool> HasApplesPacked => !HoldsAnApple & Service<ItemsHolder>().Ask(static items =>
        items.CanTakeFromInventory(ItemType.Apple, out var apple) && !apple.ContainsInInventory(InventoryType.Belt));

    private static Ending HeIsDown => NeighbourIs(EnemyState.Stunned, EnemyState.Paralyzed);

    private static Ending Hides => PlayerIs(PlayerState.IsSitting) & In("Yard");

    /// <summary>In the hiding place the player needn't crouch: he has just come over the wall, or stands up to throw.</summary>
    private static Ending IsHidden => Hides | At(HidingPlace);

    private static Ending HeComesBy =>
        When(Neighbour.Ask(static enemy => enemy is Neighbor { IsChasing: false, DistanceToPlayer: < Nearby }));

    private static Ending Wonders => When(Neighbour.Ask(static enemy => enemy is Neighbor { IsDoubtful: true }));

    /// <summary>Also holds again when the player has left a safe zone, which ends his being overlooked.</summary>
    private static Ending IsNoticeable =>
        When(Service<PlayerStateHolder>().Ask(static player => !player.HasState(PlayerState.IsPlayerInSafeZone)));

    /// <summary>The hints for the yard are shown only inside its wall.</summary>
    private static Step TeachTheWayBackIn =>
        If(IsInHisYard, [Untaught(SitJump)], [Untaught(Joystick), Teach(SitJump, "TUTORIAL_JUMP")]);

    private static Value<bool> IsOnHisWall => ThePlayer.Ask(static player => player.Position.Y > 1);

    /// <summary>After a restart the player begins before the neighbour's wall, and not at home.</summary>
    private static Step BeginsAtTheWall =>
        SpawnPoint(PlayerSpawnPointType.OverTheWall).UndoneBy(SpawnPoint(PlayerSpawnPointType.Default));

    private static Step TellOfHisLamp =>
        new ShowPopupTextNode { Text = "TUTORIAL_LAMP", ShowBackground = true, Duration = 7000 };

    public static bool IsPlayed(QuestTaskStatusHolder tasks) => tasks.GetData(Number, Tutorial_Quest1_Task14) == Quests.TaskStatus.Complete;

    [Template("TemplateResource-TutorialQuestChains")]
    public static void BuildChain(SceneObject root) => root.Add(new ChainFlowScriptController("Tutorial", new TheNightMaryWent()));

    protected override void Write(QuestBuilder quest)
    {
        AtHome(quest);
        InHisYard(quest);
        HouseAdvice.AddWayOutTo(quest);

        // How to jump is said only where there is something to climb.
        quest.Whenever(At("Zone_Cart") & !In("Yard"), If(IsAt(Tutorial_Quest1_Task9) | IsLearning, Teach(SitJump, "TUTORIAL_JUMP")));
        quest.Whenever(!At("Zone_Cart") & !In("Yard"), If(IsAt(Tutorial_Quest1_Task9) | IsLearning, Untaught(SitJump)));
        quest.Whenever(In("Yard"), If(IsAt(Tutorial_Quest1_Task10), [Teach(SitJump, "TUTORIAL_CROUCH")], [Untaught(SitJump)]));

        // How to throw depends on where the apples are.
        quest.Whenever(When(IsAt(Tutorial_Quest1_Task11) & !HasApplesPacked), Teach(Throw, "TUTORIAL_THROW"));
        quest.Whenever(When(IsAt(Tutorial_Quest1_Task11) & HasApplesPacked), Teach(Throw, "TUTORIAL_UNPACK"));
        quest.Whenever(When(!IsAt(Tutorial_Quest1_Task11)), Untaught(Throw));

        // Before the radio squeals, the neighbour overlooks a player who hides or crouches, so that the lesson doesn't end in a catch.
        quest.Whenever(IsHidden & When(IsLearning) & IsNoticeable, Overlooked());
        quest.Whenever(!IsHidden, If(IsLearning, Overlooked(false)));

        // The first time that the player is caught with the radio he loses it, and can try once more to stop the neighbour.
        quest.Whenever(PlayerIs(PlayerState.IsCaught),
            new SeeCatcherNode(), OnlyIf(Neighbour.Ask(static enemy => enemy is { State: EnemyState.Catch })),
            If(IsAt(Tutorial_Quest1_Task13) & !IsSet(LostTheRadio),
                [
                    Set(LostTheRadio), Take(ItemType.ZombieTransmitter), new SpawnViewsNode { SpawnType = SpawnType.TutorialProps },
                    PutOut, Toast("TUTORIAL_CAUGHT_RADIO_LOST"), Untaught(Joystick),
                ],
                [
                    PutOut,
                    If(Owns(ItemType.ZombieTransmitter),
                        [Toast("TUTORIAL_CAUGHT_WITH_RADIO")],
                        [new ShowPopupTextNode { Text = "TUTORIAL_CAUGHT", Duration = 2500 }, Untaught(Joystick)]),
                ]));
    }

    /// <summary>As <see cref="QuestScript.Has"/>, but without its word on what lies in the chest: the lesson is about just that.</summary>
    private static Ending Carries(ItemType item) => new HasBackpackItemConditionNode { ItemType = item, Amount = 1 };

    private static void AtHome(QuestBuilder quest)
    {
        quest.Task(Tutorial_Quest1_Task1)
            .First(Play<TheStarFalls>(TutorialCinematicConfig.Intro, CinematicSource.QuestIntro),
                Set(QuestPropertyDataHolder.TutorialCinematicPlayed))
            .EndsWhen(After(Wait(1), Until(Moves(InputManagerAxis.HorizontalLook)), Wait(1.5f))).Anywhere()
            .Meanwhile(Teach(Joystick, "TUTORIAL_LOOK")).Meanwhile(Work("Vis_GardenTap"))
            .Meanwhile(Sound("event:/MainRoad/HumFaint"), Say("TUTORIAL_PIPES"));
        quest.Task(Tutorial_Quest1_Task2).EndsWhen(At("Zone_Den") | Use("Pt_Note_01")).Marked().Meanwhile(Work("Vis_GardenTap"))
            .Meanwhile(Teach(Joystick, "TUTORIAL_WALK"), Until(Moves(InputManagerAxis.Vertical)), Wait(3), Untaught(Joystick));
        quest.Task(Tutorial_Quest1_Task3).EndsWhen(Use("Pt_Note_01") | Use("Pt_Note_02")).Marked()
            .Meanwhile(Teach(Interact, "TUTORIAL_USE"))
            .Then(Wait(0.2f), UntilClosed(WindowType.PopupNewspaper), Open(WindowType.DetectiveTutorialWindow));
        quest.Task(Tutorial_Quest1_Task4).First(PutInChest(ItemType.FrozenApple))
            .EndsWhen(After(Until(Use("Vis_Chest")), Until(Carries(ItemType.Apple)))).Target("Vis_Chest").Marked()
            .Meanwhile(Teach(Interact, "TUTORIAL_CHEST"))
            .Then(Wait(0.2f), UntilClosed(WindowType.ChestView), Sound("event:/MainRoad/HumFaint"));
        quest.Task(Tutorial_Quest1_Task5).Spawns(SpawnType.TutorialAppleQuest).EndsWhen(Collects(3, ItemType.Apple)).Marked()
            .Meanwhile(Teach(Interact, "TUTORIAL_TAKE")).Then(Sound("event:/MainRoad/Hum"));
        quest.Task(Tutorial_Quest1_Task6).EndsWhen(Use("Vis_Binocular")).Marked().Then(Play<TheDrone>(TutorialCinematicConfig.Drone))
            .Leaves(Enable("Vis_Binocular", false));
        quest.Task(Tutorial_Quest1_Task7).EndsWhen(Has(ItemType.TractorsKey)).Reopens().OrNext().Marked()
            .Meanwhile(Spawn(SpawnType.TutorialKeyQuest));
        quest.Task(Tutorial_Quest1_Task8).EndsWhen(Unlocked(Tin)).Marked()
            .Leaves(Enable(Tin, false), Do<MeshRenderer>("TinLid", static lid => lid.Object.RotateLocalTo(Vector3.UnitX * -110, 0.5f)))
            .Then(Wait(1.8f)).Leaves(Hide("TinContents")).Gives(ItemType.Gun).Gives(ItemType.StickyBullet, 5)
            .Then(Sound("event:/MainRoad/Hum"), Say("TUTORIAL_TIN"));
    }

    private static void InHisYard(QuestBuilder quest)
    {
        var radio = Spawn(SpawnType.TutorialProps);

        quest.Task(Tutorial_Quest1_Task9).EndsWhen(In("Yard")).Target("Pt_Cart").Marked().Or(Tutorial_Quest1_Task12)
            .Meanwhile(Until(At("Zone_Cart")), Teach(SitJump, "TUTORIAL_JUMP"))
            .Meanwhile(Overlooked()).Meanwhile(Walk(TutorialRound.UnderTheWall))
            .Then(Sound("event:/MainRoad/HumLoud"));

        quest.Task(Tutorial_Quest1_Task10).First(TellOfHisLamp)
            .Meanwhile(Until(Wonders), TellOfHisLamp)
            .EndsWhen(After(Until(Hides & HeComesBy), Wait(SecondsToPass), Until(Hides & When(!IsChased)), Toast("TUTORIAL_UNSEEN")))
            .Target("Pt_HidingPlace").Marked().Or(Tutorial_Quest1_Task12)
            .Meanwhile(BeginsAtTheWall).Meanwhile(radio).Meanwhile(Walk(TutorialRound.UnderTheWall))
            .Meanwhile(TeachTheWayBackIn, Until(In("Yard")), Teach(SitJump, "TUTORIAL_CROUCH"))
            .Meanwhile(((Step)new AnimateCrouchButtonNode { Value = true }).UndoneBy(new AnimateCrouchButtonNode { Value = false }));
        quest.Task(Tutorial_Quest1_Task11)
            .EndsWhen(After(
                Until(PlayerIs(PlayerState.IsThrowing) & In("Yard")), Until(NeighbourIs(EnemyState.MoveToPosition)),
                Toast("TUTORIAL_LURED"))).Target("Pt_BehindGreenhouse").Marked().Or(Tutorial_Quest1_Task12)
            .Meanwhile(BeginsAtTheWall).Meanwhile(TeachTheWayBackIn)
            .Meanwhile(radio).Meanwhile(Walk(TutorialRound.GreenhouseAndPool))
            .Meanwhile(Until(!Carries(ItemType.Apple)), Wait(3), Give(ItemType.Apple), Toast("TUTORIAL_LAST_APPLE"));
        quest.Task(Tutorial_Quest1_Task12).EndsWhen(Has(ItemType.ZombieTransmitter)).Reopens()
            .Marked().Meanwhile(radio).Meanwhile(Walk(TutorialRound.AwayFromThePool))
            .Meanwhile(BeginsAtTheWall).Meanwhile(TeachTheWayBackIn)
            .Meanwhile(
                If(
                    IsInHisYard, If(IsOnHisWall, [Teach(Joystick, "TUTORIAL_SNEAK")], [Teach(Joystick, "TUTORIAL_SNEAK_ON")]),
                    Wait(SecondsToSneakOn), Untaught(Joystick)));
        quest.Task(Tutorial_Quest1_Task13).EndsWhen(HeIsDown | Seconds(30) | When(!IsInHisYard & !IsChased)).Anywhere()
            .Meanwhile(Untaught(SitJump))
            .Meanwhile(OnlyIf(IsInHisYard), Teach(CenterBig, "TUTORIAL_FIRE"))
            .Meanwhile(Overlooked().UndoneBy(Overlooked(false)))
            .Meanwhile(If(IsInHisYard & !IsChased, [RouseHim], [Overlooked(false)]))
            .Meanwhile(Until(Has(ItemType.Gun)), new PlaceItemInHandsNode { ItemType = ItemType.Gun });

        // The tutorial is over before its last film, which may be cut short.
        quest.Task(Tutorial_Quest1_Task14).EndsWhen(Use("Vis_HomeDoor")).Marked()
            .Meanwhile(OnlyIf(IsInHisYard), Teach(CenterBig, "TUTORIAL_RUN"), Wait(4), Untaught(CenterBig))
            .Meanwhile(OnlyIf(IsInHisYard), Marker("Pt_WayOut"), Until(!In("Yard")), new HideHelpMarkerNode { Target = Named("Pt_WayOut") })
            .Meanwhile(Until(!HeIsDown), OnlyIf(IsInHisYard), Chase())
            .Leaves(CompleteQuest(), Do<GlobalDataHolder>(static global => global.Data.isTutorialActive = false))
            .Then(Take(ItemType.ZombieTransmitter), Play<HomeAgain>(TutorialCinematicConfig.End)).Leaves(new FinishTutorialNode());
    }

    /// <summary>
    /// The radio squeals, and the neighbour comes running. From far off he starts before his house, where the player can see him. A
    /// neighbour who is near stands for a moment, so that there is time to read how to stop him.
    /// </summary>
    private static Step RouseHim => Steps(
        Sound("event:/MainRoad/Radio"),
        If(
            Neighbour.Ask(static enemy => enemy is Neighbor { DistanceToPlayer: > AcrossTheYard }),
            [PutNeighbour("Pt_BeforeHisHouse"), Aside(HeComes), LookAtHim],
            [
                Do<NpcLevelSpawner>(static npcs => npcs.Neighbor!.Idle()), LookAtHim, Wait(SecondsToRead),
                If(IsAt(Tutorial_Quest1_Task13), HeComes),
            ]));

    private static Step LookAtHim =>
        new PlayerLookAtNode { Target = Neighbour.Ask(static enemy => enemy!.Object), SecondsPerDegree = 0.006f };

    private static Step HeComes => Steps(
        Toast("TUTORIAL_HEARD"), Overlooked(false),
        new TutorialNeighborCatchAnimationNode
        {
            Position = Neighbour.Ask(static enemy => enemy!.Object.Position),
            Target = ThePlayer,
            Delay = 0.8f,
        });

    private static Step PutOut => new PutPlayerOutNode { Place = Named("Pt_OverTheWall"), Post = Named("Pt_NeighborPatrol_06") };

    /// <summary>Gives the neighbour another round, on which he sets out at once.</summary>
    private static Step Walk(TutorialRound round) => Steps(Patrol((int)round), Do<NpcLevelSpawner>(static npcs =>
    {
        if (npcs.Neighbor is { State: EnemyState.Patrol or EnemyState.Idle or EnemyState.Interact } neighbor)
            neighbor.Patrol();
    }));

    private static Value<bool> IsAt(TaskId task) =>
        Service<QuestTaskStatusHolder>().Ask(tasks => tasks.GetData(Number, task) == Quests.TaskStatus.Active);

    private static Step Overlooked(bool isOn = true) => SetPlayer(PlayerState.IsPlayerInSafeZone, isOn);

    private static Step PutInChest(ItemType item) => Do<IInventoryProvider>(
        inventory => inventory.PlaceInInventory(inventory.CreateItem(item), InventoryType.Chest));
}
