/*
 * Finds the concrete benchmarks by reflection, runs the one named by the first argument, or the
 * routine ones without arguments, and returns 0 for success, 1 for a failure and 2 when none
 * matches.
 */
using Gloamvale.Benchmarks;

var all = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IBenchmark)))
    .Select(type => (IBenchmark)Activator.CreateInstance(type)!)
    .OrderBy(benchmark => benchmark.Name)
    .ToList();

var chosen = all.FindAll(benchmark => args is [var name, ..] ? benchmark.Name == name : benchmark.IsRoutine);
if (chosen.Count == 0)
{
    Console.Error.WriteLine($"There are: {string.Join(", ", all.Select(benchmark => benchmark.Name))}");
    return 2;
}

// Count goes on after a failure, where All would stop at the first.
return chosen.Count(benchmark => !benchmark.Run([.. args.Skip(1)])) == 0 ? 0 : 1;
