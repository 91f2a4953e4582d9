/*
 * Goes from the start screen to the menu, then from scene to scene in the order of Round, through
 * the real loading screens. The working sets printed on the way only show the course. The verdict
 * rests on the peak of the whole process, read once at the end, so a spike in the middle of a
 * loading counts too.
 */
using System.Collections;
using System.Diagnostics;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Core;

namespace Gloamvale.Benchmarks.Frames;

/// <summary><c>memory [CHANGES]</c>: the most that the process ever holds, over twenty changes among the levels and the menu.</summary>
public sealed class MemoryBenchmark : OwnProcessBenchmark
{
    private const int MostMegabytes = 550;

    // Each level is reached from both others.
    private static readonly string[] Round =
        [Scenes.Level1, Scenes.Level2, Scenes.Level3, Scenes.Level1, Scenes.Level3, Scenes.Level2, Scenes.Level1, Scenes.MenuScene];

    public override string Name => "memory";

    protected override bool Measure(string[] arguments)
    {
        using var bench = new Bench();
        var runtime = bench.Runtime;
        Play(runtime.StartToMenu());
        Console.Write($"Megabytes: {Scenes.MenuScene} {Environment.WorkingSet >> 20}");
        // Twenty changes are two whole rounds of eight and the first four of a third, which ends
        // in Level1.
        for (var change = 0; change < (arguments is [var count] ? int.Parse(count) : 20); change++)
        {
            var scene = Round[change % Round.Length];
            Play(runtime.LoadBehindCover(scene).Then(runtime.Uncover).Then(() => runtime.FramesFor(1)));
            Console.Write($", {scene} {Environment.WorkingSet >> 20}");
        }

        using var process = Process.GetCurrentProcess();
        // The shift rounds down, so a peak of 550.9 MB still passes.
        var most = process.PeakWorkingSet64 >> 20;
        Console.WriteLine($"\nAt most {most} MB");
        return most <= MostMegabytes;

        void Play(IEnumerable moves)
        {
            foreach (var _ in moves)
                bench.Loop.Frame();
        }
    }
}
