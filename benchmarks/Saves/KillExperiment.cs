/*
 * Starts KillVictim again and again on one folder, kills it shortly after it begins to print, and
 * checks what can be loaded. RunAndKill returns the last number printed, and Faults compares it
 * with the numbers in the slots, the store and the apples. Each victim goes on from the number
 * that the one before it left, so the folder must stay the same for all kills.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>
/// Kills a saving program at random moments and loads after each. The records must be those of one frame, and no older than
/// the last frame that was completed.
/// </summary>
public sealed class KillExperiment : IBenchmark
{
    public string Name => "kill";

    public bool IsRoutine => false;

    public static List<string> Faults(string folder, int kills)
    {
        List<string> faults = [];
        for (var kill = 1; kill <= kills; kill++)
        {
            var completed = RunAndKill(folder);
            using var saves = new SaveFolder(folder);
            // Rebuilds the ledger that belongs to the loaded number and compares all of it, which
            // finds records mixed from two frames.
            var isWhole = ((Ledger[])[saves.InSlots, saves.InStore]).All(ledger => Records.Equal(ledger, Ledger.Of(ledger.number)));
            int[] numbers = [saves.InSlots.number, saves.InStore.number, saves.Apples];
            // The victim prints after its frame has ended, so a kill in between leaves one more
            // than was printed. After 41, three times 41 or three times 42 is right, while 40, 43
            // or a mixture is a fault.
            if (!isWhole || numbers.Distinct().Count() > 1 || numbers[0] < completed || numbers[0] > completed + 1)
                faults.Add($"Kill {kill}: {completed} was saved, {string.Join(", ", numbers)} loaded, whole: {isWhole}");
        }

        if (Directory.Exists(Path.Combine(folder, LocalDataProvider.DamagedFolder)))
            faults.Add("A file was left half written.");
        return faults;
    }

    public bool Run(string[] arguments)
    {
        var kills = arguments is [var count] ? int.Parse(count) : 300;
        var folder = Directory.CreateTempSubdirectory("gloamvale-");
        var faults = Faults(folder.FullName, kills);
        folder.Delete(recursive: true);
        faults.ForEach(Console.WriteLine);
        Console.WriteLine($"{kills} kills, {faults.Count} faults");
        return faults.Count == 0;
    }

    /// <returns>The last frame whose saves were complete.</returns>
    private static int RunAndKill(string folder)
    {
        // Zero writes means that the kill goes by time: up to 39 ms after a printed line, so that
        // there is a number to parse below.
        var death = new Death(After: "", Writes: 0) { Delay = TimeSpan.FromMilliseconds(Random.Shared.Next(40)) };
        var life = MortalProgram.Run(folder, death, [typeof(KillVictim).Assembly.Location, new KillVictim().Name, folder]);
        return int.Parse(life.Output.Last());
    }
}
