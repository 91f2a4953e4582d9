using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Writing;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>
/// The way to the iron door through the cardboard town, which has no machines. What it leaves out is saved as done, so that the
/// story goes on as ever, below and in the real town.
/// </summary>
/// <param name="number">That of the real town's quest, in whose place it is played.</param>
internal sealed class TheCardboardDoor(int number) : QuestScript(number, NpcType.Neighbor, level: 1, order: 1)
{
    private static readonly int[] FromDiscToSlingshot = [3, 4, 5, 6], MagnetAndLever = [8, 9];

    protected override void Write(QuestBuilder quest)
    {
        HouseAdvice.AddTo(quest);
        HouseSecrets.AddTo(quest);
        quest.Whenever(At("Zone_IronDoor"), If(IronDoorTasks.IsDoorLocked, Toast("CARD_DOOR_IRON")));

        quest.AskMrCao("CARD_CAO_BOXES");
        quest.GetIn();

        // The pickaxe isn't needed if the story has gone further in the real town.
        quest.Search(Neighbor_Quest1_Task4_Minecraft, ItemType.MinecraftPick, "ANSWER_TABLE_PICKAXE")
            .EndsWhen(When(Service<ConditionHubHolder>().Ask(hubs => hubs.Contains(Id, HubOf(FromDiscToSlingshot[0])))))
            .Then(Aside(Say("CARD_PICKAXE")))
            .Leaves(CloseUnseen(FromDiscToSlingshot));

        // The key may lie behind that door, and the lift that leads there is for one way only.
        quest.FindGoldKey().Leaves(Unlock("Vis_Door_ServerRoom"), CloseUnseen(MagnetAndLever));
        quest.OpenIronDoor();
    }

    private string HubOf(int step) => StoryUids.ConditionHub(Id, step);

    private Step CloseUnseen(int[] steps) =>
        Do<ConditionHubHolder>(hubs => Array.ForEach(steps, step => hubs.SetData(Id, HubOf(step), true)));
}
