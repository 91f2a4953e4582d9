/*
 * Runs a quest of four tasks on a small stage, to show that a lock, a door and a trigger zone can
 * each end a task. The quest refers to the scene's objects by name, so both halves of the Stage
 * must use the same strings.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Locks;
using static Gloamvale.Game.Quests.TaskId;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Tests.Game.Quests;

public sealed class DoorTaskTests
{
    [Fact]
    public void ALockADoorAndTheRoomBehindEndATaskEach()
    {
        using var stage = new Stage(
            (_, quest) =>
            {
                quest.Task(Gallery_Task1).EndsWhen(Unlocked("Latch"));
                quest.Task(Gallery_Task2).EndsWhen(Opened("Door"));
                // Closing the door here is what fulfils the fourth task, so that one ends without
                // the player.
                quest.Task(Gallery_Task3).EndsWhen(At("Zone_Room")).Then(OpenDoor("Door", isOpen: false));
                quest.Task(Gallery_Task4).EndsWhen(!Opened("Door"));
            },
            scene =>
            {
                scene.Add("Door", new Vector3(5, 0, 0)).Add<DoorRegular>();
                scene.Add("Latch", new Vector3(5, 1, 1)).Add(new LockLatch(Vector3.One) { MinOpenAngle = 0 });
                scene.Add("Zone_Room", new Vector3(9, 1, 0)).Add(new BoxCollider { Size = new Vector3(2), IsTrigger = true });
            });
        var scene = stage.Game.Runtime.Scenes.Active;
        stage.Test.Run(1);
        Assert.Equal(Gallery_Task1, stage.Active);

        scene.Find("Latch")!.Require<LockLatch>().Interact();
        stage.Test.Run(2);
        Assert.Equal(Gallery_Task2, stage.Active);
        scene.Find("Door")!.Require<DoorRegular>().Interact();
        stage.Test.Run(2);
        Assert.Equal(Gallery_Task3, stage.Active);
        // The zone reaches from x 8 to 10 and from height 0 to 2, so the player stands inside it.
        stage.Walker.Place(new Vector3(9, 0, 0));
        // Waits instead of running a fixed time, as Task4 is active just until the door counts as
        // closed.
        stage.Test.Until(() => stage.Active == Gallery_Task4);
        stage.Test.Until(() => stage.Status == QuestStatus.Completed);
    }
}
