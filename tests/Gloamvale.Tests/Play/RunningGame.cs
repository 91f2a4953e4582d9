using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Gloamvale.Tests.Play;

/// <summary>
/// The real program without a window, by the clock on the wall: it goes on while the test talks to another. Its data is in "data" below
/// the folder. All games of a test share the server that the first one starts.
/// </summary>
public sealed class RunningGame : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly Process _process;
    private readonly Task<string> _log;

    /// <param name="computer">The user's folder outside the game's data folder, which has the server's accounts, for example.</param>
    public RunningGame(TempFolder computer, string settings, params string[] options)
    {
        _folder.Write("data/settings.json", settings);
        string[] arguments =
            [ProgramRun.Program, "--no-window", "--real-time", "--play", "-", "--data", "data", .. options];
        _process = Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            WorkingDirectory = _folder.Path,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["XDG_DATA_HOME"] = computer.Path, ["LOCALAPPDATA"] = computer.Path },
        })!;
        _log = _process.StandardError.ReadToEndAsync();
    }

    public static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    /// <summary>Plays the lines, and fails when one does.</summary>
    public void Play(string lines) => Play(lines.Split('\n'));

    /// <inheritdoc cref="Play(string)"/>
    public void Play(IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            _process.StandardInput.WriteLine(line);
            if (_process.StandardOutput.ReadLine() is not "ok" and var answer)
                Assert.Fail($"{line}: {answer ?? "the game has ended"}\n{EndAndReadLog()}");
        }
    }

    /// <summary>A field of what the script's <c>state</c> writes.</summary>
    public JsonElement State(string field)
    {
        Play("state state.json");
        return JsonDocument.Parse(File.ReadAllText(_folder["state.json"])).RootElement.GetProperty(field);
    }

    /// <summary>What a script has written into the game's folder. Null until all of it is there.</summary>
    public JsonNode? ReadJson(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(_folder[file]));
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            return null;
        }
    }

    /// <summary>Closes the game as a player would.</summary>
    public string EndAndReadLog()
    {
        _process.StandardInput.Close();
        if (!_process.WaitForExit(TimeSpan.FromSeconds(30)))
            _process.Kill();
        return _log.Result;
    }

    public void Dispose()
    {
        if (!_process.HasExited)
            EndAndReadLog();
        _process.Dispose();
        _folder.Dispose();
    }
}
