using Gloamvale.Engine.Play;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Scripting;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Minigames;

/// <summary>Mini-games that are played by the pad alone.</summary>
public sealed class PadTests : IDisposable
{
    private const string TakeTheReward = "until window CommonWinPopup\nwait 1\npress PadSouth";
    private const string SayLeave = "wait 0.5\npress PadLeft\npress PadSouth";

    private readonly WalkedLevel _level = MinigameTesting.LevelWithoutStory();

    private TestGame Game => _level.Game;

    public void Dispose() => _level.Dispose();

    [Fact]
    public void EveryGameIsPausedLeftAndWon()
    {
        var outcomes = new Outcomes(Game);
        const string PauseAndLeave =
            "wait 1\npress PadStart\nuntil window SettingsPopup 1\nwait 0.5\npress PadStart\nwait 0.5\npress PadBack\n" + SayLeave;
        (string Id, string Start, string Leave, string End)[] games =
        [
            ("Lever", "begin Lever", PauseAndLeave, ""),
            ("MiniGameWiresAgatha", "begin MiniGameWiresAgatha", "press PadEast", ""),
            ("MiniGameWiresPeter", "begin MiniGameWiresPeter", "press PadStart", ""),
            ("Bugs", "begin Bugs", PauseAndLeave, ""),
            ("Dendroid", "begin Dendroid", PauseAndLeave, ""),
            ("Robocat", "begin Robocat", PauseAndLeave, ""),
            ("Catapult", "begin Catapult", PauseAndLeave, TakeTheReward),
            ("PoliceCameras", "begin PoliceCameras", string.Concat(Enumerable.Repeat("wait 0.5\npress PadSouth\n", 5)) + "press PadBack\n" + SayLeave,
                "until window MinigamePoliceCamerasReward\nwait 4\npress PadSouth"),
        ];

        foreach (var (id, start, leave, end) in games)
        {
            outcomes.Clear();
            Play($"{start}\nwait 0.5\n{leave}\nuntil ready 1\n{start}\nwin pad\n{end}\nuntil ready 3");
            Assert.Equal([(id, EndGameReason.Win)], outcomes);
            Game.AssertTheLevelIsBack();
        }
    }

    [Fact]
    public void TheCourseIsAcceptedPausedAndRun()
    {
        Play("place 27 0 -2.6 90 0\nwait 0.5\npress PadWest\nuntil text \"Air mail\" 2\nwait 0.5");
        Play("press PadRight\npress PadSouth\nuntil text \"Go!\"");
        Play($"press PadStart\nuntil window SettingsPopup 1\nwait 0.5\npress PadEast\nwin pad\n{TakeTheReward}");

        Assert.InRange(Game.Apples(), 10, 30);
    }

    [Theory]
    [InlineData("stick left 1 0\nwait 0.5\nstick left 0 0", 30, 0)]
    [InlineData("stick right 0 0.59\nwait 0.5\nstick right 0 0", 0, -13)]
    public void EitherStickAimsByTimeAtAnyFrameRate(string push, float right, float down)
    {
        Play("begin Dendroid\nwait 1");
        var gun = Game.Get<Gunner>().Gun!;
        foreach (var frameTime in (float[])[1 / 30f, 1 / 144f])
        {
            gun.Aim = default;
            Play(push, frameTime);
            Assert.True(Vector2.Distance(gun.Aim, new Vector2(right, down)) < 4, $"At {frameTime} s a frame it has turned to {gun.Aim}.");
        }
    }

    private void Play(string script, float frameTime = TestRuntime.FrameTime)
    {
        var (commands, input) = (new ScriptCommands(Game.Runtime, words: GameScripts.Vocabulary()), Game.Runtime.Input);
        foreach (var line in ScriptLine.Parse("press PadGuide\n" + script))
        {
            try
            {
                foreach (var _ in commands.FramesOf(line))
                {
                    Game.Runtime.Step(frameTime);
                    Assert.Equal(InputDevice.Pad, input.LastDevice);
                }
            }
            catch (ScriptException failure)
            {
                Assert.Fail($"{line.Text}: {failure.Message}\nin {script}");
            }
        }
    }
}
