namespace Gloamvale.Benchmarks;

/// <summary>Found by reflection, and run by its name.</summary>
public interface IBenchmark
{
    string Name { get; }

    /// <summary>Whether a call without a name runs it.</summary>
    bool IsRoutine => true;

    /// <summary>Prints what it measured; false when that misses its target.</summary>
    bool Run(string[] arguments);
}
