using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>From starting the program with a new data folder until a picture has been written.</summary>
public sealed class StartBenchmark : IBenchmark
{
    private const int Starts = 3;

    public string Name => "start";

    public bool Run(string[] arguments) =>
        Measure("the first picture", 2, "until scene StartScene")
        & Measure("the yard", 3, "until scene Yard", "--scene", "Yard")
        & Measure("the menu", 4, "click \"Accept\"\nuntil text \"Play\"");

    private static bool Measure(string goal, double mostSeconds, string script, params string[] options)
    {
        var (cold, warm) = (new List<double>(), new List<double>());
        for (var i = 0; i < Starts; i++)
        {
            var folder = Directory.CreateTempSubdirectory();
            File.WriteAllText(Path.Combine(folder.FullName, "start.play"), $"{script}\nshot first.png");
            cold.Add(StartOnce(folder.FullName, ["--data", "first", .. options]));
            warm.Add(StartOnce(folder.FullName, ["--data", "second", .. options]));
            folder.Delete(recursive: true);
        }

        Console.WriteLine($"start to {goal}: {Bench.Median(warm):F2} s, with an empty shader cache {Bench.Median(cold):F2} s");
        return Math.Max(Bench.Median(warm), Bench.Median(cold)) <= mostSeconds;
    }

    private static double StartOnce(string folder, string[] options)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(GameSetup).Assembly.Location, "--mute", "--play", "start.play", .. options])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            Environment = { ["MESA_SHADER_CACHE_DIR"] = Path.Combine(folder, "shaders") },
        };
        var began = DateTime.UtcNow;
        using var program = Process.Start(start)!;
        var output = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        var drawn = File.GetLastWriteTimeUtc(Path.Combine(folder, "first.png"));
        return program.ExitCode == 0 ? (drawn - began).TotalSeconds : throw new InvalidOperationException(output);
    }
}
