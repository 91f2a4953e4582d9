using System.Globalization;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Benchmarks.Chase;

/// <summary><c>chase [MINUTES [MODE [TEMPER]]]</c>: an hour in Level 1 for each mode and kind of player, and his catches.</summary>
public sealed class ChaseBenchmark : IBenchmark
{
    private const double MedianBudget = 1.5;
    private const double SlowFramesBudget = 5;

    public string Name => "chase";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var minutes = arguments is [var given, ..] ? float.Parse(given, CultureInfo.InvariantCulture) : 60;
        var modes = arguments is [_, var mode, ..] ? [Enum.Parse<DifficultyMode>(mode)] : Enum.GetValues<DifficultyMode>();
        var tempers = arguments is [_, _, var only] ? [Enum.Parse<Temper>(only)] : Enum.GetValues<Temper>();
        Console.WriteLine($"{minutes} minutes each\nmode    player    chases  caught  in a row  hits  median ms  p99 ms  garbage in chase");
        return modes.Sum(mode => tempers.Count(temper => !Play(mode, temper, minutes))) == 0;
    }

    private static bool Play(DifficultyMode mode, Temper temper, float minutes)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using var runtime = new Runtime(
                new RuntimeOptions { DataFolder = folder.FullName, ContentFolder = ContentFolder.Find(), Seed = 1, IsRepeatable = true });
            using var scope = runtime.Enter();
            GameSetup.Start(runtime);
            for (var start = runtime.Project.Resolve<StartServices>().Run(); !start.IsCompleted;)
                runtime.Step(runtime.Scheduler.IsBusy ? 0 : Clock.FixedStep);

            var evening = new Evening(runtime, mode, temper, seed: 1);
            evening.Play(minutes);

            var (median, slow) = (evening.Costs.Milliseconds(percentile: 50), evening.Costs.Milliseconds(percentile: 99));
            Console.WriteLine($"{mode,-7} {temper,-8} {evening.Chases,7} {evening.Catches,7} {evening.CatchesInARow,9} {evening.Hits,5} "
                + $"{median,10:F2} {slow,7:F2}  {evening.Costs.ChaseFramesWithGarbage:P1} of frames");
            evening.Faults.ForEach(Console.WriteLine);
            return evening.Faults.Count == 0 && median <= MedianBudget && slow <= SlowFramesBudget;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
