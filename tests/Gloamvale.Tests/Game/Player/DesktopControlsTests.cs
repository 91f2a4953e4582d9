using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Tests.Engine.Physics.PhysicsBench;

namespace Gloamvale.Tests.Game.Player;

public sealed class DesktopControlsTests
{
    [Theory]
    [InlineData(20)]
    [InlineData(200)]
    public void TheSticksWalkAndTurnByTimeWhateverTheFrameRate(int framesASecond)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);

        Push(left: new Vector2(0, 0.59f), right: new Vector2(0.1f, -0.1f));
        AssertNear(new Vector3(0, 0, 2), walker.Feet, 0.06f);
        Push(left: new Vector2(0.1f, 0.1f), right: Vector2.UnitX);
        AssertNear(new Vector3(0, 0, 2), walker.Feet, 0.06f);
        AssertNear(new Vector3(0, 148.5f, 0), walker.Player.MainCamera.Object.Angles, 0.1f);

        void Push(Vector2 left, Vector2 right)
        {
            game.Runtime.Input.FeedSticks(left, right);
            for (var frame = 0; frame < framesASecond; frame++)
                game.Runtime.Step(1f / framesASecond);
        }
    }

    [Fact]
    public void ThePadCrouchesJumpsAndFindsTheSettingsAndTheHintsFollowIt()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        Assert.Contains(game.Test.Text("KEY_SPACE"), game.Test.Texts());

        game.Test.Press(Key.PadEast);
        Assert.True(walker.IsSitting && game.Runtime.Interface.Shows("LT"));
        game.Test.Press(Key.PadSouth);
        Assert.True(walker.State.HasState(PlayerState.IsJumping));

        Assert.Contains("Start", game.Test.Texts());
        game.Test.Press(Key.PadStart);
        game.Test.Run(0.5f);
        Assert.Contains(game.Test.Text("SETTINGS_TO_MENU"), game.Test.Texts());
    }

    [Theory]
    [InlineData(Key.PadStart, Key.PadEast)]
    [InlineData(Key.None, Key.Space)]
    [InlineData(Key.None, Key.PadSouth)]
    public void NothingThatIsMeantForAWindowReachesHim(Key opens, Key closes)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        if (opens == Key.None)
            game.Windows().OpenWindow(WindowType.ExitAppPopup);
        game.Test.Press(opens);
        walker.Walk(0.5f, Key.W, Key.C);

        walker.Tap(closes);
        game.Test.Run(0.3f);

        Assert.Empty(game.ShownWindows());
        Assert.False(walker.IsSitting);
        AssertNear(Vector3.Zero, walker.Feet);
    }

    [Fact]
    public void APauseInMidAirNeitherTurnsHimNorCostsHimHisJump()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        walker.Walk(0.1f, Key.Space);

        game.Test.Press(Key.O);
        walker.Turn(90);
        game.Test.Run(2);
        game.Test.Press(Key.Escape);
        game.Test.Run(0.2f);

        AssertNear(new Vector3(0, 0.9f, 0), walker.Feet, 0.1f);
        AssertNear(Vector3.UnitZ, walker.Player.Object.Forward);
    }
}
