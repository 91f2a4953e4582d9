/*
 * Writes the errand in which the player brings Agatha's robot kitten home. He finds the blueprint,
 * turns off the cameras, gets the purple card and lowers the platform to reach it. The quest moves
 * the bridge switch from CamerasActive to AwaitingKey, and waits for Unlocked before it goes on.
 * BigCat opens when this errand, number 11, is complete.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Story.Town.Errands;

public sealed class HereKitty() : Errand(11, NpcType.Agatha, order: 13)
{
    private const string Switch = "Vis_AgathaBridgeSwitch";
    private const string ControlBox = "Vis_AgathaCameraControl";

    protected override void Write(QuestBuilder quest)
    {
        quest.Task(Agatha_Quest1_Task1).Leaves(SetState(Switch, AgathaPlatformBaseView.CamerasActive)).Talk(Agatha);
        Find(quest.Task(Agatha_Quest1_Task2).Spawns(SpawnType.AgathaQuest1), ItemType.AgathaBlueprint)
            .Then(Say("Agatha_Quest1_Task2_PLAN"));
        // The switch begins to await its key only when the cameras are off, so this must come
        // before the task of the card.
        quest.Task(Agatha_Quest1_Task3).EndsWhen(!Activated(ControlBox)).Then(Toast("Agatha_Quest1_Task3_DONE"))
            .Leaves(Do<AgathaCamerasControlBox>(ControlBox, box => box.Deactivate()), SetState(Switch, AgathaPlatformBaseView.AwaitingKey));
        quest.Task(Agatha_Quest1_Task4).Spawns(SpawnType.AgathaQuest1Key).EndsWhen(Has(ItemType.CardPurple)).OrNext().Reopens();
        // The wait lasts as long as the platform moves. The steps in Leaves then set the end state
        // outright, whether or not the movement was seen.
        quest.Task(Agatha_Quest1_Task5).EndsWhen(InState(Switch, AgathaPlatformBaseView.Unlocked))
            .Then(Wait(AgathaPlatformBaseView.PlatformMoveTime))
            .Leaves(SetState(Switch, AgathaPlatformBaseView.Unlocked), ClearAway(ItemType.CardPurple))
            .Leaves(Do<AgathaPlatformBaseView>(Switch, crane => crane.CompleteLowerPlatform()));
        // Fetch takes away the kitten that was carried, and KittenAtHome is shown in its stead.
        Fetch(quest.Task(Agatha_Quest1_Task6), QuestObjectType.AgathaCat, "Zone_Delivery_Agatha", Agatha)
            .Spawns(SpawnType.AgathaQuest1WorldItem)
            .Leaves(Show("KittenAtHome")).Then(Take(ItemType.AgathaBlueprint), Say("Agatha_Quest1_Task6_SAY", Agatha));
    }
}
