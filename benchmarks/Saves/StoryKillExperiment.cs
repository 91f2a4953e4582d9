namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Kills the real program while the test player plays the story, checks the saves, and lets him go on from them. After every kill the
/// story must still be playable to its end.
/// </summary>
public sealed class StoryKillExperiment : IBenchmark
{
    /// <summary>The game is killed after at most so many writes. The whole story has about five hundred.</summary>
    private const int MostWritesOfALife = 80;

    public string Name => "kill-story";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var wanted = arguments is [var count] ? int.Parse(count) : 100;
        var kills = 0;
        var stories = 0;
        var faults = 0;
        for (; kills < wanted; stories++)
        {
            var folder = Directory.CreateTempSubdirectory("gloamvale-story-");
            var (faultsBefore, wasKilled) = (faults, false);
            do
            {
                var life = Live(folder.FullName, isMortal: kills < wanted);
                wasKilled = life.WasKilled;
                using var audit = new StoryAudit(Path.Combine(folder.FullName, "data"));
                List<string> found = [.. life.Errors, .. audit.Faults()];
                var title = wasKilled ? $"Kill {++kills}" : $"End of story {stories + 1}";
                Console.WriteLine($"{title} at {audit.ActiveTasks}{string.Concat(found.Select(fault => $"\n    {fault}"))}");
                faults += found.Count;
            }
            while (wasKilled && faults == faultsBefore);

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

        // Most kills are kept for the levels: the start and the menu write a lot, and would get most of them.
        var firstScene = Random.Shared.Next(10) == 0 ? "Scene \"" : "Scene \"Level";
        return MortalProgram.Run(
            Path.Combine(folder, "data"), isMortal ? new Death(firstScene, Random.Shared.Next(1, MostWritesOfALife)) : null,
            [typeof(GameSetup).Assembly.Location, "--no-window", "--data", "data", "--play", "finish.play"], folder);
    }
}
