using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Gloamvale.Game.Online.Connection;

/// <summary>
/// The server in the game's own folder, for all games on this computer. The first that needs it starts it, and it ends by itself when
/// nobody has played for a while. Two that are started at once settle it by the port.
/// </summary>
public sealed class LocalServer(ServerAddress address, Scheduler scheduler, Log log)
{
    private const string Folder = "Server";
    private const string Program = "Gloamvale.Server";

    private static readonly TimeSpan Interval = TimeSpan.FromMilliseconds(25);
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    private Task? _starting;

    public Task EnsureRunning() => _starting is { IsCompleted: false } ? _starting : _starting = scheduler.Outside(FindOrStart());

    private async Task FindOrStart()
    {
        if (address.LocalPort == 0)
            throw new OnlineException($"This computer shall have no server: \"{ServerAddress.PortKey}\" is 0");
        if (await IsListening())
            return;

        log.Info($"svc: starting this computer's server on port {address.LocalPort}");
        using var process = Start();
        for (var waited = TimeSpan.Zero; waited < Patience; waited += Interval)
        {
            await Task.Delay(Interval).ConfigureAwait(false);
            if (await IsListening())
                return;
        }
        throw new OnlineException($"This computer's server didn't start on port {address.LocalPort}");
    }

    private async Task<bool> IsListening()
    {
        using var probe = new TcpClient();
        try
        {
            await probe.ConnectAsync(IPAddress.Loopback, address.LocalPort).ConfigureAwait(false);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    private Process Start()
    {
        // A copy with a runtime of its own has both in one folder.
        var library = Array.Find(
            [Path.Combine(AppContext.BaseDirectory, Folder, $"{Program}.dll"), Path.Combine(AppContext.BaseDirectory, $"{Program}.dll")],
            File.Exists) ?? throw new OnlineException($"{Program} is missing, and none runs on this computer");

        // A game that was started by "dotnet" may be on a computer where only that finds the runtime.
        var host = Environment.ProcessPath!;
        var isHosted = Path.GetFileNameWithoutExtension(host) == "dotnet";
        string[] arguments = ["--local", "--port", $"{address.LocalPort}"];
        var start = new ProcessStartInfo(
            isHosted ? host : Path.ChangeExtension(library, OperatingSystem.IsWindows() ? ".exe" : null),
            isHosted ? [library, .. arguments] : arguments)
        {
            WorkingDirectory = Path.GetDirectoryName(library),
            CreateNoWindow = true,

            // It outlives the game, and must not keep open what the game writes to.
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        return Process.Start(start)!;
    }
}
