using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// Measures in a new process, where every first use is one and nothing is left over from another benchmark.
/// Drivers read their switches only when they are loaded, so this is also the way to set them.
/// </summary>
public abstract class OwnProcessBenchmark : IBenchmark
{
    /// <summary>For whoever counts garbage: code that is compiled in a hurry makes some in its first thirty calls. A packed copy has none of it.</summary>
    protected static readonly (string Name, string Value) CarefulCompiler = ("DOTNET_TC_QuickJit", "0");

    private const string IsInside = "GLOAMVALE_BENCHMARK";

    public abstract string Name { get; }

    public virtual bool IsRoutine => true;

    protected virtual IEnumerable<(string Name, string Value)> Switches => [];

    /// <summary>On a machine that has never run the game, so that the driver keeps no compiled shader of it.</summary>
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
