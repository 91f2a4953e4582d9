using System.Diagnostics;

namespace Gloamvale.Benchmarks.Attacks;

/// <summary><c>attack [NAME]...</c>: attacks on servers and matches, one after the other, and a table of their results.</summary>
public sealed class AttackBenchmark : IBenchmark
{
    private static readonly TimeSpan MostTime = TimeSpan.FromMinutes(2);

    public string Name => "attack";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var attacks = typeof(IAttack).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IAttack)))
            .Where(type => arguments is [] || arguments.Contains(type.Name))
            .OrderBy(type => type.FullName)
            .Select(type => (IAttack)Activator.CreateInstance(type)!)
            .ToList();
        var isWithstood = attacks.Count > 0;
        Console.WriteLine("| tried | what comes of it | |\n|---|---|---|");
        foreach (var attack in attacks)
        {
            var watch = Stopwatch.StartNew();
            var outcome = Try(attack);
            isWithstood &= outcome.IsWithstood;
            Console.WriteLine($"| {attack.Attempt} | {outcome.Text} | {(outcome.IsWithstood ? "withstood" : "**not withstood**")} in "
                + $"{watch.Elapsed.TotalSeconds:0} s |");
        }

        return isWithstood;
    }

    private static Outcome Try(IAttack attack)
    {
        try
        {
            return Task.Run(attack.RunAsync).WaitAsync(MostTime).GetAwaiter().GetResult();
        }
        catch (Exception failure)
        {
            return new Outcome(false, $"{failure.GetType().Name}: {failure.Message}");
        }
    }
}
