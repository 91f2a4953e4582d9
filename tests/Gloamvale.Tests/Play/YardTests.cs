/*
 * Tests the yard scene twice: in a TestRuntime stepped by hand, where sounds and positions are
 * read directly, and as a scripted run of the program, which is judged by its two screenshots.
 */
using Gloamvale.Gallery.Yard;
using SkiaSharp;

namespace Gloamvale.Tests.Play;

public sealed class YardTests
{
    [Fact]
    public void OneHearsTheBellFromTheLeftPushesACrateAndMeetsSomebodyWalking()
    {
        using var test = new TestRuntime();
        test.Runtime.Scenes.Add(new YardScene());
        var scene = test.Load("Yard");
        var (crate, neighbor) = (scene.Find("Vis_Crate_1")!, scene.Find("Neighbor")!);
        var (crateAtFirst, neighborAtFirst) = (crate.Position, neighbor.Position);

        test.Until(() => test.Runtime.Sounds.IsPlaying(Bell.Sound), seconds: 3);
        // In the listener's own axes, X below -0.7 of a unit vector puts the bell more than about
        // 44 degrees to the left.
        Assert.True(test.Runtime.Sounds.Ears!()!.ToLocal(scene.Find("Vis_Bell")!.Position).Normalized().X < -0.7f);

        // W stays down for the whole two seconds, as the crate moves only if somebody walks into
        // it.
        test.Runtime.Input.FeedKey(Key.W, isDown: true);
        test.Run(2);
        Assert.InRange(Vector3.Distance(crateAtFirst, crate.Position), 0.8, 6);
        Assert.InRange(Vector3.Distance(neighborAtFirst, neighbor.Position), 1, 6);
    }
}

/// <summary>
/// xUnit runs the tests of one collection one after another, so those that share this screen do not
/// overlap.
/// </summary>
[Collection(ProgramRun.SecondScreen)]
public sealed class YardVisitTests
{
    private const string Visit = """
        until scene Yard
        wait 0.5
        shot start.png
        press W 2
        press E
        until window YardWindow
        click "Ring the bell"
        click "Go to the cart"
        press Escape
        until not window YardWindow
        shot cart.png
        """;

    [ScreenFact]
    public void AVisitOpensTheWindowGoesElsewhereAndClosesIt()
    {
        using var folder = new TempFolder();
        ProgramRun.Play(folder, Visit, "--scene", "Yard", "--size", "640x360");

        using var start = SKBitmap.Decode(Path.Combine(folder.Path, "start.png"));
        using var cart = SKBitmap.Decode(Path.Combine(folder.Path, "cart.png"));
        Assert.True(start.Pixels.Distinct().Count() > 5000);
        // Compares green values pixel by pixel, from 0 to 255. Two shots of the same view would
        // average near 0.
        Assert.True(start.Pixels.Zip(cart.Pixels, (a, b) => Math.Abs(a.Green - b.Green)).Average() > 15);
    }
}
