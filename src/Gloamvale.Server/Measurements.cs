using System.Diagnostics.Metrics;

namespace Gloamvale.Server;

/// <summary>What a node counts; sent away only if an address for it is set.</summary>
public static class Measurements
{
    public const string Name = "Gloamvale.Server";

    private static readonly Meter Meter = new(Name);

    public static readonly UpDownCounter<int> Lines = Meter.CreateUpDownCounter<int>("relay.lines");
    public static readonly Counter<long> Datagrams = Meter.CreateCounter<long>("relay.datagrams");
    public static readonly Counter<long> Drops =
        Meter.CreateCounter<long>("relay.drops", description: "Datagrams that went nowhere, by reason");
    public static readonly Gauge<double> RelayLoad =
        Meter.CreateGauge<double>("relay.load", description: "How much of its core a relay's thread fills, by port");
    public static readonly Counter<long> RefusedJoins = Meter.CreateCounter<long>("lobbies.refused", description: "By reason");
    public static readonly Histogram<double> QueryTime = Meter.CreateHistogram<double>("database.time", "ms");
}
