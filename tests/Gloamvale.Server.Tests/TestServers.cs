using System.Collections.Concurrent;
using System.Data.Common;
using System.Net;
using Dapper;
using Gloamvale.Server.Relays;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging;
using Npgsql;

namespace Gloamvale.Server.Tests;

/// <summary>The servers of a class of tests, one for each database, all by one clock.</summary>
public sealed class TestServers : IAsyncLifetime
{
    private readonly ConcurrentDictionary<string, Lazy<Task<ServerNode>>> _nodes = [];
    private readonly ConcurrentDictionary<string, string?> _addresses = [];
    private readonly TempFolder _folder = new();

    public SettableTime Time { get; } = new();

    public LogOfAll Log { get; } = new();

    public Task<ServerNode> On(string database) => _nodes.GetOrAdd(database, _ => new(() => StartAsync(database))).Value;

    public async Task<Player> PlayerOn(string database)
    {
        var player = await Player.SignInAsync((await On(database)).Port);

        // After a leap of the clock the node is missed until it next says that it is there.
        while (await player.TryAsync(HttpMethod.Get, "/health/ready") != HttpStatusCode.OK)
            await Task.Delay(50);
        return player;
    }

    public async Task<Player[]> PlayersOn(string database, int count) =>
        await Task.WhenAll(Enumerable.Range(0, count).Select(_ => PlayerOn(database)));

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task DisposeAsync()
    {
        foreach (var node in _nodes.Values)
            await (await node.Value).DisposeAsync();
        _folder.Dispose();
    }

    /// <returns>The address of a new, empty database.</returns>
    public static async Task<string> MakePostgresAsync()
    {
        var name = $"test{Guid.NewGuid():N}";
        await using var connection = new NpgsqlConnection(EachDatabaseAttribute.Postgres);
        await connection.OpenAsync();
        await using var command = new NpgsqlCommand($"CREATE DATABASE {name}", connection);
        await command.ExecuteNonQueryAsync();
        return new NpgsqlConnectionStringBuilder(EachDatabaseAttribute.Postgres) { Database = name }.ConnectionString;
    }

    public async Task ExecuteAsync(string database, string sql)
    {
        await using DbConnection connection = _addresses[database] is { } address
            ? new NpgsqlConnection(address)
            : new SqliteConnection($"Data Source={Path.Combine(_folder[database], "server.db")}");
        await connection.ExecuteAsync(sql);
    }

    private async Task<ServerNode> StartAsync(string database)
    {
        _addresses[database] = database == "PostgreSQL" ? await MakePostgresAsync() : null;
        var settings = new ServerSettings
        {
            Port = 0,
            Data = _folder[database],
            HeartbeatPause = TimeSpan.Zero,
            Proxies = "127.0.0.1",
            Database = _addresses[database],
        };
        var node = await ServerNode.StartAsync(settings, Time, Log);

        // A node gives no lines before that.
        Time.Now += LineNumbers.Stretch;
        return node;
    }
}

/// <summary>Everything that servers have logged, down to the least.</summary>
public sealed class LogOfAll : ILoggerProvider, ILogger
{
    public ConcurrentQueue<string> Lines { get; } = [];

    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => true;

    public void Log<TState>(LogLevel level, EventId id, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
        Lines.Enqueue($"{level}: {formatter(state, exception)} {exception}");

    public void Dispose()
    {
    }
}
