using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Online.Logging;

/// <summary>What the online mode has to say: into the game's log, and into the file of the match.</summary>
public sealed class PvPLog(Runtime runtime) : IDisposable
{
    /// <summary>A match writes a hundred kilobytes, and nobody would ever tidy them up.</summary>
    public const int MatchesKept = 50;

    private readonly PvPLogWriter _writer = new(runtime.Calendar);

    /// <summary>The connection of the moment, if there is one.</summary>
    public IPvPLogContext? Context { get; set; }

    public string DefaultDirectory { get; } = Path.Combine(runtime.DataFolder, "pvp");

    /// <inheritdoc cref="PvPLogWriter.MatchId"/>
    public string? MatchId => _writer.MatchId;

    /// <inheritdoc cref="PvPLogWriter.FilePath"/>
    public string? CurrentFilePath => _writer.FilePath;

    public void Info(string message) => runtime.Log.Info(Write("INFO", message));

    public void Warn(string message) => runtime.Log.Warning(Write("WARN", message));

    public void Error(string message) => runtime.Log.Error(Write("ERROR", message));

    /// <summary>Without a place for its file a match is still played.</summary>
    public void BeginMatch(string matchId, PvPRole role)
    {
        try
        {
            _writer.BeginMatch(DefaultDirectory, matchId, role);
            foreach (var old in new DirectoryInfo(DefaultDirectory).GetFiles("*.log")
                .OrderByDescending(file => file.LastWriteTimeUtc).Skip(MatchesKept))
                old.Delete();
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            Warn($"log: no file for match {matchId}: {error.GetType().Name}: {error.Message}");
        }
    }

    public void EndMatch() => _writer.EndMatch();

    public void Dispose() => _writer.Dispose();

    private string Write(string level, string message) => $"[PvP] {_writer.Write(Context, level, message)}";
}
