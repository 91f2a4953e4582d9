using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>From starting the program until a picture of the yard has been written.</summary>
public sealed class StartBenchmark : IBenchmark
{
    private const int Starts = 5;

    public string Name => "start";

    public bool Run(string[] arguments)
    {
        var seconds = Bench.Median([.. Enumerable.Range(0, Starts).Select(_ => StartOnce())]);
        Console.WriteLine($"start to the yard's first picture: {seconds:F2} s");
        return seconds <= 2;
    }

    private static double StartOnce()
    {
        var folder = Directory.CreateTempSubdirectory();
        File.WriteAllText(Path.Combine(folder.FullName, "start.play"), "until scene Yard\nshot first.png");
        string[] line = [typeof(GameSetup).Assembly.Location, "--mute", "--data", "data", "--scene", "Yard", "--play", "start.play"];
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
