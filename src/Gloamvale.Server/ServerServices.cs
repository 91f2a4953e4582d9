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
using OpenTelemetry.Resources;

namespace Gloamvale.Server;

/// <summary>What a node consists of, and its rules for everybody who asks it something.</summary>
internal static class ServerServices
{
    public static void Add(IServiceCollection services, ServerSettings settings)
    {
        services.AddSingleton<DatabaseLog>().AddSingleton(all => Databases.Open(settings, all.GetRequiredService<DatabaseLog>()));
        services.AddSingleton(all => SharedKeys.ReadAsync(all.GetRequiredService<Databases>().Accounts).GetAwaiter().GetResult());
        services.AddTransient<Turns>().AddSingleton<SessionTokens>().AddSingleton<PlayerAccounts>().AddSingleton<Transfers>();
        services.AddSingleton<LobbyAdmission>().AddSingleton<LobbyService>().AddSingleton<LobbyList>().AddSingleton<RelayService>();
        services.AddSingleton<SharedAnswers>().AddSingleton<SaveCapacity>().AddSingleton<Saves>();
        AddPeriodic<RelayNode>(services);
        AddPeriodic<HostWatch>(services);
        AddPeriodic<GuestWatch>(services);
        AddPeriodic<Heartbeats>(services);
        AddPeriodic<Sweeper>(services);
        AddPeriodic<IdleShutdown>(services);

        services.Configure<HostOptions>(host => host.ShutdownTimeout += TimeSpan.FromMinutes(settings.StopWithin));
        services.ConfigureHttpJsonOptions(json => OnlineApi.Tighten(json.SerializerOptions));
        services.AddAuthentication().AddBearerToken();
        services.AddAuthorization();
        services.AddDataProtection().SetApplicationName(Measurements.Name);
        services.AddOptions<KeyManagementOptions>().Configure<Databases>((options, all) => options.XmlRepository = new TokenKeyTable(all));
        services.AddRateLimiter(limits =>
        {
            limits.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
            limits.GlobalLimiter = PartitionedRateLimiter.CreateChained(
                PerSecond(10, http => Caller.IdOf(http.User) ?? Household.Of(http)),
                PerSecond(40, http => Caller.IdOf(http.User) is null ? Household.SiteOf(Household.Of(http)) : null));
        });
        var proxies = settings.ProxyNetworks();
        services.Configure<ForwardedHeadersOptions>(options =>
        {
            options.KnownProxies.Clear();
            options.KnownIPNetworks.Clear();
            options.ForwardedHeaders = proxies.Length > 0 ? ForwardedHeaders.XForwardedFor : ForwardedHeaders.None;
            Array.ForEach(proxies, options.KnownIPNetworks.Add);
        });
        if (settings.Telemetry is { } address)
        {
            var node = $"{Environment.MachineName}:{settings.Port}";
            services.AddOpenTelemetry().ConfigureResource(resource => resource.AddService(Measurements.Name, serviceInstanceId: node))
                .WithMetrics(metrics => metrics
                .AddMeter(Measurements.Name, "Microsoft.AspNetCore.Hosting", "Npgsql", "System.Runtime")
                .AddOtlpExporter(exporter => exporter.Endpoint = new Uri(address)));
        }
    }

    public static void AddLog(ILoggingBuilder logging, ILoggerProvider? own)
    {
        logging.AddSimpleConsole(console =>
            (console.SingleLine, console.UseUtcTimestamp, console.TimestampFormat) = (true, true, "yyyy-MM-dd HH:mm:ss'Z' "));

        // Below a warning the framework writes down paths, and with them codes.
        logging.AddFilter("Microsoft", LogLevel.Warning);

        // Warns that the keys of sessions aren't encrypted once more in the database.
        logging.AddFilter("Microsoft.AspNetCore.DataProtection", LogLevel.Error);
        if (own is not null)
            logging.ClearProviders().AddProvider(own);
    }

    private static void AddPeriodic<T>(IServiceCollection services) where T : PeriodicService =>
        services.AddSingleton<T>().AddHostedService(all => all.GetRequiredService<T>());

    /// <summary>So many requests a second on average, and three times as many at once.</summary>
    /// <param name="requests">The limit.</param>
    /// <param name="who">For whom it holds. Null has none.</param>
    private static PartitionedRateLimiter<HttpContext> PerSecond(int requests, Func<HttpContext, string?> who) =>
        PartitionedRateLimiter.Create<HttpContext, string>(http => who(http) is not { } key
            ? RateLimitPartition.GetNoLimiter("")
            : RateLimitPartition.GetTokenBucketLimiter(key, _ => new TokenBucketRateLimiterOptions
            {
                TokenLimit = 3 * requests,
                TokensPerPeriod = requests,
                ReplenishmentPeriod = TimeSpan.FromSeconds(1),
                AutoReplenishment = false,
            }));
}
