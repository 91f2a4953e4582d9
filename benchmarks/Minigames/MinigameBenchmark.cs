/*
 * Measures the chosen mini-games, each in a bench of its own, and prints one line for each. The
 * inner Measure walks through the moments that Heights names and keeps the costs of each with the
 * budget of its place. Judge then compares them and prints the worst figures.
 */
using Gloamvale.Benchmarks.Frames;
using Gloamvale.Game.Core;

namespace Gloamvale.Benchmarks.Minigames;

/// <summary><c>minigames [GAME...]</c>: the worst of each mini-game's fullest moments, against the budgets of its place.</summary>
public sealed class MinigameBenchmark : OwnProcessBenchmark
{
    private const int Frames = 30;
    /// <summary>
    /// About 33.3 ms. The .0 keeps the division from dropping the fraction.
    /// </summary>
    private const double FrameOf30 = 1000 / 30.0;

    /// <summary>A throw, a sound or the clock's next second may allocate when it happens. More frames than that may not.</summary>
    private const int MostEventFrames = Frames / 3;

    public override string Name => "minigames";

    protected override IEnumerable<(string, string)> Switches => [CarefulCompiler];

    /// <summary>
    /// Counts the misses instead of stopping at the first, so that every chosen game is measured
    /// and printed.
    /// </summary>
    protected override bool Measure(string[] arguments) =>
        Tour.Chosen([.. Heights.Games.Keys], arguments).Count(game => !Judge(game, Measure(game, printsEach: arguments is not []))) == 0;

    private static List<Moment> Measure(string game, bool printsEach)
    {
        using var bench = new Bench();
        new Tour(bench).Load(Scenes.Level1);
        var feet = bench.Runtime.CreateObject("Feet");
        List<Moment> measured = [];
        foreach (var name in new Heights(bench).Of(game))
        {
            // The result is dropped, so what the change to a new moment costs at first stays out
            // of the frames that count.
            bench.Measure(frames: 6);
            // Has to follow the camera before the budget is looked up, since that depends on where
            // this object is.
            feet.Position = bench.Runtime.Drawing.MainCamera!.Object.Position - Vector3.UnitY;
            measured.Add(new Moment(name, bench.Measure(Frames), ViewBudget.At(feet)));
            // Judges a list of just the newest moment, for its printed line. The result is
            // ignored, because the whole game is judged at the end.
            if (printsEach)
                Judge($"  {name}", measured[^1..]);
        }

        return measured;
    }

    /// <summary>
    /// Needs at least one moment, as the place is read from the first. The printed maxima may come
    /// from different moments, while a miss is decided within a single one.
    /// </summary>
    private static bool Judge(string name, List<Moment> moments)
    {
        var missed = moments.FindAll(moment => !moment.IsWithin).ConvertAll(moment => moment.Name);
        Console.WriteLine($"  {name,-24}{moments[0].Budget.Place,-13}{moments.Max(moment => moment.Counts.Triangles),7:N0} triangles"
            + $"{moments.Max(moment => moment.Counts.Calls),5} calls{moments.Max(moment => moment.Milliseconds),7:F1} ms"
            + $"{moments.Max(moment => moment.UnsteadyFrames),4} of {Frames} frames allocate"
            + (missed.Count == 0 ? "" : $"   over budget: {string.Join(", ", missed)}"));
        return missed.Count == 0;
    }

    private sealed record Moment(string Name, List<FrameCost> Costs, ViewBudget Budget)
    {
        public DrawCounts Counts => new(Median(cost => cost.Counts.Calls), Median(cost => cost.Counts.Triangles));

        public double Milliseconds => Median(cost => cost.Milliseconds);

        /// <summary>
        /// With 30 frames measured, 10 that allocate still pass and 11 don't.
        /// </summary>
        public int UnsteadyFrames => Costs.Count(cost => cost.Bytes > 0);

        public bool IsWithin => Budget.Allows(Counts) && Milliseconds <= FrameOf30 && UnsteadyFrames <= MostEventFrames;

        private T Median<T>(Converter<FrameCost, T> figure) => Bench.Median(Costs.ConvertAll(figure));
    }
}
