namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>An attack that is tried on a server with one relay, on one with four, and on three nodes.</summary>
internal abstract class ClusterAttack : IAttack
{
    public abstract string Attempt { get; }

    public async Task<Outcome> RunAsync()
    {
        var outcomes = await Task.WhenAll(
            TryOnAsync("one relay", nodes: 1, relays: 1), TryOnAsync("four", nodes: 1, relays: 4),
            TryOnAsync("three nodes", nodes: 3, relays: 1));
        var texts = outcomes.GroupBy(outcome => outcome.Text, outcome => outcome.Where)
            .Select(same => $"on {string.Join(", ", same)}: {same.Key}");
        return new Outcome(outcomes.All(outcome => outcome.IsWithstood), string.Join("; ", texts));
    }

    protected abstract Task<Outcome> RunAsync(Cluster server);

    private async Task<(string Where, bool IsWithstood, string Text)> TryOnAsync(string where, int nodes, int relays)
    {
        var postgres = Environment.GetEnvironmentVariable("TEST_POSTGRES");
        if (nodes > 1 && postgres is null)
            return (where, true, "not tried, it needs tests/with-postgres");
        using var server = await Cluster.StartAsync(postgres, nodes, relays);
        var outcome = await RunAsync(server);
        return (where, outcome.IsWithstood, outcome.Text);
    }
}
