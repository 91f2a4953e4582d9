using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>A server with its own process and folder. Requests name the address that they pretend to come from.</summary>
internal sealed partial class Victim : IDisposable
{
    private readonly Process _program;
    private readonly string _folder = Directory.CreateTempSubdirectory("gloamvale-attack-").FullName;

    private Victim(params string[] settings)
    {
        string[] arguments = ["--port", "0", "--data", _folder, "--proxies", "127.0.0.1", .. settings];
        _program = Process.Start(
            new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Gloamvale.Server.dll"), .. arguments])
            {
                RedirectStandardOutput = true,
            })!;
    }

    public int Port { get; private set; }

    public double Megabytes
    {
        get
        {
            _program.Refresh();
            return _program.WorkingSet64 / 1e6;
        }
    }

    /// <summary>How long all threads of the server have worked.</summary>
    public double WorkedSeconds
    {
        get
        {
            _program.Refresh();
            return _program.TotalProcessorTime.TotalSeconds;
        }
    }

    /// <summary>How long the threads of the server's relays have worked. Only Linux tells.</summary>
    public double RelaySeconds => RelayThreads.Sum(thread => long.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0]) / 1e9);

    private IEnumerable<string> RelayThreads => Directory.GetDirectories($"/proc/{_program.Id}/task")
        .Where(thread => File.ReadAllText($"{thread}/comm").StartsWith("Relay", StringComparison.Ordinal));

    public static async Task<Victim> StartAsync(params string[] settings)
    {
        var victim = new Victim(settings);
        while (victim.Port == 0)
        {
            var line = await victim._program.StandardOutput.ReadLineAsync()
                ?? throw new InvalidOperationException("The server didn't start.");
            if (PortText().Match(line) is { Success: true } port)
                victim.Port = int.Parse(port.Groups[1].Value);
        }

        // The server would stop as soon as the pipe is full of lines that nobody reads.
        _ = victim._program.StandardOutput.ReadToEndAsync();
        return victim;
    }

    /// <param name="household">Each number stands for an address of its own.</param>
    public Task<Player> SignInAsync(int household) => Player.SignInAsync(Port, household);

    /// <summary>Of the many ranges of addresses that one home has.</summary>
    public static string AddressInHome(int range) => $"2001:db8:0:{range:x}00::1";

    /// <summary>Gives the relay's thread the last core for itself. All other threads, also this program's, share the rest.</summary>
    public void SetRelayApart()
    {
        var last = Environment.ProcessorCount - 1;
        Keep($"--all-tasks --pid --cpu-list 0-{last - 1} {Environment.ProcessId}");
        Keep($"--all-tasks --pid --cpu-list 0-{last - 1} {_program.Id}");
        foreach (var thread in RelayThreads)
            Keep($"--pid --cpu-list {last} {Path.GetFileName(thread)}");

        static void Keep(string where)
        {
            using var taskset = Process.Start(new ProcessStartInfo("taskset", where) { RedirectStandardOutput = true })!;
            taskset.WaitForExit();
        }
    }

    public void Dispose()
    {
        _program.Kill();
        _program.WaitForExit();
        _program.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [GeneratedRegex(@"port (\d+)")]
    private static partial Regex PortText();
}
