using System.Diagnostics;
using System.Text.RegularExpressions;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Kills the real program while the test player plays the story, audits the saves, and lets him go on from them, until the story
/// has ended. So each kill is also proved to leave a story that can be finished.
/// </summary>
public sealed partial class StoryKillExperiment : IBenchmark
{
    /// <summary>A life is counted in writes, so that it reaches as far on any machine. The whole story has about five hundred.</summary>
    private const int MostWritesOfALife = 80;

    private static readonly TimeSpan LongestLife = TimeSpan.FromMinutes(15);

    public string Name => "kill-story";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var (wanted, kills, stories, faults) = (arguments is [var count] ? int.Parse(count) : 100, 0, 0, 0);
        for (; kills < wanted; stories++)
        {
            var folder = Directory.CreateTempSubdirectory("gloamvale-story-");
            var (faultsBefore, life) = (faults, default(Life));
            do
            {
                life = Live(folder.FullName, isMortal: kills < wanted);
                using var audit = new StoryAudit(Path.Combine(folder.FullName, "data"));
                List<string> found = [.. life.Errors, .. audit.Faults()];
                var title = life.WasKilled ? $"Kill {++kills}" : $"End of story {stories + 1}";
                Console.WriteLine($"{title} at {audit.ActiveTasks}{string.Concat(found.Select(fault => $"\n    {fault}"))}");
                faults += found.Count;
            }
            while (life.WasKilled && faults == faultsBefore);

            if (faults == faultsBefore)
                folder.Delete(recursive: true);
            else
                Console.WriteLine($"    kept in {folder}");
        }

        Console.WriteLine($"{kills} kills in {stories} stories, {faults} faults");
        return faults == 0;
    }

    private static Life Live(string folder, bool isMortal)
    {
        File.WriteAllText(Path.Combine(folder, "finish.play"), "finish");
        var saves = Directory.CreateDirectory(Path.Combine(folder, "data", LocalDataProvider.PathFolder));
        var writesLeft = Random.Shared.Next(1, MostWritesOfALife);
        var hour = new TaskCompletionSource();
        using var watcher = new FileSystemWatcher(saves.FullName);

        string[] arguments = [typeof(GameSetup).Assembly.Location, "--no-window", "--data", "data", "--play", "finish.play"];
        var start = new ProcessStartInfo("dotnet", arguments) { WorkingDirectory = folder, RedirectStandardOutput = true };
        using var game = Process.Start(start)!;

        // The start and the menu write a lot, and would take most of the kills.
        var firstScene = Random.Shared.Next(10) == 0 ? "Scene \"" : "Scene \"Level";
        List<string> errors = [];
        game.OutputDataReceived += (_, output) =>
        {
            if (isMortal && output.Data?.Contains(firstScene, StringComparison.Ordinal) == true)
                watcher.EnableRaisingEvents = true;
            if (ErrorLine().Match(output.Data ?? "") is { Success: true } error)
                errors.Add(error.Value);
        };

        // Chance alone would hardly ever hit the milliseconds in which files are written, so two kills in three are aimed at those.
        var delay = Random.Shared.Next(3) == 0 ? Random.Shared.Next(1000) : 0;
        watcher.Renamed += (_, _) =>
        {
            if (--writesLeft != 0)
                return;
            Thread.Sleep(delay);
            hour.SetResult();
            game.Kill();
        };
        game.BeginOutputReadLine();
        if (!game.WaitForExit(LongestLife))
            game.Kill();
        game.WaitForExit();

        var wasKilled = hour.Task.IsCompleted && game.ExitCode != 0;
        if (!wasKilled && game.ExitCode != 0)
            errors.Add($"The game ended with {game.ExitCode}.");
        return new Life(wasKilled, errors);
    }

    [GeneratedRegex(@"(?<=\.\d{3} )(Exception|Error) .*")]
    private static partial Regex ErrorLine();

    private readonly record struct Life(bool WasKilled, List<string> Errors);
}
