using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Gloamvale.Tests.Play;

/// <summary>The real program, played by a script in a folder of its own. Its data is in "data" below that folder.</summary>
public sealed record ProgramRun(int ExitCode, string Output)
{
    /// <summary>Tests that draw take turns on three screens: software drawing uses every core, but a program's start only one.</summary>
    public const string Screen = "Screen";

    /// <inheritdoc cref="Screen"/>
    public const string SecondScreen = "Second screen";

    /// <inheritdoc cref="Screen"/>
    public const string ThirdScreen = "Third screen";

    /// <summary>Small enough that software drawing takes little time.</summary>
    public static readonly string[] SmallWindow = ["--size", "640x360"];

    /// <summary>The program that players start, built like these tests.</summary>
    public static readonly string Program = Path.GetFullPath(
        Path.Combine(AppContext.BaseDirectory, "../../Gloamvale", new DirectoryInfo(AppContext.BaseDirectory).Name, "Gloamvale.dll"));

    public static ProgramRun Start(TempFolder folder, string script, params string[] options) => Start(folder, script, [], options);

    public static ProgramRun Start(TempFolder folder, string script, Dictionary<string, string> environment, params string[] options)
    {
        folder.Write("script.play", script);
        var (exitCode, output, errors) = Run(folder, "", environment, ["--play", "script.play", .. options]);
        return new ProgramRun(exitCode, output + errors);
    }

    /// <summary>Sends the lines to the program's standard input, without a screen. The output has its answers.</summary>
    public static ProgramRun Converse(TempFolder folder, string lines, params string[] options)
    {
        var (exitCode, answers, _) = Run(folder, lines, new() { ["DISPLAY"] = "" }, ["--play", "-", .. options]);
        return new ProgramRun(exitCode, answers);
    }

    /// <summary>Plays the script and fails unless it ends well and nothing went wrong on the way.</summary>
    public static ProgramRun Play(TempFolder folder, string script, params string[] options)
    {
        var run = Start(folder, script, options);
        Assert.True(run.ExitCode == 0 && !Regex.IsMatch(run.Output, @"\.\d{3} (Exception|Error) "), run.Output);
        return run;
    }

    private static (int ExitCode, string Output, string Errors) Run(
        TempFolder folder, string input, Dictionary<string, string> environment, string[] options)
    {
        string[] arguments = [Program, "--mute", "--data", "data", .. options];
        var start = new ProcessStartInfo("dotnet", arguments)
        {
            WorkingDirectory = folder.Path,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        foreach (var (name, value) in environment)
            start.Environment[name] = value;

        using var program = Process.Start(start)!;
        var (output, errors) = (program.StandardOutput.ReadToEndAsync(), program.StandardError.ReadToEndAsync());
        program.StandardInput.Write(input);
        program.StandardInput.Close();

        // Ends only a program that hangs: on a busy machine the story takes more than five minutes.
        if (!program.WaitForExit(TimeSpan.FromMinutes(20)))
            program.Kill(entireProcessTree: true);
        program.WaitForExit();
        return (program.ExitCode, output.Result, errors.Result);
    }
}
