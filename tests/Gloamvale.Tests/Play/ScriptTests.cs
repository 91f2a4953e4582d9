/*
 * Checks how scripts end: well, or with a message, an exit code and an error in the log. The
 * theory runs ScriptPlayer inside a TestRuntime, while the other tests start the real program and
 * look at its output and files.
 */
using Gloamvale.Engine.Play;

namespace Gloamvale.Tests.Play;

public sealed class ScriptTests
{
    [Theory]
    [InlineData("expect scene Test\nexpect object \"Old bell\" # it hangs there\nuntil not object Rope 1", null)]
    [InlineData("wait 0.1\n\nexpect scene Yard", "line 3 (expect scene Yard): the scene is \"Test\"")]
    [InlineData("until object Rope 0.5", "no active object has that name")]
    [InlineData("press Shoe", "there is no key \"Shoe\"")]
    [InlineData("press Left Ctrl 0.1\npress Left 0.1\npress \"Keypad 1\"", null)]
    [InlineData("look NaN 0", "a number is missing")]
    [InlineData("wait 0,5", "a number is missing")]
    [InlineData("speed 0", "above 0")]
    [InlineData("wait 1 2", "a word too many")]
    [InlineData("dance", "there is no command \"dance\"")]
    [InlineData("quit\nexpect scene Yard", null)]
    public void AScriptEndsWellOrSaysWhatWasThereInstead(string script, string? failure)
    {
        using var test = new TestRuntime();
        // AddChild gives back the rope, so the rope is switched off and the bell stays active. A
        // script must treat the rope as not there.
        test.Load(scene => scene.Add("Old bell").AddChild("Rope").IsActive = false);
        var player = new ScriptPlayer(script, test.Runtime);

        // The player goes ahead of each step, until the script's end or failure sets the exit
        // code.
        while (test.Runtime.ExitCode is null)
        {
            player.Advance();
            test.Step();
        }

        Assert.Equal(failure is null ? 0 : 1, test.Runtime.ExitCode);
        Assert.Contains(failure ?? "", player.Failure ?? "");
        Assert.Equal(failure is null ? 0 : 1, test.TakeErrors().Count);
    }

    [Fact]
    public void WithoutGraphicsTheProgramSaysSoPlainly()
    {
        using var folder = new TempFolder();

        // SDL's dummy driver offers no OpenGL, so the start must fail.
        var run = ProgramRun.Start(folder, "quit", new Dictionary<string, string> { ["SDL_VIDEO_DRIVER"] = "dummy" });

        Assert.Equal(3, run.ExitCode);
        Assert.Contains("needs OpenGL 3.3", run.Output);
        // This is how the lines of a .NET stack trace begin.
        Assert.DoesNotContain("   at ", run.Output);
    }
}

[Collection(ProgramRun.Screen)]
public sealed class FailedScriptTests
{
    [ScreenFact]
    public void AFailedRunLeavesAPictureAndItsLog()
    {
        using var folder = new TempFolder();

        // The first two lines are valid, so the log must blame the third. The script takes no
        // picture itself: failed.png comes from the failure.
        var run = ProgramRun.Start(folder, "press 1\npress \"Left Ctrl\"\nexpect text \"Nowhere\"", "--scene", "Gallery/Animation");

        Assert.Equal(1, run.ExitCode);
        Assert.True(File.Exists(folder["data/failed.png"]));
        Assert.Contains("line 3", File.ReadAllText(folder["data/log.txt"]));
    }
}
