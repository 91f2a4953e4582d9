using System.Diagnostics;

namespace Gloamvale;

/// <summary>Starts the program again. Called when the old run has let go of every file, so the two never share the saves.</summary>
internal static class Relaunch
{
    /// <summary>A script plays one run. The run after a restart is played by the file of the same name with this added.</summary>
    private const string NextScript = ".next";

    public static int Start(string[] arguments, CommandLine line)
    {
        if (line.ScriptFile is null)
        {
            StartProcess(arguments).Dispose();
            return 0;
        }

        var script = line.ScriptFile + NextScript;
        if (!File.Exists(script))
            return 0;

        using var next = StartProcess([.. arguments, "--play", script]);
        next.WaitForExit();
        return next.ExitCode;
    }

    private static Process StartProcess(string[] arguments)
    {
        var program = Environment.ProcessPath!;
        var isHosted = Path.GetFileNameWithoutExtension(program) == "dotnet";
        return Process.Start(program, isHosted ? [typeof(Relaunch).Assembly.Location, .. arguments] : arguments);
    }
}
