using Gloamvale.Benchmarks.Frames;
using Gloamvale.Game.Core;
using Gloamvale.Game.Quests;
using Gloamvale.Scripting.Solving;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Benchmarks.Minigames;

/// <summary><c>minigames [GAME...]</c>: each mini-game at its fullest moments, against the budgets of the place where it is played.</summary>
public sealed class MinigameBenchmark : IBenchmark
{
    private const int Frames = 30;
    private const double FrameOf30 = 1000 / 30.0;

    /// <summary>A throw, a sound or the clock's next second may allocate. What does it in more frames than this is no event.</summary>
    private const int MostEventFrames = Frames / 10;

    public string Name => "minigames";

    public bool Run(string[] arguments)
    {
        using var bench = new Bench();
        new Tour(bench).Load(Scenes.Level1);
        bench.Skip(new Solver(bench.Runtime).Settle(() => bench.Runtime.StatusOf(TaskId.Neighbor_Quest1_Task1) == TaskStatus.Active));
        Console.WriteLine($"Mini-games on {bench.Window.GraphicsDevice}; of each, the worst that any of its moments has:");

        var games = new Heights(bench).OfEveryGame();
        return Tour.Chosen([.. games.Keys], arguments).Count(name => !Judge(name, Measure(bench, games[name], arguments))) == 0;
    }

    private static List<Moment> Measure(Bench bench, IEnumerable<string> moments, string[] arguments)
    {
        var feet = bench.Runtime.CreateObject("Feet");
        List<Moment> measured = [];
        foreach (var name in moments)
        {
            bench.Measure(frames: 6);
            feet.Position = bench.Runtime.Drawing.MainCamera!.Object.Position - Vector3.UnitY;
            measured.Add(new Moment(name, bench.Measure(Frames), ViewBudget.At(feet)));
            if (arguments.Length > 0)
                Judge($"  {name}", measured[^1..]);
        }

        return measured;
    }

    private static bool Judge(string name, List<Moment> moments)
    {
        var samples = moments.ConvertAll(moment => moment.Sample);
        var missed = moments.FindAll(moment => !moment.IsWithin).ConvertAll(moment => moment.Name);
        Console.WriteLine($"  {name,-24}{moments[0].Budget.Place,-13}{samples.Max(sample => sample.Counts.Triangles),7:N0} triangles"
            + $"{samples.Max(sample => sample.Counts.Calls),5} calls{samples.Max(sample => sample.Milliseconds),7:F1} ms"
            + $"{samples.Max(sample => sample.UnsteadyFrames),4} of {Frames} frames allocate"
            + (missed.Count == 0 ? "" : $"   over budget: {string.Join(", ", missed)}"));
        return missed.Count == 0;
    }

    private sealed record Moment(string Name, FrameSample Sample, ViewBudget Budget)
    {
        public bool IsWithin => Budget.Allows(Sample.Counts) && Sample is { Milliseconds: <= FrameOf30, UnsteadyFrames: <= MostEventFrames };
    }
}
