/*
 * Writes the second level's quest as a list of tasks, each with an ending and, where needed, a
 * target, side steps and a follow-up. BuildChain puts the quest on a scene object, and Write fills
 * the builder: first two standing rules for the throne and its key, then the tasks. The local Task
 * adds the open portal to the endings that go through it, so a player who opens it early isn't
 * held up by what was skipped. Scene objects are reached by name and so depend on the level's
 * set-ups.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level2;

/// <summary>The chain of locks that leads to the ring.</summary>
public sealed class TheThingDownstairs() : QuestScript(Number, NpcType.Neighbor, level: 2)
{
    public const int Number = QuestStatusHolder.BasementQuest;

    private const string StarKeyAwake = nameof(StarKeyAwake);
    /// <summary>
    /// Level2Portal gives the panel's scene object this same name.
    /// </summary>
    private const string Panel = nameof(PortalPanelController);

    private static Ending IsPortalOpen =>
        new IsPortalActivatedConditionNode { PortalPanelController = Named<PortalPanelController>(Panel) };

    /// <summary>
    /// A last quest with a status other than None counts as having been on Mars, and then the way
    /// into the ring isn't played again.
    /// </summary>
    private static Value<bool> HasReachedMars =>
        Service<QuestStatusHolder>().Ask(static quests => quests.GetOrDefault(QuestStatusHolder.LastQuest) != QuestStatus.None);

    [Template("TemplateResource-Level2QuestChains")]
    public static void BuildChain(SceneObject root) => root.Add(new ChainFlowScriptController("Level2", new TheThingDownstairs()));

    /// <summary>
    /// Tasks 17 and 18 bypass the local Task. The open portal is the whole ending of the first, and
    /// the second comes after it, so with that ending added it would be over at once.
    /// </summary>
    protected override void Write(QuestBuilder quest)
    {
        // The throne isn't saved, so the quest remembers that it was used.
        quest.Whenever(
            new IsAlienKeyActivatedConditionNode { Panel = Named<AlienKeyButtonActivationPanel>("Vis_Throne") }, Set(StarKeyAwake));
        // Rests on the remembered flag and not on the throne, so the order in which flag and key
        // arrive doesn't matter.
        quest.Whenever(Flag(StarKeyAwake) & Has(ItemType.AlienKey), Do<BasementKeys>(static keys => keys.WakeStarKey()));

        Task(Neighbor_Quest2_Task1, At("Zone_Rail")).Old(0).Then(Play<Reveal>());
        Task(Neighbor_Quest2_Task2, Use("Vis_Easel")).Old(1).OrNext();
        // The lambda asks for a lever that isn't turned on yet, so the target doesn't point at one
        // already done.
        Task(Neighbor_Quest2_Task3, Unlocked("Vis_LeverMonitor")).Old(2).Target(Named<LockRandomLevers>("Vis_LeverMonitor")
            .Ask(static row => row.Levers.FirstWanted(static lever => !lever.TurnOn).Object.Name));
        Task(Neighbor_Quest2_Task4, Has(ItemType.MedKey)).Old(3).OrNext();
        Task(Neighbor_Quest2_Task5, At("Zone_WardWatchers")).Old(4).Target("Vis_WardDoorLock").OrNext().Leaves(Patrol(2));
        // The condition holds while the button is active, and the task ends when it no longer is.
        // The cast is there because the negation belongs to Ending and not to the node.
        Task(Neighbor_Quest2_Task6, !(Ending)new IsTurretButtonActiveConditionNode { Button = Named<TurrelBtn>("Vis_NurseButton") })
            .Old(5).Target("Vis_NurseButton").OrNext().Or(Neighbor_Quest2_Task8);
        Task(Neighbor_Quest2_Task7, Has(ItemType.WaterValve)).Old(6).OrNext();
        // IsFresh splits the time in two: while it holds for the float, the player is reminded of
        // the valve, and afterwards each use of the panel brings a toast.
        Task(Neighbor_Quest2_Task8, new IsValveOpenConditionNode { Valve = Named<DoorVertical>("Vis_FloatPanel") })
            .Old(7).Target("Vis_FloatPanel").Meanwhile(If(IsFresh("Vis_Float"), Remind(ItemType.WaterValve)))
            .Meanwhile(EachUse("Vis_FloatPanel"), OnlyIf(!IsFresh("Vis_Float")), Toast("BASEMENT_KEEP_WHEEL"))
            .Meanwhile(EachUse("Vis_SluicePanel"), OnlyIf(!IsFresh("Vis_Sluice")), Toast("BASEMENT_SLUICE_UP"));
        Task(Neighbor_Quest2_Task9, Has(ItemType.AlienKey)).Old(8).Or(Neighbor_Quest2_Task15);
        Task(Neighbor_Quest2_Task10, At("Zone_Laundry")).Old(9).Target("Vis_SluicePanel").OrNext().Or(Neighbor_Quest2_Task12)
            .Meanwhile(If(IsFresh("Vis_Sluice"), Remind(ItemType.WaterValve)));
        Task(Neighbor_Quest2_Task11, Has(ItemType.PrisonKey)).Old(10).OrNext();
        Task(Neighbor_Quest2_Task12, Unlocked("Vis_PadlockDoorLock")).Old(12);
        // An opened dragon lock counts in place of the green card. As the open portal can end this
        // task too, Chalk is played only if the panel isn't activated, and not before the
        // newspaper window is closed.
        Task(Neighbor_Quest2_Mary_Task1, Use("Vis_NoteMary") & (Has(ItemType.CardGreen) | Unlocked("Vis_DragonLock"))).OrNext()
            .Then(Wait(0.5f), Until(When(Service<IWindowHandler>().Ask(static windows => !windows.IsOpen(WindowType.PopupNewspaper)))))
            .Then(If(!Named<PortalPanelController>(Panel).Ask(static panel => panel.IsPortalActivated), Play<Chalk>()));
        Task(Neighbor_Quest2_Task12p5, Unlocked("Vis_DenDoorLock"));
        Task(Neighbor_Quest2_Task13, Has(ItemType.CardRed)).Old(13);
        Task(Neighbor_Quest2_Task14, At("Zone_Dynamo")).Old(14).Target("Vis_FieldLock").OrNext();
        Task(Neighbor_Quest2_Task15, Flag(StarKeyAwake) & Has(ItemType.AlienKey))
            .Old(15).Target(Service<BasementKeys>().Ask(static keys => keys.WayTo("Vis_Throne", ItemType.AlienKey)))
            .Meanwhile(Remind(ItemType.AlienKey));
        Task(Neighbor_Quest2_Task16, Unlocked("Vis_DragonLock")).Old(16).Meanwhile(Remind(ItemType.AlienKey), Remind(ItemType.CardGreen))
            .Then(Sound("event:/Level2/DragonSwallows", "Pt_Dragon"), Wait(0.8f), Sound("event:/Level2/DragonBurps", "Pt_Dragon"));

        // With a customs' card from the town, the start on Mars would be skipped.
        quest.Task(Neighbor_Quest2_Task17).Old(17).EndsWhen(IsPortalOpen)
            .Target(Service<BasementKeys>().Ask(static keys => keys.WayTo("Vis_PortalButton", ItemType.AlienKey, ItemType.CardRed)))
            .Meanwhile(Work(Panel), Remind(ItemType.AlienKey), Remind(ItemType.CardRed))
            .Then(Take(ItemType.ElectronicCard), Toast($"{Neighbor_Quest2_Task18}"));

        // Again if the game was quit between the ring and Mars. The reward waits for a player who may move, and so for Mars.
        quest.Task(Neighbor_Quest2_Task18).Old(18).EndsWhen(At("Zone_Sill")).Leaves(CompleteQuest(), If(
            !HasReachedMars,
            Do<PlayerControllerNew>(static player => player.StopPlayer()),
            Play<IntoTheRing>(CinematicSource.QuestFinal, evenIfChased: true),
            Do<EndGame>("Zone_EndGame", static ring => ring.EnterPortal())));

        // Once the portal is open, all earlier tasks are done.
        TaskBuilder Task(TaskId id, Ending ending) => quest.Task(id).EndsWhen(ending | IsPortalOpen);
    }

    private static Step Remind(ItemType key) => Do<BasementKeys>(keys => keys.Remind(key));

    /// <summary>
    /// Reads IsLock from the part's save component; tasks 8 and 10 take true to mean that the valve
    /// is still wanted there.
    /// </summary>
    private static Value<bool> IsFresh(string part) => Named<WaterBasementSaveComponent>(part).Ask(static flag => flag.IsLock);
}
