using Gloamvale.Engine.Graphs.Tools;

namespace Gloamvale;

/// <summary>The command <c>--check-graphs</c>. It needs no window, and leaves the player's folder alone.</summary>
public static class CheckGraphs
{
    /// <summary>The exit code: 1 when there are mistakes.</summary>
    public static int Run(TextWriter output)
    {
        var data = Directory.CreateTempSubdirectory();
        try
        {
            using var runtime = new Runtime(new RuntimeOptions { DataFolder = data.FullName, ContentFolder = ContentFolder.Find() });
            using var scope = runtime.Enter();
            GameSetup.Start(runtime);
            return Run(runtime, output);
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    /// <inheritdoc cref="Run(TextWriter)"/>
    public static int Run(Runtime runtime, TextWriter output)
    {
        var check = new GraphCheck(runtime);
        foreach (var mistake in check.Mistakes)
            output.WriteLine(mistake);
        output.WriteLine($"{check.Graphs} graphs checked, {check.Mistakes.Count} mistakes");
        return check.Mistakes.Count == 0 ? 0 : 1;
    }
}
