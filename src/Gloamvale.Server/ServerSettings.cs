using Gloamvale.Wire.Api;

namespace Gloamvale.Server;

/// <summary>Each is given as "--Name value" or as the variable GLOAMVALE_SERVER_Name, which suits those that hold a password.</summary>
public sealed record ServerSettings
{
    public const string EveryAddress = "all";

    /// <summary>For TCP and UDP; 0 takes a free one.</summary>
    public int Port { get; init; } = OnlineApi.DefaultPort;

    /// <summary>The address on which other computers are served, or "all"; without it only this computer is.</summary>
    public string? Listen { get; init; }

    /// <summary>For a server that a game starts for itself: it ends after its last player, and writes its log into its folder.</summary>
    public bool Local { get; init; }

    /// <summary>The folder for the SQLite file and the certificate.</summary>
    public string Data { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Gloamvale.Server");

    /// <summary>A connection string for PostgreSQL, in place of the file.</summary>
    public string? Database { get; init; }

    /// <summary>A database for this region's lobbies and relays alone, once one for everything no longer does.</summary>
    public string? MatchDatabase { get; init; }

    public string Region { get; init; } = "local";

    /// <summary>Where players reach this node's relays, when that isn't where they reach its web address: a name or an address.</summary>
    public string? RelayAddress { get; init; }

    /// <summary>Each has a port of its own, from <see cref="Port"/> on.</summary>
    public int RelayThreads { get; init; } = 1;

    /// <summary>A PEM file, used in place of the certificate that the server makes for itself.</summary>
    public string? Certificate { get; init; }

    public string? CertificateKey { get; init; }

    /// <summary>The addresses of balancers, separated by commas: they may say whom they speak for.</summary>
    public string Proxies { get; init; } = "";

    /// <summary>Where measurements are sent by OTLP.</summary>
    public string? Telemetry { get; init; }

    /// <summary>How long heartbeats are collected.</summary>
    internal TimeSpan HeartbeatPause { get; init; } = TimeSpan.FromSeconds(1);

    /// <exception cref="InvalidOperationException">There is no such setting, or it has no such value.</exception>
    public static ServerSettings Read(string[] arguments) =>
        new ConfigurationBuilder()
            .AddEnvironmentVariables("GLOAMVALE_SERVER_")
            .AddCommandLine([.. arguments.Index().Select(argument => Complete(argument.Item, arguments.ElementAtOrDefault(argument.Index + 1)))])
            .Build()
            .Get<ServerSettings>(options => options.ErrorOnUnknownConfiguration = true) ?? new ServerSettings();

    /// <summary>The library passes over whatever has no value.</summary>
    private static string Complete(string argument, string? next) => (argument.ToLowerInvariant(), next?.StartsWith("--", StringComparison.Ordinal) ?? true) switch
    {
        ("--listen", true) => $"--Listen={EveryAddress}",
        ("--local", true) => "--Local=true",
        (['-', '-', .. var name], true) when !name.Contains('=') => throw new InvalidOperationException($"{argument} needs a value."),
        _ => argument,
    };
}
