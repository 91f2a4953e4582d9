/*
 * Tests the pilot that walks the player for scripts. Most tests build a floor with colliders in a
 * TestGame, let the pilot go somewhere and look at where the player ends, what he aims at or how
 * the command fails. BuildShed gives several of them the same walls, whose one gap a bar can
 * narrow or close. The last test talks to the real program instead and compares two whole runs.
 */
using System.Collections;
using System.Text.Json;
using Gloamvale.Engine.Play;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.State;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Play;

public sealed class PilotTests
{
    private static readonly Vector3 InTheShed = new(0.3f, 0, 8.2f);

    /// <summary>
    /// No bar leaves the gap open, one up to 0.8 has to be jumped, and one from 1.25 upwards leaves
    /// room to crouch below it.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, false)]
    [InlineData(0, 0.8f, true, false)]
    [InlineData(1.25f, 3, false, true)]
    public void HeWalksJumpsOrCrouchesThroughTheOnlyGap(float barFrom, float barTo, bool jumps, bool crouches)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene => BuildShed(scene, barFrom, barTo));
        var (highest, hasCrouched) = (0f, false);

        // Steps the game by hand, once for each element of the pilot's way, because the greatest
        // height and the crouching would be gone by the end.
        foreach (var _ in game.Pilot.GoTo(InTheShed))
        {
            game.Test.Step();
            (highest, hasCrouched) = (MathF.Max(highest, walker.Feet.Y), hasCrouched || walker.IsSitting);
        }

        game.Test.Run(1);
        Assert.Equal(0, Vector3.Distance(InTheShed, walker.Feet), tolerance: 0.2f);
        Assert.Equal((jumps, crouches, false), (highest > 0.5f, hasCrouched, walker.IsSitting));
    }

    [Fact]
    public void AClosedWayFailsUntilItIsClearedOrHeKnowsHowToOpenIt()
    {
        using var game = new TestGame();
        // A bar from 0 to 3 is as high as the walls, so it fills the gap.
        var walker = Walker.OnAFloor(game, scene => BuildShed(scene, 0, 3));
        var bar = game.Runtime.Scenes.Active.Find("Bar")!;

        Assert.Contains("no way leads", Assert.Throws<ScriptException>(() => game.Play("goto 0 0 8")).Message);
        bar.IsActive = false;
        game.Play("goto 0 0 8");

        bar.IsActive = true;
        // He stands inside by now, so the way back to the origin leads through the closed gap, and
        // this pilot has an opener for it.
        game.Play(new Pilot(game.Runtime.Scenes.Active, [new BarLifter()]).GoTo(Vector3.Zero));
        Assert.Equal(0, walker.Feet.Length(), tolerance: 0.2f);
    }

    [Fact]
    public void AThingIsReachedFromItsOwnSideOfTheWallAndComesUnderTheCrosshair()
    {
        using var folder = new TempFolder();
        using var game = new TestGame();
        Walker.OnAFloor(game, scene =>
        {
            // With barTo at 0 there is no bar, and the back gap is open. The jar lies just 0.3
            // behind the front wall's inner face, so a spot outside that wall would be near it
            // too.
            BuildShed(scene, 0, 0);
            scene.Add("Jar", new Vector3(-1, 0.1f, 6.4f)).Add(new BoxCollider { Size = new Vector3(0.2f) });
        });

        game.Play($"expect ready\ngoto Jar\nface Jar\nstate {folder["state.json"]}");

        var state = JsonDocument.Parse(File.ReadAllText(folder["state.json"])).RootElement;
        Assert.Equal("Jar", state.GetProperty("target").GetString());
        // Index 2 is Z, and the shed reaches from 6 to 10.
        Assert.InRange(state.GetProperty("position")[2].GetSingle(), 6, 10);
    }

    [Fact]
    public void HeStretchesForWhatLiesFurtherOff()
    {
        using var game = new TestGame();
        Walker.OnAFloor(game, scene =>
        {
            // The block is 3.4 wide and 1.2 high, with the jar in the middle of its top, 1.7 from
            // each side.
            scene.Add("Block", new Vector3(0, 0.6f, 6)).Add(new BoxCollider { Size = new Vector3(3.4f, 1.2f, 3.4f) });
            scene.Add("Jar", new Vector3(0, 1.3f, 6)).Add(new BoxCollider { Size = new Vector3(0.2f) });
        });

        game.Play("goto Jar\nface Jar");
        Assert.Equal("Jar", new TargetField().Read(game.Runtime));
    }

    [Fact]
    public void HeWaitsWhileHeHasNoControlAndGivesUpWhenHeIsCaught()
    {
        using var game = new TestGame();
        var player = Walker.OnAFloor(game).Player;
        // Control is gone from second 1 to second 8, so the walk has to outlast the pause without
        // failing.
        game.Runtime.Tweens.After(1, player.StopPlayer);
        game.Runtime.Tweens.After(8, player.UnStopPlayer);
        game.Play("goto 12 0 0");

        game.Runtime.Tweens.After(1, player.Catch);
        Assert.Contains("caught", Assert.Throws<ScriptException>(() => game.Play("goto 0 0 0")).Message);
        // The failure must also let go of the walking key, or the player would walk on.
        game.Test.Step();
        Assert.False(game.Runtime.Input.IsHeld(Key.W));
    }

    [Fact]
    public void WithoutAWindowEachLineIsAnsweredAndASeedGivesTheSameGame()
    {
        // Nine lines with words get nine answers, and the empty one gets none. A failed line does
        // not stop those after it, and the exit code stays 0.
        const string Lines = """
            nostory
            until ready
            dance

            goto View_SouthStreet
            goto 0 -50 0 7
            open SettingsPopup
            expect ready
            state state.json
            quit
            """;
        // Both runs go at once, each in its own folder. The tuples are compared by value: exit
        // code, answers and the text of the state file.
        var runs = Enumerable.Range(0, 2).AsParallel().Select(_ =>
        {
            using var folder = new TempFolder();
            var run = ProgramRun.Converse(folder, Lines, "--no-window", "--scene", "Level1", "--seed", "5");
            return (run.ExitCode, run.Output, State: File.ReadAllText(folder["state.json"]));
        }).ToList();

        Assert.Matches("^ok\nok\nfailed: .*dance.*\nok\nfailed: .*too many\nok\nfailed: a window .*\nok\nok\n$", runs[0].Output);
        Assert.Equal(0, runs[0].ExitCode);
        Assert.Equal(runs[0], runs[1]);
    }

    /// <summary>Walls around (0, 0, 8), with a gap at the back across which a bar may lie.</summary>
    private static void BuildShed(Scene scene, float barFrom, float barTo)
    {
        Box("Front", new(-2, 0, 5.9f), new(2, 3, 6.1f));
        Box("Left", new(-2.1f, 0, 6), new(-1.9f, 3, 10));
        Box("Right", new(1.9f, 0, 6), new(2.1f, 3, 10));
        Box("Back", new(-0.9f, 0, 9.9f), new(2, 3, 10.1f));
        if (barTo > 0)
            Box("Bar", new(-2, barFrom, 9.9f), new(-0.9f, barTo, 10.1f));

        void Box(string name, Vector3 min, Vector3 max) => scene.Add(name, (min + max) / 2).Add(new BoxCollider { Size = max - min });
    }

    private sealed class BarLifter : IWayOpener
    {
        /// <summary>
        /// The bar's middle is at 1.5 and goes to 4.5 when lifted, so an open bar is no longer
        /// accepted.
        /// </summary>
        public bool CanOpen(Collider obstacle) => obstacle.Object is { Name: "Bar", Position.Y: < 2 };

        /// <summary>
        /// The lifting waits until he faces the bar, and checks that his eye has come within 2 of
        /// it.
        /// </summary>
        public IEnumerable Open(Collider obstacle, Pilot pilot) => pilot.Face(obstacle.Object).Then(() => ScriptFrames.Once(() =>
        {
            Assert.InRange(Vector3.Distance(pilot.Controls.Eye, obstacle.Object.Position), 0, 2);
            obstacle.Object.Position += Vector3.UnitY * 3;
        }));
    }
}
