/*
 * Checks that the pointer reaches things in the 3D world: colliders with a listener above them,
 * and canvases that stand in the scene. Each test puts a main camera at the origin looking along
 * +Z, so that Middle is the ray straight ahead. The tests then move, cover or turn the targets and
 * see whether clicks still arrive.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class WorldPointerTests
{
    private static readonly Vector2 Middle = new(640, 360);

    [Fact]
    public void AColliderIsClickedWithinReachThroughZonesButNotThroughTheInterface()
    {
        using var test = new TestRuntime();
        test.Runtime.Interface.World.Reach = 2.5f;
        test.Runtime.CreateObject("Eye").Add(new Camera { IsMain = true });
        test.Runtime.CreateObject("Zone", new Vector3(0, 0, 1)).Add(new BoxCollider { IsTrigger = true });
        var door = test.Runtime.CreateObject("Door", new Vector3(0, 0, 3.2f));
        // The collider is on the child and the listener on the parent, so the click has to travel
        // up from the object that was hit.
        door.AddChild("Handle").Add<BoxCollider>();
        var listener = door.Add<Listener>();
        var cover = test.AddCanvas().AddImage("Cover").Filling().With(image => image.CatchesPointer = true).Hidden();

        // At 2.8 the door's centre is still beyond the reach of 2.5, so the distance counts to the
        // collider's surface. The trigger at 1 lies in the way throughout and does not stop the
        // click.
        Action[] changes = [() => { }, () => door.Position = new Vector3(0, 0, 2.8f), () => cover.Shown = true];
        var clicks = changes.Select(change =>
        {
            change();
            test.Step();
            test.Click(Middle);
            return listener.Clicks;
        });

        // Select is lazy: the changes and clicks run here, once and in order. The count is a
        // running total, so the second 1 means that the covered click was not heard.
        Assert.Equal([0, 1, 1], clicks.ToList());
    }

    [Fact]
    public void ACanvasInTheWorldIsWorkedFromTheFrontUnlessAWallHidesIt()
    {
        using var test = new TestRuntime();
        var camera = test.Runtime.CreateObject("Eye").Add(new Camera { IsMain = true });
        var board = test.Runtime.CreateObject("Board", new Vector3(0, 0, 3));
        (board.Angles, board.LocalScale) = (new Vector3(20, 40, 0), new Vector3(0.002f));
        var canvas = board.Add(new WorldCanvas { ReferenceSize = new Vector2(1000, 600) });
        var slider = canvas.Add<Slider>("Slider").At(Anchor.TopRight).Sized(400, 100);
        // The canvas is 1000 wide, so the slider at its right edge spans 100 to 500 from the
        // centre. A point at 400 is (400 - 100) / 400 = 0.75 along it.
        var threeQuarters = camera.WorldToScreen(board.ToWorld(new Vector3(400, 250, 0))).AsVector2();
        test.Step();

        test.Click(threeQuarters);
        Assert.Equal(0.75f, slider.Value, 0.01f);

        canvas.NeedsPointer = true;
        test.Step();
        // Two presses move the slider from 0.75 to 0.8, so 0.025 each.
        Array.ForEach([Key.Right, Key.Right], test.Press);
        Assert.Equal(0.8f, slider.Value, 0.01f);

        var wall = test.Runtime.CreateObject("Wall", new Vector3(0, 0, 1)).Add(new BoxCollider { Size = new Vector3(9, 9, 0.1f) });
        Assert.Null(test.Runtime.Interface.ClickPoint("Slider"));
        wall.Destroy();
        test.Run(0.5f);
        Assert.NotNull(test.Runtime.Interface.ClickPoint("Slider"));
        // Half a turn shows the canvas its back to the camera, and from there it has no point to
        // click.
        board.Angles = new Vector3(0, 180, 0);
        Assert.Null(test.Runtime.Interface.ClickPoint("Slider"));
    }

    private sealed class Listener : Component, IPointerTarget
    {
        public int Clicks { get; private set; }

        public void OnPointerClick(in PointerEvent pointer) => Clicks++;
    }
}
