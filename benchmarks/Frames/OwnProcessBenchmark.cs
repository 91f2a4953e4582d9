using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// Measures in a new process, as another benchmark has already loaded and compiled a lot in its own.
/// Drivers also read their switches only when they are loaded.
/// </summary>
public abstract class OwnProcessBenchmark : IBenchmark
{
    /// <summary>
    /// For benchmarks that count allocations: code that is compiled quickly makes some of its own in its first thirty calls. A packed
    /// copy has no such code.
    /// </summary>
    protected static readonly (string Name, string Value) CarefulCompiler = ("DOTNET_TC_QuickJit", "0");

    private const string IsInside = "GLOAMVALE_BENCHMARK";

    public abstract string Name { get; }

    public virtual bool IsRoutine => true;

    protected virtual IEnumerable<(string Name, string Value)> Switches => [];

    /// <summary>Whether to run as on a machine that has never run the game: the driver's cache has no shader of it.</summary>
    protected virtual bool IsFirstRun => false;

    public bool Run(string[] arguments)
    {
        if (Environment.GetEnvironmentVariable(IsInside) is not null)
            return Measure(arguments);

        // Sound is decoded and mixed as for a player, but goes nowhere.
        var start = new ProcessStartInfo("dotnet", [typeof(IBenchmark).Assembly.Location, Name, .. arguments]);
        foreach (var (name, value) in Switches.Append((IsInside, Name)).Append(("ALSOFT_DRIVERS", "null")))
            start.Environment[name] = value;
        var newCache = Directory.CreateTempSubdirectory();
        if (IsFirstRun)
            start.Environment["MESA_SHADER_CACHE_DIR"] = newCache.FullName;
        using var program = Process.Start(start)!;
        program.WaitForExit();
        newCache.Delete(recursive: true);
        return program.ExitCode == 0;
    }

    /// <inheritdoc cref="IBenchmark.Run"/>
    protected abstract bool Measure(string[] arguments);
}
