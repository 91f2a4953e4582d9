/*
 * Drives the graphs of one gallery scene by key presses and game time, and checks them by what the
 * scene's objects and texts show.
 */
namespace Gloamvale.Tests.Play;

public sealed class GraphsGalleryTests
{
    [Fact]
    public void TheCupboardOpensAndTheLampGoesOutByItselfAsTheOverlayShows()
    {
        using var game = new TestGame();
        var (test, scene) = (game.Test, game.Test.Load("Gallery/Graphs"));
        var (door, light) = (scene.Find("LeftDoor")!, scene.Find("Light")!);

        // The second C does not close the cupboard again: the door still ends at 115 degrees.
        test.Press(Key.C);
        test.Press(Key.L);
        test.Press(Key.C);
        test.Run(2);
        Assert.Equal((115, true), (MathF.Round(door.LocalAngles.Y), light.IsActive));
        Assert.Contains("State = Opened", test.Texts());

        // After two more presses the lamp is still lit at 3 seconds, and one second later it is
        // out with no further L.
        test.Press(Key.L);
        test.Press(Key.L);
        test.Run(3);
        Assert.True(light.IsActive);
        test.Press(Key.F8);
        test.Run(1);
        Assert.False(light.IsActive);
        Assert.DoesNotContain("State = Opened", test.Texts());
    }

    [Fact]
    public void TheGuardLooksIntoANoiseAndComesBackToHisRound()
    {
        using var game = new TestGame();
        var (test, scene) = (game.Test, game.Test.Load("Gallery/Graphs"));
        var guard = scene.Find("Policeman")!;

        test.Run(1);
        test.Press(Key.B);
        // Each wait starts where the last one ended, so the order matters: first the bell, then
        // both posts.
        test.Until(() => IsNear("Bell", 1.3f));
        test.Until(() => IsNear("Post 1", 0.3f));
        test.Until(() => IsNear("Post 2", 0.3f));

        bool IsNear(string name, float distance) => Vector3.Distance(guard.Position, scene.Find(name)!.Position) < distance;
    }
}
