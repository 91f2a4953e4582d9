/*
 * Starts the program with options and reads its exit code and output: 0 for help, 2 for a wrong
 * value.
 */
namespace Gloamvale.Tests.Play;

public sealed class CommandLineTests
{
    [Fact]
    public void HelpListsTheOptionsAndIsNoMistake()
    {
        using var folder = new TempFolder();

        var run = ProgramRun.Start(folder, "", "--help");

        Assert.Equal(0, run.ExitCode);
        Assert.Contains("--scene NAME", run.Output);
    }

    /// <summary>
    /// The third path fails because its parent is a file, though nothing exists at the path itself.
    /// </summary>
    [Theory]
    [InlineData("--data", "", "name of a folder")]
    [InlineData("--data", "script.play", "is a file")]
    [InlineData("--data", "script.play/saves", "is a file")]
    [InlineData("--size", "99999x99999", "8192 pixels")]
    public void AWrongValueIsNamedInOneLine(string option, string value, string told)
    {
        using var folder = new TempFolder();

        var run = ProgramRun.Start(folder, "", option, value);

        Assert.Equal(2, run.ExitCode);
        // Single fails on a second line, so a stack trace can't slip through.
        Assert.Contains(told, Assert.Single(run.Output.Trim().Split('\n')));
    }
}
