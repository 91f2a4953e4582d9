using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Online.Logging;

/// <summary>
/// Writes one tab-separated file for each match and role. What is said before a match begins is kept, and opens its file.
/// Any thread may call it.
/// </summary>
public sealed partial class PvPLogWriter(TimeProvider clock) : IDisposable
{
    private const int MostBuffered = 500;
    private const string Header = "utc\ttick\trole\trtt_ms\tlevel\tmessage";

    private readonly Lock _gate = new();
    private readonly Queue<string> _buffer = new();
    private FileStream? _file;

    /// <summary>Null while no match is open.</summary>
    public string? MatchId { get; private set; }

    /// <summary>The last match's file, also after its end.</summary>
    public string? FilePath { get; private set; }

    public static string RoleName(PvPRole role) => role switch
    {
        PvPRole.Host => "host",
        PvPRole.Client => "client",
        _ => "none",
    };

    public static string FileNameFor(string matchId, PvPRole role) =>
        $"{SanitizeFileName(matchId)}{(role == PvPRole.None ? "" : "_" + RoleName(role))}.log";

    public static string SanitizeFileName(string name) => NotForFileNames().Replace(name.Trim(), "_");

    public static string Sanitize(string? message) => NotForFields().Replace(message ?? "", " ");

    public static string FormatLine(DateTimeOffset time, int tick, PvPRole role, int rttMs, string level, string? message) => string.Create(
        CultureInfo.InvariantCulture,
        $"{time.UtcDateTime:yyyy-MM-dd'T'HH:mm:ss.fff'Z'}\t{tick}\t{RoleName(role)}\t{rttMs}\t{level}\t{Sanitize(message)}");

    /// <summary>The line as it was written.</summary>
    public string Write(IPvPLogContext? context, string level, string? message)
    {
        var line = FormatLine(clock.GetUtcNow(), context?.Tick ?? -1, context?.Role ?? PvPRole.None, context?.RttMs ?? -1, level, message);
        lock (_gate)
        {
            if (!TryWriteToFile(line))
                Keep(line);
        }
        return line;
    }

    /// <summary>Opens the match's file, or goes on with it. An error of the disk is the caller's.</summary>
    public void BeginMatch(string folder, string matchId, PvPRole role)
    {
        if (string.IsNullOrWhiteSpace(matchId))
            throw new ArgumentException("matchId is empty", nameof(matchId));

        lock (_gate)
        {
            CloseFile();
            Directory.CreateDirectory(folder);
            var path = Path.Combine(folder, FileNameFor(matchId, role));
            _file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.Read, bufferSize: 0);
            if (_file.Length == 0)
                WriteLine(_file, Header);
            foreach (var line in _buffer)
                WriteLine(_file, line);
            _buffer.Clear();
            (MatchId, FilePath) = (matchId, path);
        }
    }

    public void EndMatch()
    {
        lock (_gate)
        {
            CloseFile();
            MatchId = null;
        }
    }

    public void Dispose() => EndMatch();

    [GeneratedRegex(@"[^\p{L}\p{Nd}\-_.]")]
    private static partial Regex NotForFileNames();

    [GeneratedRegex(@"[\t\r\n]")]
    private static partial Regex NotForFields();

    private static void WriteLine(FileStream file, string line) => file.Write(Encoding.UTF8.GetBytes(line + "\n"));

    /// <summary>A full disk ends the file, and not the match that is being logged.</summary>
    private bool TryWriteToFile(string line)
    {
        if (_file is null)
            return false;

        try
        {
            WriteLine(_file, line);
            return true;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            CloseFile();
            return false;
        }
    }

    private void Keep(string line)
    {
        if (_buffer.Count == MostBuffered)
            _buffer.Dequeue();
        _buffer.Enqueue(line);
    }

    private void CloseFile()
    {
        _file?.Dispose();
        _file = null;
    }
}
