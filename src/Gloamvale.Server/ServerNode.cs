using System.Net;
using System.Security.Cryptography.X509Certificates;
using System.Threading.RateLimiting;
using Gloamvale.Server.Accounts;
using Gloamvale.Server.Data;
using Gloamvale.Server.Lobbies;
using Gloamvale.Server.Relays;
using Gloamvale.Wire.Api;
using Microsoft.AspNetCore.DataProtection;
using Microsoft.AspNetCore.DataProtection.KeyManagement;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.RateLimiting;
using OpenTelemetry.Metrics;

namespace Gloamvale.Server;

/// <summary>One running server. Any number of them can stand on one database.</summary>
public sealed class ServerNode : IAsyncDisposable
{
    private const int MaxBody = 16 * 1024;

    private readonly WebApplication _app;

    private ServerNode(WebApplication app, int port, string[] addresses) => (_app, Port, Addresses) = (app, port, addresses);

    public int Port { get; }

    /// <summary>What games on other computers put into their settings.</summary>
    public string[] Addresses { get; }

    /// <exception cref="System.Net.Sockets.SocketException">The port is taken, usually by another server.</exception>
    public static async Task<ServerNode> StartAsync(ServerSettings settings, TimeProvider? time = null, ILoggerProvider? log = null)
    {
        time ??= TimeProvider.System;

        var ports = Ports.Take(settings);

        MakeFolder(settings.Data);

        // Nobody reads the output of a server that a game has started.
        if (settings.Local)
            Console.SetOut(new StreamWriter(Path.Combine(settings.Data, $"server-{ports.First}.log")) { AutoFlush = true });

        var databases = Databases.Open(settings);
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions
        {
            EnvironmentName = Environments.Production,
            ContentRootPath = AppContext.BaseDirectory,
        });
        builder.Configuration.Sources.Clear();
        builder.Logging.AddFilter("Microsoft", LogLevel.Warning);

        // Warns that the keys of sessions aren't encrypted once more in the database.
        builder.Logging.AddFilter("Microsoft.AspNetCore.DataProtection", LogLevel.Error);
        if (log is not null)
            builder.Logging.ClearProviders().AddProvider(log);

        var (certificate, others) = (default(X509Certificate2), Array.Empty<IPAddress>());
        if (settings.Listen is { } listen)
            (certificate, others) = (OwnCertificate.Load(settings, time), listen == ServerSettings.EveryAddress ? OwnCertificate.Addresses() : [IPAddress.Parse(listen)]);
        builder.WebHost.UseKestrelHttpsConfiguration().UseSockets(sockets =>
        {
            var takeOthers = sockets.CreateBoundListenSocket;
            sockets.CreateBoundListenSocket = endpoint => endpoint.Equals(ports.Web.LocalEndPoint) ? ports.Web : takeOthers(endpoint);
        }).ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxBody;
            kestrel.Listen(IPAddress.Loopback, ports.First);
            foreach (var address in others)
                kestrel.Listen(address, ports.First, endpoint => endpoint.UseHttps(certificate!));
        });

        AddServices(builder.Services, settings, databases, await SharedKeys.ReadAsync(databases.Accounts), ports.Relays, time);
        var app = builder.Build();
        Configure(app);
        await app.StartAsync();
        var fingerprint = settings.Certificate is null && certificate is not null ? $"/#{OwnCertificate.Fingerprint(certificate)}" : "";
        return new ServerNode(app, ports.First, [.. others.Select(address => $"https://{new IPEndPoint(address, ports.First)}{fingerprint}")]);
    }

    public Task WaitForEndAsync() => _app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await _app.DisposeAsync();
    }

    /// <summary>It holds everybody's saves and the keys of the server, which are nothing for other users of the computer.</summary>
    private static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private static void AddServices(
        IServiceCollection services, ServerSettings settings, Databases databases, SharedKeys keys, IReadOnlyList<RelaySocket> sockets, TimeProvider time)
    {
        services.AddSingleton(settings).AddSingleton(_ => databases).AddSingleton(keys).AddSingleton(sockets).AddSingleton(time);
        services.AddSingleton<SessionTokens>().AddSingleton<PlayerAccounts>().AddSingleton<Transfers>().AddSingleton<WrongCodes>();
        services.AddSingleton<LobbyService>().AddSingleton<LobbyList>().AddSingleton<RelayService>().AddSingleton<Saves>();
        AddRounds<RelayNode>(services);
        AddRounds<Heartbeats>(services);
        AddRounds<Sweeper>(services);
        AddRounds<LastPlayer>(services);

        services.ConfigureHttpJsonOptions(json => OnlineApi.Tighten(json.SerializerOptions));
        services.AddAuthentication().AddBearerToken();
        services.AddAuthorization();
        services.AddDataProtection().SetApplicationName(Measurements.Name);
        services.AddOptions<KeyManagementOptions>().Configure<Databases>((options, all) => options.XmlRepository = new TokenKeyTable(all));
        services.AddRateLimiter(limits =>
        {
            limits.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
            limits.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, string>(LimitOf);
            limits.AddConcurrencyLimiter(Routes.Uploads, uploads => (uploads.PermitLimit, uploads.QueueLimit) = (16, 1000));
        });
        services.Configure<ForwardedHeadersOptions>(options =>
        {
            options.KnownProxies.Clear();
            options.KnownIPNetworks.Clear();
            foreach (var proxy in settings.Proxies.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                options.ForwardedHeaders = ForwardedHeaders.XForwardedFor;
                options.KnownProxies.Add(IPAddress.Parse(proxy));
            }
        });
        if (settings.Telemetry is { } address)
        {
            services.AddOpenTelemetry().WithMetrics(metrics => metrics
                .AddMeter(Measurements.Name, "Microsoft.AspNetCore.Hosting", "Npgsql")
                .AddOtlpExporter(exporter => exporter.Endpoint = new Uri(address)));
        }
    }

    private static void AddRounds<T>(IServiceCollection services) where T : Rounds =>
        services.AddSingleton<T>().AddHostedService(all => all.GetRequiredService<T>());

    private static void Configure(WebApplication app)
    {
        app.UseForwardedHeaders();
        app.UseRouting();
        app.UseAuthentication();
        app.UseRateLimiter();
        app.UseAuthorization();
        app.Use((http, next) =>
        {
            app.Services.GetRequiredService<LastPlayer>().Greet();
            return next(http);
        });
        app.MapGet("/health/live", () => Results.Ok()).DisableRateLimiting();
        app.MapGet("/health/ready", async (Databases databases) =>
            await databases.AnswerAsync() ? Results.Ok() : Results.StatusCode(StatusCodes.Status503ServiceUnavailable)).DisableRateLimiting();
        Routes.Map(app);
    }

    /// <summary>Ten requests a second for each player; who hasn't signed in counts by his address, and on this computer not at all.</summary>
    private static RateLimitPartition<string> LimitOf(HttpContext http) =>
        (Caller.IdOf(http.User) ?? Quota.Household(http.Connection.RemoteIpAddress)) is not { } who
            ? RateLimitPartition.GetNoLimiter("")
            : RateLimitPartition.GetTokenBucketLimiter(who, _ => new TokenBucketRateLimiterOptions
            {
                TokenLimit = 30,
                TokensPerPeriod = 10,
                ReplenishmentPeriod = TimeSpan.FromSeconds(1),
                AutoReplenishment = false,
            });
}
