using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>From starting the program until the first picture of its first scene, or of the yard, has been written.</summary>
public sealed class StartBenchmark : IBenchmark
{
    private const int Starts = 5;

    public string Name => "start";

    public bool Run(string[] arguments) => Measure(Game.Core.Scenes.StartScene) & Measure("Yard");

    private static bool Measure(string scene)
    {
        var seconds = Bench.Median([.. Enumerable.Range(0, Starts).Select(_ => StartOnce(scene))]);
        Console.WriteLine($"start to the first picture of {scene}: {seconds:F2} s");
        return seconds <= 2;
    }

    private static double StartOnce(string scene)
    {
        var folder = Directory.CreateTempSubdirectory();
        File.WriteAllText(Path.Combine(folder.FullName, "start.play"), $"until scene {scene}\nshot first.png");
        string[] line = [typeof(GameSetup).Assembly.Location, "--mute", "--data", "data", "--scene", scene, "--play", "start.play"];
        var began = DateTime.UtcNow;
        var start = new ProcessStartInfo("dotnet", line) { WorkingDirectory = folder.FullName, RedirectStandardOutput = true };
        using var program = Process.Start(start)!;
        var output = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        var drawn = File.GetLastWriteTimeUtc(Path.Combine(folder.FullName, "first.png"));
        folder.Delete(recursive: true);
        return program.ExitCode == 0 ? (drawn - began).TotalSeconds : throw new InvalidOperationException(output);
    }
}
