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

    private readonly WalkedLevel _level = MinigameTesting.LevelWithoutStory();

    private TestGame Game => _level.Game;

    public void Dispose() => _level.Dispose();

    [Fact]
    public void EveryGameIsPausedOrLeftAndThenWon()
    {
        var outcomes = new Outcomes(Game);
        const string Pause = "wait 1\npress PadStart\nuntil window SettingsPopup 1\nwait 0.5\npress PadStart\nwait 0.5";
        var readTheRules = string.Concat(Enumerable.Repeat("wait 0.5\npress PadSouth\n", 5));
        (string Id, string Break, string End)[] games =
        [
            ("Lever", Leave("Lever", "press PadBack"), ""),
            ("MiniGameWiresAgatha", Leave("MiniGameWiresAgatha", "press PadEast"), ""),
            ("MiniGameWiresPeter", Leave("MiniGameWiresPeter", "press PadStart"), ""),
            ("Bugs", Leave("Bugs", "press PadBack"), ""),
            ("Dendroid", Pause, ""),
            ("Robocat", Pause, ""),
            ("Catapult", Pause, TakeTheReward),
            ("PoliceCameras", Leave("PoliceCameras", readTheRules + "press PadBack"),
                "until window MinigamePoliceCamerasReward\nwait 4\npress PadSouth"),
        ];

        foreach (var (id, interruption, end) in games)
        {
            outcomes.Clear();
            Play($"begin {id}\nwait 0.5\n{interruption}\nwin pad\n{end}\nuntil ready 3");
            Assert.Equal([(id, EndGameReason.Win)], outcomes);
            Game.AssertTheLevelIsBack();
        }

        static string Leave(string id, string presses) => $"{presses}\nuntil ready 1\nbegin {id}";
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
