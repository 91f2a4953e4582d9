/*
 * Subscribes to the log on construction and collects its entries as coloured LogItems until
 * Dispose unsubscribes.
 */
namespace Gloamvale.Game.Ui.Cheats;

public readonly record struct LogItem(LogKind Type, string LogString, string StackTrace)
{
    public string GetText(bool withStackTrace) => withStackTrace ? LogString + Environment.NewLine + StackTrace : LogString;
}

/// <summary>Keeps what the main thread logs from its first use on, tinted by severity.</summary>
public sealed class DebugLogReceiverHolder : IDisposable
{
    public const int MaxLogs = 2048;

    private readonly Log _log;
    /// <summary>
    /// The constructing thread counts as the main one, so the holder must be created there.
    /// </summary>
    private readonly int _mainThread = Environment.CurrentManagedThreadId;

    public DebugLogReceiverHolder(Log log)
    {
        _log = log;
        log.Written += Receive;
    }

    public List<LogItem> Logs { get; } = [];

    public void Dispose() => _log.Written -= Receive;

    private void Receive(LogEntry entry)
    {
        // Entries from other threads are dropped, as the list has no lock.
        if (Environment.CurrentManagedThreadId != _mainThread)
            return;
        // A full list is emptied at once: entry 2049 becomes the only one.
        if (Logs.Count >= MaxLogs)
            Logs.Clear();

        var color = entry.Kind switch
        {
            LogKind.Info => "black",
            LogKind.Warning => "yellow",
            _ => "red",
        };
        Logs.Add(new LogItem(entry.Kind, $"<color={color}>{entry.Text}</color>", $"<color={color}>{entry.Stack}</color>"));
    }
}
