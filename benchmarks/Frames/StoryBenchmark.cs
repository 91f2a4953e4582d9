using Gloamvale.Game.Core;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// The longest frames of the whole story, with all its films, mini-games and chases. Only every 15th step is drawn, and every long one
/// and the next. A frame's length is that of its picture and of the longest step since the last one, without the test player's own work.
/// </summary>
public sealed class StoryBenchmark : OwnProcessBenchmark
{
    private const int StepsForAPicture = 15;
    private const double LongStep = 20;

    public override string Name => "story";

    protected override bool Measure(string[] arguments)
    {
        using var bench = new Bench();
        var runtime = bench.Runtime;
        var frames = new LongFrames();
        var steps = 0;
        var longestStep = 0.0;
        var wasLong = false;
        runtime.Scenes.Load(Scenes.StartScene);
        foreach (var _ in runtime.Script(File.ReadAllText(Path.Combine(ContentFolder.Find()!, "../tests/plays/story.play"))))
        {
            var step = Bench.Milliseconds(() => runtime.Step(Clock.FixedStep));
            longestStep = Math.Max(longestStep, step);

            // What a long step has changed may only be drawn in the next picture. Behind a cover every step is drawn, as loading goes on
            // between pictures.
            var (isLong, isNext) = (step > LongStep, wasLong);
            wasLong = isLong;
            if (++steps % StepsForAPicture != 0 && !isLong && !isNext && !runtime.IsCovered)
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
