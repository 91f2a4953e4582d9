using Npgsql;

namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>Nodes that are one server.</summary>
internal sealed class Cluster(Victim[] nodes, int relaysOfEach) : IDisposable
{
    public IEnumerable<int> RelayPorts => nodes.SelectMany(node => Enumerable.Range(node.Port, relaysOfEach));

    /// <param name="postgres">Where several of them find each other.</param>
    /// <param name="nodes">How many.</param>
    /// <param name="relaysOfEach">Their threads.</param>
    public static async Task<Cluster> StartAsync(string? postgres, int nodes, int relaysOfEach)
    {
        List<string> settings = ["--relayThreads", $"{relaysOfEach}"];
        if (nodes > 1)
            settings.AddRange(["--database", await MakeDatabaseAsync(postgres!)]);
        return new(await Task.WhenAll(Enumerable.Range(0, nodes).Select(_ => Victim.StartAsync([.. settings]))), relaysOfEach);
    }

    public static async Task<string> MakeDatabaseAsync(string postgres)
    {
        var name = $"benchmark{Guid.NewGuid():N}";
        await using var connection = new NpgsqlConnection(postgres);
        await connection.OpenAsync();
        await using var command = new NpgsqlCommand($"CREATE DATABASE {name}", connection);
        await command.ExecuteNonQueryAsync();
        return new NpgsqlConnectionStringBuilder(postgres) { Database = name }.ConnectionString;
    }

    /// <summary>Neighbours ask different nodes.</summary>
    public Task<Player> SignInAsync(int household) => nodes[household % nodes.Length].SignInAsync(household);

    public void Dispose() => Array.ForEach(nodes, node => node.Dispose());
}
