/*
 * Plays mini-games by scripts of pad input and checks that they can be paused, left and won, and
 * that stick aiming follows time rather than the number of frames. Each test hands its scripts to
 * Play, which runs them line by line on the level in _game and steps the runtime once for every
 * frame a line asks for. After each step the pad must still be the last device used, so a game
 * that needs another device fails at once.
 */
using Gloamvale.Engine.Play;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Scripting;

namespace Gloamvale.Tests.Game.Minigames;

/// <summary>Mini-games that are played by the pad alone.</summary>
public sealed class PadTests : IDisposable
{
    private const string TakeTheReward = "until window CommonWinPopup\nwait 1\npress PadSouth";
    private const string SayLeave = "press PadBack\nwait 0.5\npress PadLeft\npress PadSouth";
    private const string PauseAndLeave = "wait 1\npress PadStart\nuntil window SettingsPopup 1\nwait 0.5\npress PadStart\nwait 0.5\n"
        + SayLeave;
    private const string Next = "wait 0.5\npress PadSouth\n";
    private const string SkipTheRulesAndLeave = Next + Next + Next + Next + Next + SayLeave;

    // The test player's aim is good, but not always enough to win.
    private readonly TestGame _game = MinigameTesting.LevelWithRecords(
        runtime => runtime.ChangeRecord("MinigamesConfig", record => record["robocat"]!["playerHealth"] = 1000));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Rows without a leave script go through the pause popup, and only games that show a reward
    /// window after the win need an end script.
    /// </summary>
    [Theory]
    [InlineData("Lever")]
    [InlineData("MiniGameWiresAgatha", "press PadEast")]
    [InlineData("MiniGameWiresPeter", "press PadStart")]
    [InlineData("Bugs")]
    [InlineData("Dendroid")]
    [InlineData("Robocat")]
    [InlineData("Catapult", PauseAndLeave, TakeTheReward)]
    [InlineData("PoliceCameras", SkipTheRulesAndLeave, "until window MinigamePoliceCamerasReward\nwait 4\npress PadSouth")]
    public void EveryGameIsPausedLeftAndWon(string game, string leave = PauseAndLeave, string end = "")
    {
        var outcomes = new Outcomes(_game);
        Play($"begin {game}\nwait 0.5\n{leave}\nuntil ready 1\nbegin {game}\nwin pad\n{end}\nuntil ready 3");
        // The game was begun twice but one outcome is expected, so the visit that was left must
        // not be reported.
        Assert.Equal([(game, EndGameReason.Win)], outcomes);
        _game.AssertTheLevelIsBack();
    }

    [Fact]
    public void TheCourseIsAcceptedPausedAndRun()
    {
        Play("place 27 0 -2.6 90 0\nwait 0.5\npress PadWest\nuntil text JUMPING_TITLE 2\nwait 0.5");
        Play("press PadRight\npress PadSouth\nuntil text JUMPING_START");
        Play($"press PadStart\nuntil window SettingsPopup 1\nwait 0.5\npress PadEast\nwin pad\n{TakeTheReward}");

        Assert.InRange(_game.Apples(), 10, 30);
    }

    [Theory]
    [InlineData("stick left 1 0\nwait 0.5\nstick left 0 0", 30, 0)]
    [InlineData("stick right 0 0.59\nwait 0.5\nstick right 0 0", 0, -13)]
    public void EitherStickAimsByTimeAtAnyFrameRate(string push, float right, float down)
    {
        Play("begin Dendroid\nwait 1");
        var gun = _game.Get<Gunner>().Gun!;
        // The half-second push takes about 15 frames at the first rate and 72 at the second, so a
        // turn that ignored the frame time would miss the target at one of them.
        foreach (var frameTime in (float[])[1 / 30f, 1 / 144f])
        {
            // Without this the second pass would add its turn to that of the first.
            gun.Aim = default;
            Play(push, frameTime);
            // A turn of 30 in half a second is 2 a frame at 30 frames a second, so the allowance
            // of 4 covers about two frames.
            Assert.True(Vector2.Distance(gun.Aim, new Vector2(right, down)) < 4, $"At {frameTime} s a frame it has turned to {gun.Aim}.");
        }
    }

    private void Play(string script, float frameTime = TestRuntime.FrameTime)
    {
        var (commands, input) = (new ScriptCommands(_game.Runtime, words: GameScripts.Vocabulary()), _game.Runtime.Input);
        // The extra press makes the pad the last device before the script begins; otherwise a
        // script that opens with a wait would fail the device check on its first frame.
        foreach (var line in ScriptLine.Parse("press PadGuide\n" + script))
        {
            try
            {
                foreach (var _ in commands.FramesOf(line))
                {
                    _game.Runtime.Step(frameTime);
                    Assert.Equal(InputDevice.Pad, input.LastDevice);
                }
            }
            catch (ScriptException failure)
            {
                // Names the failing line together with its whole script, since the exception alone
                // does not tell which step of a long script broke.
                Assert.Fail($"{line.Text}: {failure.Message}\nin {script}");
            }
        }
    }
}
