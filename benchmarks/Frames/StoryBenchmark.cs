using Gloamvale.Game.Core;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// The longest frames of the whole story, with all its films, mini-games and chases. Only every 15th step is drawn, and counts as
/// the longest of them with the picture. The test player's own thinking is left out.
/// </summary>
public sealed class StoryBenchmark : OwnProcessBenchmark
{
    private const int StepsForAPicture = 15;

    public override string Name => "story";

    protected override bool Measure(string[] arguments)
    {
        using var bench = new Bench();
        var (runtime, frames, steps, longestStep) = (bench.Runtime, new LongFrames(), 0, 0.0);
        runtime.Scenes.Load(Scenes.StartScene);
        foreach (var _ in runtime.Script(File.ReadAllText(Path.Combine(ContentFolder.Find()!, "../tests/plays/story.play"))))
        {
            longestStep = Math.Max(longestStep, Bench.Milliseconds(() => runtime.Step(Clock.FixedStep)));

            // Loading goes on between pictures, so all of those are drawn.
            if (++steps % StepsForAPicture != 0 && !runtime.IsCovered)
                continue;

            var milliseconds = longestStep + Bench.Milliseconds(bench.Draw);
            frames.Add(Stretch(runtime), runtime.IsCovered, milliseconds);
            longestStep = 0;
        }

        Console.WriteLine($"The whole story, {steps * Clock.FixedStep / 60:F0} minutes:");
        return frames.Judge();
    }

    private static string Stretch(Runtime runtime) => Tour.Levels.Contains(runtime.Scenes.Active.Name) && !runtime.IsCovered
        ? $"at {runtime.ActiveTasks().FirstOrDefault()}"
        : $"in {runtime.Scenes.Active.Name}";
}
