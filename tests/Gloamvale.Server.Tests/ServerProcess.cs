using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Gloamvale.Server.Tests;

/// <summary>The real program, which can be killed.</summary>
public sealed partial class ServerProcess : IDisposable
{
    private readonly Process _process;

    private ServerProcess(Process process) => _process = process;

    public int Port { get; private set; }

    public static async Task<ServerProcess> StartAsync(string folder, string? database)
    {
        var start = Program("--port", "0", "--data", folder);
        start.RedirectStandardOutput = true;
        start.Environment["GLOAMVALE_SERVER_Database"] = database;
        var server = new ServerProcess(Process.Start(start)!);
        while (server.Port == 0)
        {
            var line = await server._process.StandardOutput.ReadLineAsync()
                ?? throw new InvalidOperationException("The server didn't start.");
            if (PortText().Match(line) is { Success: true } port)
                server.Port = int.Parse(port.Groups[1].Value);
        }
        return server;
    }

    /// <returns>The exit code of a program that can't run.</returns>
    public static async Task<int> FailAsync(params string[] arguments)
    {
        using var server = new ServerProcess(Process.Start(Program(arguments))!);
        await server._process.WaitForExitAsync().WaitAsync(TimeSpan.FromSeconds(60));
        return server._process.ExitCode;
    }

    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }

    private static ProcessStartInfo Program(params string[] arguments) =>
        new("dotnet", [Path.Combine(AppContext.BaseDirectory, "Gloamvale.Server.dll"), .. arguments]);

    [GeneratedRegex(@"port (\d+)")]
    private static partial Regex PortText();
}
