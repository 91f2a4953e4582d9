using System.Diagnostics;
using System.Text.RegularExpressions;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Tests.Game.Online;

/// <summary>The real server on a port of its own. It can be killed and started again with the same data.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly TempFolder _data = new();
    private readonly Stopwatch _life = new();
    private Process _process = null!;

    public ServerProcess() => Start(port: 0);

    public int Port { get; private set; }

    public string Address => $"http://127.0.0.1:{Port}";

    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }

    public void StartAgain() => Start(Port);

    /// <summary>In its first seconds a server gives a match no lines. Games ask again, but a test's seconds are shorter.</summary>
    public void AwaitLines() => SpinWait.SpinUntil(() => _life.Elapsed > TimeSpan.FromSeconds(3));

    /// <summary>A frozen server takes connections, but answers nothing.</summary>
    public void Freeze(bool isFrozen) => Process.Start("sh", ["-c", $"kill -{(isFrozen ? "STOP" : "CONT")} {_process.Id}"]).WaitForExit();

    /// <summary>Announces battles of as many players. Every second battle has a code.</summary>
    public void AnnounceBattles(int count)
    {
        for (var number = 100; number < 100 + count; number++)
        {
            using var player = new TestGame(prepare: runtime => runtime.Settings.SetInt(ServerAddress.PortKey, Port), startServices: false);
            var battle = new PvPNewBattle("local", PvPVersion.Current, "a match", $"{number}", "012345", WithPassword: number % 2 == 1);
            player.Test.Await(player.Get<IPvPLobbyApi>().CreateAsync(battle));
        }
    }

    public void Dispose()
    {
        Kill();
        _data.Dispose();
    }

    /// <summary>Starts the server as a game does, so that it ends by itself if the tests are killed.</summary>
    private void Start(int port)
    {
        Array.ForEach(Logs(), File.Delete);
        var program = Path.Combine(AppContext.BaseDirectory, "Server", "Gloamvale.Server.dll");
        _process = Process.Start("dotnet", [program, "--local", "--port", $"{port}", "--data", _data.Path]);
        Assert.True(SpinWait.SpinUntil(HasGreeted, TimeSpan.FromSeconds(60)), "The server didn't start.");
        _life.Restart();
    }

    private string[] Logs() => Directory.GetFiles(_data.Path, "server-*.log");

    private bool HasGreeted()
    {
        Thread.Sleep(20);
        if (Logs() is not [var log])
            return false;

        using var reader = new StreamReader(new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        var greeting = Regex.Match(reader.ReadToEnd(), @"answers .* port (\d+)\.");
        if (greeting.Success)
            Port = int.Parse(greeting.Groups[1].Value);
        return greeting.Success;
    }
}
