/*
 * Checks which things are drawn into the shadow picture in each frame and which are left as they
 * were. Every frame refreshes the world, then gathers the still things and after them the moving
 * ones, and the counts tell how much was drawn again. ShadowPlan remembers the frames before, so
 * the steps of a test build on each other and can't be reordered.
 */
namespace Gloamvale.Tests.Engine.Drawing;

public sealed class ShadowPlanTests
{
    [Fact]
    public void WhoStandsInAShutRoomCastsNoShadowUntilItsDoorOpens()
    {
        using var stage = new Stage();
        var plan = new ShadowPlan(stage.World);
        stage.World.Rooms.AddBox("Shop", new OrientedBox(new Vector3(0, 0, 10), new Vector3(6)));
        var door = stage.World.Rooms.AddPortal("Door", new OrientedBox(new Vector3(0, 0, 7), new Vector3(1, 2, 0.1f)), "Shop", "Outside");
        stage.Add("Keeper", 0, 10);

        // The elements are worked out from left to right, so the same plan sees the door shut
        // first and then open.
        Assert.Equal([0, 1], [Stamped(isOpen: false), Stamped(isOpen: true)]);

        int Stamped(bool isOpen)
        {
            door.IsOpen = isOpen;
            stage.Refresh();
            plan.GatherStill();
            plan.GatherMoving(stage.Camera);
            return plan.List.Instances.Length;
        }
    }

    [Fact]
    public void OnlyWhatChangedIsDrawnIntoTheShadowPictureAgain()
    {
        using var stage = new Stage();
        var plan = new ShadowPlan(stage.World);
        var house = stage.Add("House", 0, 30);
        house.IsStill = true;
        var walker = stage.Add("Walker", 0, 10).Object;
        stage.Add("Crate beside him", 0.5f, 10);
        var door = stage.Add("Door", 8, 10).Object;
        stage.Add("Too far", 0, 60);

        Assert.Equal((Still: 1, Restored: 0, Stamped: 3), Frame());
        Assert.Equal((null, 0, 0), Frame());

        walker.Position += Vector3.UnitZ;
        // One place is restored, but two things are stamped: the crate shares the walker's place
        // and would lose its shadow there. The door, 8 m away, is left alone.
        Assert.Equal((null, 1, 2), Frame());

        door.Destroy();
        // The door's old shadow is wiped, and nothing else stood there to be stamped again.
        Assert.Equal((null, 1, 0), Frame());

        house.Object.Position += Vector3.UnitX;
        // A new still picture replaces everything, so no place needs restoring, but walker and
        // crate must both be stamped onto it.
        Assert.Equal((1, 0, 2), Frame());

        house.Enabled = false;
        Assert.Equal((0, 0, 2), Frame());

        stage.World.Atmosphere = new Atmosphere { SunHeight = 10 };
        // Another height of the sun makes all shadows wrong, so the still picture is made again
        // even though no still thing is left.
        Assert.Equal((0, 0, 2), Frame());

        (int? Still, int Restored, int Stamped) Frame()
        {
            stage.Refresh();
            // Both gatherings fill the same list, so the still count has to be read before the
            // moving things replace it. Null means that the still picture was kept.
            int? still = plan.GatherStill() ? plan.List.Instances.Length : null;
            plan.GatherMoving(stage.Camera);
            return (still, plan.Stale.Count, plan.List.Instances.Length);
        }
    }
}
