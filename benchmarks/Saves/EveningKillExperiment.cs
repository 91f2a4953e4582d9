namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Kills the game in the middle of an evening of presents, prizes and purchases, and lets the player go on until he has everything. He then
/// must have exactly what an evening without a kill has brought. Midnight (UTC) brings new presents, and would look like a fault.
/// </summary>
public sealed class EveningKillExperiment : IBenchmark
{
    public string Name => "kill-evening";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var (wanted, kills, faults) = (arguments is [var count] ? int.Parse(count) : 100, 0, 0);
        var root = Directory.CreateTempSubdirectory("gloamvale-evening-");
        var (before, unbroken) = (Path.Combine(root.FullName, "before"), Path.Combine(root.FullName, "unbroken"));
        var beginning = Live(before, null, EveningVictim.Beginning);
        StoryAudit.Copy(before, unbroken);
        var (evening, expected) = (Live(unbroken, null), Possessions(unbroken));
        Console.WriteLine(string.Join('\n', [$"An evening has {evening.Writes} writes, and after it", .. evening.Errors, .. expected]));
        faults += beginning.Errors.Count + evening.Errors.Count;

        for (var number = 1; kills < wanted; number++)
        {
            var folder = Path.Combine(root.FullName, $"{number}");
            StoryAudit.Copy(before, folder);
            List<string> found = [];
            Life life;
            do
            {
                life = Live(folder, new Death("", Random.Shared.Next(1, evening.Writes)));
                found.AddRange(life.Errors);
                if (life.WasKilled)
                    Console.WriteLine($"Kill {++kills} after {life.Writes} writes");
            }
            while (life.WasKilled);

            var has = Possessions(folder);
            found.AddRange(has.Except(expected).Concat(expected.Except(has).Select(missing => $"in place of {missing}")));
            found.ForEach(fault => Console.WriteLine($"    {fault}"));
            faults += found.Count;
            if (found.Count == 0)
                Directory.Delete(folder, recursive: true);
            else
                Console.WriteLine($"    kept in {folder}");
        }

        Console.WriteLine($"{kills} kills, {faults} faults");
        if (faults == 0)
            root.Delete(recursive: true);
        return faults == 0;
    }

    /// <summary>After another start, which finds nothing left to take.</summary>
    private static List<string> Possessions(string folder)
    {
        var life = Live(folder, null);
        return [.. life.Errors, .. life.Output.Where(line => line.StartsWith(EveningVictim.Possession, StringComparison.Ordinal))];
    }

    private static Life Live(string folder, Death? death, params string[] more) =>
        MortalProgram.Run(folder, death, [typeof(EveningVictim).Assembly.Location, new EveningVictim().Name, folder, .. more]);
}
