namespace Gloamvale.Benchmarks.Saves;

/// <summary>Saves rising numbers until it is killed, and prints each one as soon as its frame has ended.</summary>
public sealed class KillVictim : IBenchmark
{
    public string Name => "kill-victim";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        using var saves = new SaveFolder(arguments[0]);

        // Ends at some time, also when nobody is left to kill it.
        foreach (var number in Enumerable.Range(saves.InSlots.number + 1, 100_000))
        {
            saves.SaveInSlots(Ledger.Of(number));
            saves.SaveInStore(Ledger.Of(number));
            saves.SaveApples(number);
            saves.EndFrame();
            Console.WriteLine(number);
        }

        return true;
    }
}
