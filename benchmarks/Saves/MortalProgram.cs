using System.Diagnostics;
using System.Text.RegularExpressions;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>Runs a program that saves, and kills it at a given moment.</summary>
internal static partial class MortalProgram
{
    private static readonly TimeSpan LongestLife = TimeSpan.FromMinutes(15);

    /// <param name="data">The program's data folder.</param>
    /// <param name="death">Null to let it end by itself.</param>
    /// <param name="arguments">The arguments of "dotnet".</param>
    /// <param name="folder">The program's working folder.</param>
    public static Life Run(string data, Death? death, string[] arguments, string folder = "")
    {
        using var watcher = new FileSystemWatcher(Directory.CreateDirectory(Path.Combine(data, LocalDataProvider.PathFolder)).FullName);
        var (writes, isDying, errors) = (0, false, new List<string>());
        using var program = Process.Start(
            new ProcessStartInfo("dotnet", arguments) { WorkingDirectory = folder, RedirectStandardOutput = true })!;
        watcher.Renamed += (_, _) =>
        {
            if (++writes == death?.Writes)
                Kill();
        };
        watcher.EnableRaisingEvents = death is null;

        List<string> output = [];
        program.OutputDataReceived += (_, line) =>
        {
            if (line.Data is null)
                return;

            output.Add(line.Data);
            if (ErrorLine().Match(line.Data) is { Success: true } error)
                errors.Add(error.Value);
            if (death is null || watcher.EnableRaisingEvents || !line.Data.Contains(death.After, StringComparison.Ordinal))
                return;

            watcher.EnableRaisingEvents = true;
            if (death.Writes == 0)
                Task.Run(Kill);
        };
        program.BeginOutputReadLine();
        if (!program.WaitForExit(LongestLife))
            program.Kill();
        program.WaitForExit();

        var wasKilled = isDying && program.ExitCode != 0;
        if (!wasKilled && program.ExitCode != 0)
            errors.Add($"The program ended with {program.ExitCode}.");
        return new Life(wasKilled, writes, output, errors);

        void Kill()
        {
            Thread.Sleep(death.Delay);
            if (death.Instead is { } blow)
            {
                blow();
                return;
            }

            isDying = true;
            program.Kill();
        }
    }

    [GeneratedRegex(@"(?<=\.\d{3} )(Exception|Error) .*")]
    private static partial Regex ErrorLine();
}

/// <summary>When to kill a program. Writes are counted and not seconds, as these would reach less far on a slow machine.</summary>
/// <param name="After">The writes are counted from the first line in the log that contains this.</param>
/// <param name="Writes">After so many writes of saves.</param>
internal sealed record Death(string After, int Writes)
{
    /// <summary>Mostly none, so that the kill falls into the few milliseconds in which files are written.</summary>
    public TimeSpan Delay { get; init; } = TimeSpan.FromMilliseconds(Random.Shared.Next(3) == 0 ? Random.Shared.Next(1000) : 0);

    /// <summary>What to do in place of the kill.</summary>
    public Action? Instead { get; init; }
}

internal sealed record Life(bool WasKilled, int Writes, List<string> Output, List<string> Errors);
