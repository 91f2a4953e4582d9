/*
 * Scripts the last quest as five tasks: use the tablet, get the electronic card, meet Mary, charge
 * the ship's station and press the ship's button. In Write, EndsWhen gives the condition that
 * closes a task, Meanwhile the branches that run beside it, and Then the steps that follow.
 * BuildChain hands a new script to the controller that it adds to the root. The two Send methods
 * are passed to Do as steps that act on the scene's objects directly.
 */
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level3.Films;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.FinishGame;
using Gloamvale.Game.World;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level3;

/// <summary>Find Mary, charge the last ship, and take everyone home.</summary>
public sealed class TheLastSeed() : QuestScript(QuestStatusHolder.LastQuest, NpcType.Neighbor, level: 3)
{
    /// <summary>
    /// Makes a new node at each read, so the two branches of the fourth task that use it do not
    /// share one.
    /// </summary>
    private static Step HintAtMissingCells => new SetHintParametersNode(
        [Service<EnergyCellModel>().Ask(static cells => cells.HintAtMissing)])
    { HintId = 0 };

    private static Step SheIsFound => new OpenQuestCompletedPopupNode
    {
        PopupTextKey = "MARS_MARY_FOUND",
        ShareTextKey = "MARS_MARY_FOUND_SHARE",
        ShareImagePath = "Pictures/Mary",
        ShowReviewPopup = true,
    };

    protected override void Write(QuestBuilder quest)
    {
        quest.StartsAccepted();
        quest.Task(Neighbor_Quest3_Task1).Old(0).First(Play<Arrival>(CinematicSource.QuestIntro))
            .EndsWhen(Use("Tablet"))
            .Meanwhile(If(Service<ChestInventoryController>().Ask(static chest => chest.HasLuggage), Say("MARS_LUGGAGE")))
            .Leaves(Hide("Tablet"))
            .Then(new TakeAlienTabletNode { ChestController = Named("LaunchMechanism") }, Aside(Say("MARS_TABLET_FOUND")));

        quest.Task(Neighbor_Quest3_Task2).Old(1)
            .EndsWhen(new HasBackpackItemConditionNode { ItemType = ItemType.ElectronicCard, Amount = 1 }).Target("Vis_ChestLid");

        quest.Task(Neighbor_Quest3_Task3).Old(2).EndsWhen(Use("Mary"))
            .Then(Play<MeetingMary>(evenIfChased: true), Aside(SheIsFound, Say("MARS_MARY_ASK", "Mary")));

        // The hint is given once by its own branch, and again three seconds after each use of the
        // station. Mary's six lines take turns, one for each time she is used.
        quest.Task(Neighbor_Quest3_Task4).Old(3)
            .EndsWhen(new IsShipChargingStationChargedConditionNode()).Target("Vis_Station")
            .Meanwhile(HintAtMissingCells)
            .Meanwhile(EachUse("Vis_Station"), Wait(3), HintAtMissingCells)
            .Meanwhile(EachUse("Mary"), InRotation(
                Say("MARS_MARY_NIPPERS", "Mary"), Say("MARS_MARY_WATERFALL", "Mary"), Say("MARS_MARY_BEES", "Mary"),
                Say("MARS_MARY_BUD", "Mary"), Say("MARS_MARY_POOL", "Mary"), Say("MARS_MARY_WORRIED", "Mary")))
            .Then(Play<TheShipWakes>(evenIfChased: true))
            .Leaves(Do<LevelObjects>(SendMaryOnDeck));

        // The order of the closing steps matters. The film waits out the departure time, which is
        // read from the station's controller so that the two keep in step. The bees are switched
        // off only after the film, and the finish window opens only once the reward window and
        // then the dummy window are closed.
        quest.Task(Neighbor_Quest3_Task5).Repeats().Prepares(SpawnPoint(PlayerSpawnPointType.ShipActivationPanel))
            .EndsWhen(Use("ShipButton"))
            .Meanwhile(EachUse("Mary"), Say("MARS_MARY_BUTTON", "Mary"))
            .Then(
                Wait(ShipChargingStationController.DepartureSeconds),
                Play<Homecoming>(CinematicSource.QuestFinal, evenIfChased: true),
                Do<Scene>(SendBeesHome),
                CompleteQuest(),
                Wait(0.5f),
                UntilClosed(WindowType.QuestRewardWindow),
                Do<ContentCatalog>(static content => content.GetAsync<Picture>(PopupFinishGameView.PhotoKey)), // Large, and soon needed.
                Open(WindowType.QuestArcCompleteDummyWindow),
                UntilClosed(WindowType.QuestArcCompleteDummyWindow),
                Open(WindowType.PopupFinishGame));
    }

    /// <summary>
    /// The key is put together from nameof, so renaming the enum or its member changes it.
    /// </summary>
    [Template($"{nameof(TemplateResource)}-{nameof(TemplateResource.Level3QuestChains)}")]
    internal static void BuildChain(SceneObject root) => root.Add(new ChainFlowScriptController(Scenes.Level3, new TheLastSeed()));

    /// <summary>They would hum under the end of the story.</summary>
    private static void SendBeesHome(Scene garden) => garden.GetAll<DroneCargoAI>().ForEach(static bee => bee.Object.IsActive = false);

    /// <summary>
    /// Gives Mary the anchor's position and rotation. Both are fetched with Require, so the level
    /// has to hold both names.
    /// </summary>
    private static void SendMaryOnDeck(LevelObjects level)
    {
        var place = level.Require("Pt_MaryOnDeck");
        level.Require("Mary").SetPose(place.Position, place.Rotation);
    }
}
