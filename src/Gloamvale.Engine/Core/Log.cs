using System.Globalization;
using System.Runtime.CompilerServices;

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
    private readonly Dictionary<string, int> _failures = [];
    private readonly TextWriter? _console;
    private StreamWriter? _file;

    public Log(TextWriter? console = null, string? filePath = null)
    {
        _console = console;
        if (filePath is not null)
            Open(filePath);
    }

    /// <summary>Raised for every entry, on the thread that wrote it.</summary>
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
    public void Guard<T>(T subject, Action<T> action) => Guard(subject, action, static (subject, action) => action(subject));

    /// <inheritdoc cref="Guard{T}"/>
    public void Guard<T, TValue>(T subject, TValue value, Action<T, TValue> action)
    {
        try
        {
            action(subject, value);
        }
        catch (Exception exception)
        {
            // Several values in one would name the frame and not the culprit, and make each repeat look like news.
            Exception(exception, subject is Delegate or ITuple ? null : subject?.ToString());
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
            Guard(handler, value, static (call, value) => call(value));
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
        Print(entry);
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(entry);
            }
            catch (Exception exception)
            {
                Print(new LogEntry(LogKind.Exception, $"A listener of the log: {exception.Message}", exception));
            }
        }
    }

    private void Print(LogEntry entry)
    {
        lock (_lock)
        {
            var line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {entry.Kind,-9} {entry.Text}");
            if (entry.Exception is not null)
            {
                // A hook that throws in every frame would fill the disk: repeats are written ever more rarely.
                var times = _failures[entry.Text] = _failures.GetValueOrDefault(entry.Text) + 1;
                if (!int.IsPow2(times))
                    return;
                line += $"{(times > 1 ? $" ({times} times by now)" : "")}{Environment.NewLine}{entry.Exception}";
            }

            _console?.WriteLine(line);
            try
            {
                _file?.WriteLine(line);
            }
            catch (IOException)
            {
                // A full disk must not turn every log line into a crash. The next one may have room.
            }
        }
    }
}
