using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Tests.Engine.Physics;
using static Gloamvale.Tests.Engine.Physics.PhysicsBench;

namespace Gloamvale.Tests.Game.Player;

public sealed class PlayerMovementTests
{
    [Theory]
    [InlineData(0, 4, Key.W)]
    [InlineData(2.83f, -2.83f, Key.S, Key.D)]
    [InlineData(0, 0, Key.A, Key.D)]
    [InlineData(-2, 0, Key.C, Key.A)]
    public void HeWalksFourMetresASecondInAnyDirectionHalfOfThatCrouchedAndStopsAtOnce(float x, float z, params Key[] keys)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);

        walker.Walk(1, keys);
        game.Test.Run(1);

        AssertNear(new Vector3(x, 0, z), walker.Feet, 0.06f);
    }

    [Theory]
    [InlineData(0.004f)]
    [InlineData(0.05f)]
    public void TheMouseTurnsByPixelsInTheSameFrameAndThePitchStopsAtItsLimit(float frameTime)
    {
        using var game = new TestGame();
        var eye = Walker.OnAFloor(game).Player.MainCamera.Object;
        game.Get<SettingsHolder>().Sensitivity = 0.4f / 0.55f;

        game.Runtime.Input.FeedMovement(new Vector2(100, 50));
        game.Runtime.Step(frameTime);
        AssertNear(new Vector3(20, 40, 0), eye.Angles);

        game.Runtime.Input.FeedMovement(new Vector2(0, -5000));
        game.Runtime.Step(frameTime);
        AssertNear(new Vector3(290, 40, 0), eye.Angles);
    }

    [Fact]
    public void AJumpIsAMetreHighStandsHimUpAndNeedsASecondsRest()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        List<int> noises = [];
        walker.Player.OnMakingNoise += (_, level) => noises.Add(level);
        walker.Walk(1.5f, Key.C, Key.W);
        Assert.Empty(noises);

        var highest = 0f;
        for (var step = 0; step < 49; step++)
        {
            walker.Tap(Key.Space);
            game.Test.Step();
            highest = MathF.Max(highest, walker.Feet.Y);
        }

        Assert.InRange(highest, 0.8f, 1.05f);
        Assert.True(walker.IsGrounded && !walker.IsSitting && !walker.State.HasState(PlayerState.IsJumping));
        Assert.Equal([NoiseLevel.Landing], noises);
    }

    [Fact]
    public void StepsSoundOfWhatHeWalksOn()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene => scene.Add("Grate", new Vector3(0, 0, 14))
            .Add(new BoxCollider { Size = new Vector3(2, 0.04f, 20), Surface = "Metal" }));
        List<bool> onMetal = [];
        walker.Player.OnMakingNoise += (_, _) => onMetal.Add(game.Runtime.Sounds.IsPlaying("event:/Player/Steps/Metal"));

        walker.Walk(2, Key.W);

        Assert.Equal([false, false, false, true, true], onMetal);
    }

    [Fact]
    public void HisEyeGlidesDownAndUpAndBobsGently()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);

        Assert.All(Heights(Key.W), height => Assert.Equal(1.5f, height, 0.03f));
        foreach (var end in new[] { 1.05f, 1.5f })
        {
            var heights = Heights(Key.C);
            Assert.Equal(end, heights[^1], 0.02f);
            Assert.All(heights, height => Assert.InRange(height, 1.02f, 1.53f));
            Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.Equal(pair.First, pair.Second, 0.08f));
        }

        List<float> Heights(Key held)
        {
            walker.Hold(held);
            List<float> heights = [];
            for (var step = 0; step < 50; step++)
            {
                heights.Add(walker.Player.MainCamera.Object.Position.Y);
                game.Test.Step();
            }

            walker.Hold(held, false);
            return heights;
        }
    }

    [Fact]
    public void HeCannotStandUpUnderALowCeiling()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene => scene.Add("Lintel", new Vector3(0, 1.75f, 2))
            .Add(new BoxCollider { Size = new Vector3(9, 1, 2) }));

        walker.Walk(1, Key.W);
        Assert.Equal(0.7f, walker.Feet.Z, 0.05f);
        walker.Walk(0.6f, Key.C, Key.W);
        walker.Walk(1.2f, Key.C, Key.Space);
        Assert.True(walker.IsSitting && !walker.State.HasState(PlayerState.IsJumping));

        walker.Walk(1, Key.W);
        walker.Walk(1, Key.C);
        Assert.False(walker.IsSitting);
        Assert.Equal(0, walker.Feet.Y, 0.02f);
    }

    [Fact]
    public void HeJumpsOverARailAgainstWhichHeLeansOnANarrowKerb()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene =>
        {
            scene.Add("Kerb", new Vector3(0, 0.25f, 2)).Add(new BoxCollider { Size = new Vector3(9, 0.5f, 0.5f) });
            scene.Add("Rail", new Vector3(0, 0.95f, 2)).Add(new BoxCollider { Size = new Vector3(9, 0.9f, 0.12f) });
        });

        walker.Walk(0.3f, Key.W);
        walker.Walk(1.5f, Key.W, Key.Space);
        Assert.InRange(walker.Feet.Z, 1.5f, 1.8f);
        walker.Walk(1.5f, Key.W, Key.Space);
        Assert.InRange(walker.Feet.Z, 2.5f, 9);
    }

    [Fact]
    public void HisFeetStayOnStairsUpAndDownAndHeCanStandOnThem()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene =>
        {
            AddSlope(scene, 26.565f, length: MathF.Sqrt(20));
            scene.Add("Landing", new Vector3(0, 1, 10)).Add(new BoxCollider { Size = new Vector3(4, 2, 10) });
        });

        foreach (var key in new[] { Key.W, Key.S })
        {
            for (var step = 0; step < 110; step++)
            {
                walker.Hold(key, step is < 40 or > 80 || key == Key.S);
                game.Test.Step();
                Assert.InRange(walker.Feet.Y - Math.Clamp((walker.Feet.Z - 1) / 2, 0, 2), -0.02f, 0.09f);
                Assert.True(step is not (> 45 and < 80) || key == Key.S || walker.Player.RigidBody.Velocity.Length() < 0.01f);
            }

            walker.Hold(key, false);
            Assert.Equal(key == Key.W ? 2 : 0, walker.Feet.Y, 0.1f);
        }
    }

    [Theory]
    [InlineData(0.05f, false, true)]
    [InlineData(0.18f, false, true)]
    [InlineData(0.3f, false, false)]
    [InlineData(0.75f, true, true)]
    [InlineData(1.25f, true, false)]
    public void ThresholdsAreWalkedOverLedgesJumpedOntoAndNeitherThrowsHimUp(float height, bool jumps, bool getsOnto)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene => scene.Add("Ledge", new Vector3(0, 0, 21))
            .Add(new BoxCollider { Size = new(9, 2 * height, 40) }));

        var highest = Charge(game, walker, jumps ? [0, 60] : []);

        Assert.Equal(getsOnto, walker.Feet.Z > 5);
        Assert.True(highest < (jumps ? 1.05f + (getsOnto ? height : 0) : height + 0.08f), $"He rose to {highest}.");
    }

    [Theory]
    [InlineData(48)]
    [InlineData(75)]
    public void ASteepRoofCannotBeClimbed(float degrees)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene => AddSlope(scene, degrees, length: 20));

        Assert.InRange(Charge(game, walker, [20, 75, 130]), 0.5f, 1.3f);
    }

    [Fact]
    public void AWallThatHeBrushesNeitherBrakesHimNorHoldsHimInTheAir()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene =>
        {
            for (var panel = 0; panel < 12; panel++)
                scene.Add("Wall", new Vector3(0.8f, 2, panel)).Add(new BoxCollider { Size = new Vector3(1, 4, 1) });
        });

        walker.Walk(2, Key.W, Key.D, Key.Space);

        AssertNear(new Vector3(0, 0, 5.66f), walker.Feet, 0.06f);
    }

    [Fact]
    public void HePushesLooseThingsOutOfHisWay()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        var ball = game.Test.Ball("Ball", new Vector3(0, 0.2f, 1), 0.2f).Falling();

        var highest = Charge(game, walker, []);

        Assert.True(walker.Feet.Z > 11 && ball.Position.Z > walker.Feet.Z && highest < 0.05f);
    }

    [Fact]
    public void WalkingAndLookingAllocateNothing()
    {
        // The services check the connection now and then, which allocates.
        using var game = new TestGame(startServices: false);
        var walker = Walker.OnAFloor(game);
        game.Test.Await(game.Get<AudioEventSystem>().LoadBanks(["Player"]));
        walker.Hold(Key.W);

        Circle();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Circle();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Circle()
        {
            for (var step = 0; step < 360; step++)
            {
                walker.Turn(1);
                game.Test.Step();
            }
        }
    }

    /// <summary>Adds a slope that begins on the floor, a metre before the player.</summary>
    private static void AddSlope(Scene scene, float degrees, float length)
    {
        var slope = scene.Add("Slope", Vector3.UnitZ);
        slope.Angles = new Vector3(-degrees, 0, 0);
        slope.Add(new BoxCollider { Size = new Vector3(4, 0.2f, length), Center = new Vector3(0, -0.1f, length / 2) });
    }

    /// <summary>Walks ahead for three seconds, and returns how high the player's feet got.</summary>
    private static float Charge(TestGame game, Walker walker, int[] jumpsAt)
    {
        var highest = 0f;
        walker.Hold(Key.W);
        for (var step = 0; step < 150; step++)
        {
            if (jumpsAt.Contains(step))
                walker.Tap(Key.Space);
            game.Test.Step();
            highest = MathF.Max(highest, walker.Feet.Y);
        }

        return highest;
    }
}
