using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>From starting the program until a picture has been written: once on a new machine, and then as on every other day.</summary>
public sealed class StartBenchmark : IBenchmark
{
    private const int Starts = 5;
    private const double MostOnNewMachine = 3.1;
    private const double MoreFromBuild = 0.3;
    private const int Megabyte = 1 << 20;
    private const string MenuPicture = "until text MENU_PLAY\nshot first.png\n";

    public string Name => "start";

    /// <param name="arguments">The folder of a packed copy. Without one the build is started.</param>
    public bool Run(string[] arguments)
    {
        string[] program = arguments is [var copy]
            ? [Path.GetFullPath(Path.Combine(copy, "Gloamvale"))]
            : ["dotnet", typeof(GameSetup).Assembly.Location];
        var more = arguments.Length == 0 ? MoreFromBuild : 0;
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // The game runs on after the picture, until the driver has all shaders in its cache.
            var first = StartOnce(program, folder.FullName, $"click Accept\n{MenuPicture}wait 20");
            Console.WriteLine($"start to the menu on a new machine: {first.Seconds:F2} s");
            return first.Seconds <= MostOnNewMachine
                & Measure("menu", 1.55 + more, 380, script => StartOnce(program, folder.FullName, MenuPicture + script))
                & Measure("level", 1.9 + more, 430, script =>
                    StartOnce(program, folder.FullName, $"until scene Level1\nuntil world\nshot first.png\n{script}", "--scene", "Level1"));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static bool Measure(string goal, double mostSeconds, int mostMegabytes, Func<string, (double Seconds, long Peak)> start)
    {
        // The first start isn't counted, as it fills the driver's cache with the shaders of this scene.
        start("");
        var starts = Enumerable.Range(0, Starts).Select(_ => start("")).ToList();
        var trace = Path.GetFullPath($"start-{goal}.svg");
        start($"trace \"{trace}\"");

        var (seconds, peak) =
            (Bench.Median([.. starts.Select(each => each.Seconds)]), Bench.Median([.. starts.Select(each => each.Peak)]) / Megabyte);
        Console.WriteLine($"start to the {goal}: {seconds:F2} s of {mostSeconds:F2}, {peak} MB at most; see {trace}");
        return seconds <= mostSeconds && peak <= mostMegabytes;
    }

    private static (double Seconds, long Peak) StartOnce(string[] program, string folder, string script, params string[] options)
    {
        File.WriteAllText(Path.Combine(folder, "start.play"), script);
        var start = new ProcessStartInfo(program[0], [.. program[1..], "--mute", "--data", "data", "--play", "start.play", .. options])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            Environment = { ["MESA_SHADER_CACHE_DIR"] = folder },
        };
        var began = DateTime.UtcNow;
        using var game = Process.Start(start)!;
        var (output, peak) = (game.StandardOutput.ReadToEndAsync(), 0L);
        while (!game.WaitForExit(TimeSpan.FromMilliseconds(20)))
        {
            try
            {
                game.Refresh();
                peak = Math.Max(peak, game.PeakWorkingSet64);
            }
            catch (InvalidOperationException)
            {
                // It has just ended.
            }
        }

        var drawn = File.GetLastWriteTimeUtc(Path.Combine(folder, "first.png"));
        return game.ExitCode == 0 ? ((drawn - began).TotalSeconds, peak) : throw new InvalidOperationException(output.Result);
    }
}
