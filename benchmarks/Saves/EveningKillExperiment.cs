namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Kills the game in the middle of an evening of presents, prizes and purchases, and lets the player go on until he has everything. He then
/// must have exactly what an evening without a kill brings. In every second evening the disk refuses some saves for a while, and the last
/// ones are played on a full disk. Don't run it over midnight (UTC): the new day's presents would look like a fault.
/// </summary>
public sealed class EveningKillExperiment : IBenchmark
{
    private const int FullDisks = 10;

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
                string[] how = number % 2 == 0 ? [EveningVictim.WithHiccups] : [];
                life = Live(folder, new Death("", Random.Shared.Next(1, evening.Writes)), how);
                found.AddRange(life.Errors);
                if (life.WasKilled)
                    Console.WriteLine($"Kill {++kills} after {life.Writes} writes");
            }
            while (life.WasKilled);

            Judge(folder, found);
            if (found.Count == 0)
                Directory.Delete(folder, recursive: true);
            else
                Console.WriteLine($"    kept in {folder}");
        }

        for (var number = 1; number <= FullDisks; number++)
        {
            using var disk = SmallDisk.TryMake(Path.Combine(root.FullName, "small"));
            if (disk is null)
            {
                Console.WriteLine("No evening on a full disk: only root can make a small one.");
                break;
            }

            var folder = Path.Combine(disk.Folder, "data");
            StoryAudit.Copy(before, folder);
            var full = Live(folder, new Death("", Random.Shared.Next(1, evening.Writes)) { Instead = disk.Fill });
            Console.WriteLine($"An evening on a disk that is full after {full.Writes} writes");
            disk.MakeRoom();
            Judge(folder, [.. full.Errors, .. Live(folder, null).Errors]);
        }

        Console.WriteLine($"{kills} kills, {faults} faults");
        if (faults == 0)
            root.Delete(recursive: true);
        return faults == 0;

        void Judge(string folder, List<string> found)
        {
            var has = Possessions(folder);
            found.AddRange(has.Except(expected).Concat(expected.Except(has).Select(missing => $"in place of {missing}")));
            found.ForEach(fault => Console.WriteLine($"    {fault}"));
            faults += found.Count;
        }
    }

    /// <summary>Plays the evening once more, when nothing is left to take, and returns the lines about what the player has.</summary>
    private static List<string> Possessions(string folder)
    {
        var life = Live(folder, null);
        return [.. life.Errors, .. life.Output.Where(line => line.StartsWith(EveningVictim.Possession, StringComparison.Ordinal))];
    }

    private static Life Live(string folder, Death? death, params string[] more)
    {
        var life = MortalProgram.Run(folder, death, [typeof(EveningVictim).Assembly.Location, new EveningVictim().Name, folder, .. more]);

        // Errors about the disk are expected here. They name the file, or say that the cloud has to wait.
        string[] refusals = [folder, "could not be written on this device"];
        return life with { Errors = life.Errors.FindAll(error => !refusals.Any(error.Contains)) };
    }
}
