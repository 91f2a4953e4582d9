using System.Data.Common;
using System.Diagnostics;
using Dapper;
using Microsoft.Data.Sqlite;
using Npgsql;

namespace Gloamvale.Server.Data;

/// <summary>
/// SQLite or PostgreSQL behind the same SQL. A change is one transaction, which begins by locking the row that decides about it, so the
/// code after that reads and writes as if it were alone.
/// </summary>
public sealed class Database : IAsyncDisposable
{
    // A few of these together stay below the hundred connections that PostgreSQL allows if nobody tells it more. After five seconds without
    // one the request fails: games don't wait longer either.
    private const string PostgresDefaults = "Maximum Pool Size=24;Timeout=5";

    /// <summary>Saves leave so much of the disk free: lobbies, relays and deletions need it.</summary>
    private const long KeptFree = 200 << 20;

    private readonly DbDataSource _source;
    private readonly DatabaseLog _log;
    private readonly bool _isSqlite;
    private readonly string? _waitForDisk;
    private readonly string? _leaveToDisk;

    // SQLite has one writer at a time, and lets those that wait for their turn try again and again without an order.
    private readonly SemaphoreSlim? _turn;

    private Database(DbDataSource source, bool isSqlite, DatabaseLog log)
    {
        (_source, _isSqlite, _log) = (source, isSqlite, log);
        if (isSqlite)
            (_waitForDisk, _leaveToDisk, _turn) = ("PRAGMA synchronous = FULL", "PRAGMA synchronous = NORMAL", new SemaphoreSlim(1));
        else
            (_waitForDisk, ForUpdate) = ("SET synchronous_commit = on", " FOR UPDATE");
    }

    /// <summary>Ends a SELECT whose rows the rest of the transaction decides about.</summary>
    public string ForUpdate { get; } = "";

    /// <summary>Says in SQL that a value is one of a parameter's, which Dapper hands over to PostgreSQL as an array.</summary>
    public string OneOf(string parameter) => _isSqlite ? $"IN {parameter}" : $"= ANY({parameter})";

    /// <summary>Until the end of the change no other one goes past here with the same name: for what is decided by counting rows.</summary>
    public Task LockAsync(DbConnection db, string name) =>
        _isSqlite ? Task.CompletedTask : db.ExecuteAsync("SELECT pg_advisory_xact_lock(hashtextextended(@name, 0))", new { name });

    /// <summary>Whether the disk can take in so much, and still has room for everything else. PostgreSQL looks after its own.</summary>
    public async Task<bool> HasRoomAsync(DbConnection db, long bytes)
    {
        if (!_isSqlite)
            return true;
        var ownFree = await db.ExecuteScalarAsync<long>("SELECT freelist_count * page_size FROM pragma_freelist_count, pragma_page_size");

        // It is written twice: first into the log.
        return new DriveInfo(Path.GetDirectoryName(Path.GetFullPath(db.DataSource))!).AvailableFreeSpace >= KeptFree
            + bytes + Math.Max(0, bytes - ownFree);
    }

    public static Database OpenFile(string path, DatabaseLog log) =>
        new(SqliteFactory.Instance.CreateDataSource(Schema.ApplyToFile(path)), isSqlite: true, log);

    public static Database OpenPostgres(string address, DatabaseLog log)
    {
        // A crash may lose the last second of what nobody asked to keep; waiting for the disk would be the first thing to
        // limit the service.
        var passing = new NpgsqlConnectionStringBuilder($"{PostgresDefaults};{address}") { Options = "-c synchronous_commit=off" };
        Schema.ApplyToPostgres(address);
        return new Database(NpgsqlDataSource.Create(passing), isSqlite: false, log);
    }

    public async Task<T> ReadAsync<T>(Func<DbConnection, Task<T>> read)
    {
        for (var isLast = false; ; isLast = true)
        {
            try
            {
                return await AskAsync(read);
            }
            catch (DbException failure) when (isLast || !failure.IsTransient)
            {
                _log.Failed(failure);
                throw;
            }
            catch (DbException)
            {
                // The database was started anew, or two changes were in each other's way. Every call may be repeated, so this one is.
            }
        }
    }

    /// <summary>For what may be lost with the last second before the database's machine fails: lobbies, relays, codes.</summary>
    public Task<T> ChangeAsync<T>(Func<DbConnection, Task<T>> change) => WriteAsync(_leaveToDisk, change);

    /// <summary>Ends when the change is on the disk.</summary>
    public Task<T> KeepAsync<T>(Func<DbConnection, Task<T>> change) => WriteAsync(_waitForDisk, change);

    public async ValueTask DisposeAsync()
    {
        await _source.DisposeAsync();
        SqliteConnection.ClearAllPools();
        _turn?.Dispose();
    }

    private async Task<T> AskAsync<T>(Func<DbConnection, Task<T>> question)
    {
        var start = Stopwatch.GetTimestamp();
        await using var connection = await _source.OpenConnectionAsync();
        _log.Waited(Stopwatch.GetElapsedTime(start));
        var result = await question(connection);
        Measurements.QueryTime.Record(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        return result;
    }

    private async Task<T> WriteAsync<T>(string? prepare, Func<DbConnection, Task<T>> change)
    {
        if (_turn is not null)
            await _turn.WaitAsync();
        try
        {
            return await ReadAsync(async connection =>
            {
                if (prepare is not null)
                    await connection.ExecuteAsync(prepare);
                await using var transaction = await connection.BeginTransactionAsync();
                var result = await change(connection);
                await transaction.CommitAsync();
                return result;
            });
        }
        finally
        {
            _turn?.Release();
        }
    }
}

/// <summary>Who the players are and what they keep, and what they play: one database until a region's matches need their own.</summary>
public sealed record Databases(Database Accounts, Database Matches) : IAsyncDisposable
{
    public IEnumerable<Database> All => Matches == Accounts ? [Accounts] : [Accounts, Matches];

    public static Databases Open(ServerSettings settings, DatabaseLog log)
    {
        var accounts = settings.Database is { } address
            ? Database.OpenPostgres(address, log)
            : Database.OpenFile(Path.Combine(settings.Data, "server.db"), log);
        return new Databases(accounts, settings.MatchDatabase is { } own ? Database.OpenPostgres(own, log) : accounts);
    }

    public async Task<bool> AnswerAsync()
    {
        try
        {
            foreach (var database in All)
                await database.ReadAsync(db => db.ExecuteScalarAsync<int>("SELECT COUNT(*) FROM Nodes"));
            return true;
        }
        catch (DbException)
        {
            return false;
        }
    }

    public async ValueTask DisposeAsync()
    {
        foreach (var database in All)
            await database.DisposeAsync();
    }
}
