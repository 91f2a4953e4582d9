using System.ComponentModel;
using System.ComponentModel.DataAnnotations;
using System.Net;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server;

/// <summary>Each is given as "--Name value" or as the variable GLOAMVALE_SERVER_Name, which suits those that hold a password.</summary>
public sealed record ServerSettings
{
    public const string EveryAddress = "all";

    [Description("For TCP and UDP; 0 takes a free one."), Range(0, ushort.MaxValue)]
    public int Port { get; init; } = OnlineApi.DefaultPort;

    [Description("Serves other computers: at every address of this one, or at the one that is given.")]
    public string? Listen { get; init; }

    [Description("For a server that a game starts for itself: it ends after its last player, and writes its log into its folder.")]
    public bool Local { get; init; }

    [Description("The folder for the SQLite file and the certificate.")]
    public string Data { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Gloamvale.Server");

    [Description("A connection string for PostgreSQL, in place of the file.")]
    public string? Database { get; init; }

    [Description("One more for this region's lobbies and relays alone, once one for everything no longer does.")]
    public string? MatchDatabase { get; init; }

    [Description("Players are given a relay of the region that is the nearest to them.")]
    public string Region { get; init; } = "local";

    [Description("Where players reach this node's relays, when that isn't where they reach its web address: a name or an address.")]
    public string? RelayAddress { get; init; }

    [Description("Each fills one core at most, and has a port of its own, from --port on."), Range(1, 64)]
    public int RelayThreads { get; init; } = 1;

    [Description("A PEM file, used in place of the certificate that the server makes for itself.")]
    public string? Certificate { get; init; }

    [Description("The file with its key, when that is another.")]
    public string? CertificateKey { get; init; }

    [Description("Balancers, which may say whom they speak for: addresses and networks like 10.0.0.0/8, separated by commas.")]
    public string Proxies { get; init; } = "";

    [Description("How many new players one address may bring in an hour."), Range(1, int.MaxValue)]
    public int NewPlayers { get; init; } = 20;

    [Description("How many players at one address may wait for battles at the same time."), Range(1, int.MaxValue)]
    public int WaitingPlayers { get; init; } = 32;

    [Description("How many megabytes of saves one address may keep here."), Range(0, int.MaxValue)]
    public int SavesOfAddress { get; init; } = 256;

    [Description("How many megabytes of saves all players together may keep here."), Range(0, int.MaxValue)]
    public int SavesOfAll { get; init; } = 100_000;

    [Description("Minutes that a node waits for its matches when it is told to stop. It takes no new ones meanwhile."), Range(0, 24 * 60)]
    public int StopWithin { get; init; }

    [Description("Where measurements are sent by OTLP.")]
    public string? Telemetry { get; init; }

    /// <summary>A file that asks the server of a game to end, because another one waits for its port.</summary>
    internal string Handover => Path.Combine(Data, $"handover-{Port}");

    /// <summary>How long heartbeats are collected.</summary>
    internal TimeSpan HeartbeatPause { get; init; } = TimeSpan.FromSeconds(1);

    /// <exception cref="InvalidOperationException">One of them is no network.</exception>
    internal IPNetwork[] ProxyNetworks() =>
    [
        .. Proxies.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(text =>
            IPNetwork.TryParse(text, out var network) ? network
            : IPAddress.TryParse(text, out var address) ? new IPNetwork(address, 8 * address.GetAddressBytes().Length)
            : throw new InvalidOperationException($"--proxies: \"{text}\" is neither an address nor a network like 10.0.0.0/8.")),
    ];
}
