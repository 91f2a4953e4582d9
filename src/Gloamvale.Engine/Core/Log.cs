using System.Globalization;

namespace Gloamvale.Engine.Core;

public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}

public readonly record struct LogEntry(LogKind Kind, string Text, Exception? Exception)
{
    public string Stack => Exception?.StackTrace ?? "";
}

/// <summary>Writes to the console and to a file. Any thread may call it.</summary>
public sealed class Log : IDisposable
{
    private readonly Lock _lock = new();
    private readonly HashSet<string> _said = [];
    private readonly TextWriter? _console;
    private StreamWriter? _file;

    public Log(TextWriter? console = null, string? filePath = null)
    {
        _console = console;
        if (filePath is not null)
            Open(filePath);
    }

    /// <summary>Raised on the thread that wrote the entry.</summary>
    public event Action<LogEntry>? Written;

    public void Info(string text) => Write(new(LogKind.Info, text, null));

    public void Warning(string text) => Write(new(LogKind.Warning, text, null));

    public void Error(string text) => Write(new(LogKind.Error, text, null));

    /// <summary>A failure that nobody handled. Cancellation is none, and is dropped.</summary>
    public void Exception(Exception exception, string? where = null)
    {
        if (exception is not OperationCanceledException)
            Write(new(LogKind.Exception, where is null ? exception.Message : $"{where}: {exception.Message}", exception));
    }

    /// <summary>For faults that would otherwise be reported on every frame.</summary>
    public void ErrorOnce(string text)
    {
        lock (_lock)
        {
            if (!_said.Add(text))
                return;
        }

        Error(text);
    }

    /// <summary>Calls foreign code whose failure must not stop the caller.</summary>
    public void Guard<T>(T subject, Action<T> action)
    {
        try
        {
            action(subject);
        }
        catch (Exception exception)
        {
            Exception(exception, subject?.ToString());
        }
    }

    /// <summary>Awaits foreign work whose failure must not stop the caller.</summary>
    public async Task GuardAsync(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception exception)
        {
            Exception(exception);
        }
    }

    /// <summary>Raises an event so that one failing handler doesn't keep it from the others.</summary>
    public void Raise(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guard(handler, static call => call());
    }

    /// <inheritdoc cref="Raise(Action?)"/>
    public void Raise<T>(Action<T>? handlers, T value)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guard((handler, value), static call => call.handler(call.value));
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _file?.Dispose();
            _file = null;
        }
    }

    private void Open(string path)
    {
        try
        {
            // The run before is the one a player wants to send in after a crash.
            if (File.Exists(path))
                File.Move(path, Path.ChangeExtension(path, ".previous.txt"), overwrite: true);
            _file = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, 0)) { AutoFlush = true };
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Warning($"No log file: {exception.Message}");
        }
    }

    private void Write(LogEntry entry)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {entry.Kind,-9} {entry.Text}");
        if (entry.Exception is not null)
            line += Environment.NewLine + entry.Exception;

        lock (_lock)
        {
            _console?.WriteLine(line);
            try
            {
                _file?.WriteLine(line);
            }
            catch (IOException)
            {
                // A full disk must not turn every log line into a crash.
                _file = null;
            }
        }

        Written?.Invoke(entry);
    }
}
