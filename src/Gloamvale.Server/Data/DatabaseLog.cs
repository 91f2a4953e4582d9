using System.Data.Common;
using Npgsql;

namespace Gloamvale.Server.Data;

/// <summary>Tells of a database that is lost or too busy, with a line a second at most, however many requests suffer.</summary>
public sealed class DatabaseLog(ILogger<DatabaseLog> log, TimeProvider time)
{
    private static readonly TimeSpan LongWait = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    private readonly Lock _lock = new();
    private TimeSpan _next;

    public void Failed(DbException failure)
    {
        // What doesn't pass by itself may be our own mistake, which its trace helps to find.
        var reason = failure is PostgresException { MessageText: var text } ? text : failure.Message;
        if (MaySpeak())
            log.LogError(failure.IsTransient ? null : failure, "The database has failed: {Reason}", reason);
    }

    public void Waited(TimeSpan wait)
    {
        if (wait > LongWait && MaySpeak())
            log.LogWarning(
                "No connection to the database was free for {Seconds:F1} s. This node may have more by "
                + "\"Maximum Pool Size\" in its connection string.",
                wait.TotalSeconds);
    }

    private bool MaySpeak()
    {
        lock (_lock)
        {
            var now = time.GetElapsedTime(0);
            if (now < _next)
                return false;
            _next = now + Pause;
            return true;
        }
    }
}
