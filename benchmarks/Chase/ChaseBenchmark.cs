/*
 * Plays one Evening for each chosen pair of mode and temper, several at a time, and judges
 * catches, faults and frame costs. Run reads the arguments and starts the hours; Play gives each
 * its own runtime and data folder, prints its row and returns an Hour. The run passes if each Hour
 * is sound and, when it is long enough and nothing was singled out, if ModesDiffer also finds the
 * expected order of difficulty.
 */
using System.Globalization;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Benchmarks.Chase;

/// <summary><c>chase [MINUTES [MODE [TEMPER [SEED]]]]</c>: an hour in Level 1 for each mode and kind of player.</summary>
public sealed class ChaseBenchmark : IBenchmark
{
    /// <summary>
    /// Both budgets are milliseconds per frame: this one for the median, the next for the 99th
    /// percentile.
    /// </summary>
    private const double MedianBudget = 0.25;
    private const double SlowFramesBudget = 1;

    public string Name => "chase";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        // Each argument needs those before it: "10 Insane" plays ten minutes of Insane with each
        // temper and seed 1. An unknown name makes Enum.Parse throw.
        var minutes = arguments is [var given, ..] ? float.Parse(given, CultureInfo.InvariantCulture) : 60;
        var modes = arguments is [_, var mode, ..] ? [Enum.Parse<DifficultyMode>(mode)] : Enum.GetValues<DifficultyMode>();
        var tempers = arguments is [_, _, var only, ..] ? [Enum.Parse<Temper>(only)] : Enum.GetValues<Temper>();
        var seed = arguments is [_, _, _, var number] ? int.Parse(number, CultureInfo.InvariantCulture) : 1;
        Console.WriteLine($"{minutes} minutes each\nmode    player    meetings  chases  caught  in a row  hits  median "
            + "ms  p99 ms  garbage in chase");
        // With 16 processors four hours run at once, with two only one. Rows are printed as hours
        // end, in no fixed order, so ModesDiffer looks them up by mode and temper.
        var hours = modes.SelectMany(mode => tempers.Select(temper => (mode, temper))).AsParallel()
            .WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 4))
            .Select(each => Play(each.mode, each.temper, minutes, seed)).ToList();

        // The modes are only compared after full hours: fewer minutes have too few catches.
        return (arguments.Length > 1 || minutes < 60 || ModesDiffer(hours)) && hours.TrueForAll(hour => hour.IsSound);
    }

    private static bool ModesDiffer(List<Hour> hours)
    {
        // Single throws if a pair is missing, so ModesDiffer may only be called when all modes and
        // tempers were played.
        int Catches(DifficultyMode mode, Temper temper) => hours.Single(hour => hour.Mode == mode && hour.Temper == temper).Catches;

        // The last comparison is strict: three careful catches demand at least seven careless
        // ones, and a mode without catches fails it, as 0 > 0 is false.
        var differ = Enum.GetValues<Temper>().All(temper => Catches(DifficultyMode.Ghost, temper) == 0)
            && Enum.GetValues<DifficultyMode>().Skip(1).All(mode =>
                Catches(mode, Temper.Careful) <= Catches(DifficultyMode.Insane, Temper.Careful)
                && Catches(mode, Temper.Careless) > 2 * Catches(mode, Temper.Careful));
        if (!differ)
            Console.WriteLine("Ghost must be peace, Insane the hardest for the careful, and care must halve the catches.");
        return differ;
    }

    private static Hour Play(DifficultyMode mode, Temper temper, float minutes, int seed)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // Declared inside the try, so that the runtime is disposed before the finally block
            // deletes the folder it uses.
            using var runtime = new Runtime(
                new() { DataFolder = folder.FullName, ContentFolder = ContentFolder.Find(), Seed = seed, IsRepeatable = true });
            using var scope = runtime.Enter();
            GameSetup.Start(runtime);
            // While the scheduler is busy the steps last zero seconds, so loading uses up no game
            // time.
            for (var start = runtime.Project.Resolve<StartServices>().Run(); !start.IsCompleted;)
                runtime.Step(runtime.Scheduler.IsBusy ? 0 : Clock.FixedStep);

            var evening = new Evening(runtime, mode, temper, seed);
            evening.Play(minutes);

            var (median, slow) = (evening.Costs.Milliseconds(percentile: 50), evening.Costs.Milliseconds(percentile: 99));
            Console.WriteLine($"{mode,-7} {temper,-8} {evening.Meetings,9} {evening.Chases,7} {evening.Catches,7} "
                + $"{evening.CatchesInARow,9} {evening.Hits,5} "
                + $"{median,10:F2} {slow,7:F2}  {evening.Costs.ChaseFramesWithGarbage:P1} of frames");
            evening.Faults.ForEach(Console.WriteLine);
            var isQuick = median <= MedianBudget && slow <= SlowFramesBudget;
            if (!isQuick)
                Console.WriteLine($"Too slow: {MedianBudget} ms and {SlowFramesBudget} ms are allowed. Is the computer busy?");
            return new Hour(mode, temper, evening.Catches, evening.Faults.Count == 0 && isQuick);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private sealed record Hour(DifficultyMode Mode, Temper Temper, int Catches, bool IsSound);
}
