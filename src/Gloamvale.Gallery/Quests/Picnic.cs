/*
 * Writes a six-task quest, from a talk with Peter to a second one that sets HadPicnic. Its targets
 * and spawned things come from QuestsGallery, so names and spawn types must agree with that scene.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Gallery.Quests;

public sealed class Picnic() : QuestScript(Number, NpcType.Peter, level: 1)
{
    /// <summary>
    /// Also the key under which QuestsGallery.StartAgain clears the saved state.
    /// </summary>
    public const int Number = 900;

    protected override void Write(QuestBuilder quest)
    {
        quest.Task(Gallery_Task1).Talk("Peter");

        quest.Task(Gallery_Task2).Spawns(SpawnType.TutorialAppleQuest)
            .EndsWhen(Collects(3, ItemType.Apple));

        quest.Task(Gallery_Task3).Spawns(SpawnType.TutorialKeyQuest)
            .EndsWhen(Has(ItemType.TractorsKey)).Reopens();

        quest.Task(Gallery_Task4)
            .EndsWhen(Use("Hamper"))
            .Leaves(Hide("Lid"))
            .Then(Take(ItemType.TractorsKey)).Gives(ItemType.Battery, 2);

        quest.Task(Gallery_Task5).Spawns(SpawnType.PeterChain1Quest1)
            .EndsWhen(Bring(QuestObjectType.HayBale, "Zone_Blanket")).Marked()
            .Meanwhile(Teach(ScreenHintType.Throw, "GALLERY_PUT_DOWN"))
            .Then(Play<FallingStar>());

        quest.Task(Gallery_Task6).Talk("Peter")
            .Then(Set("HadPicnic"));
    }
}
