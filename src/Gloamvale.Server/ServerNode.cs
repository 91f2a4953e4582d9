using System.Data.Common;
using System.Net;
using Gloamvale.Server.Data;
using Gloamvale.Server.Relays;

namespace Gloamvale.Server;

/// <summary>One running server. Any number of them can stand on one database.</summary>
public sealed class ServerNode : IAsyncDisposable
{
    private const int MaxBody = 16 * 1024;

    private readonly WebApplication _app;

    private ServerNode(WebApplication app, int port, string[] addresses) => (_app, Port, Addresses) = (app, port, addresses);

    public int Port { get; }

    /// <summary>What games on other computers put into their settings: any of them, best the first.</summary>
    public string[] Addresses { get; }

    /// <exception cref="System.Net.Sockets.SocketException">The port is taken, usually by another server.</exception>
    public static async Task<ServerNode> StartAsync(ServerSettings settings, TimeProvider? time = null, ILoggerProvider? log = null)
    {
        time ??= TimeProvider.System;
        var ports = await Ports.TakeOverAsync(settings);
        settings = settings with { Port = ports.First };
        MakeFolder(settings.Data);
        File.Delete(settings.Handover);
        if (settings is { Local: false, Database: null })
            DiskReserve.Prepare(settings.Data);

        // Nobody reads the output of a server that a game has started.
        if (settings.Local)
            Console.SetOut(new StreamWriter(Path.Combine(settings.Data, $"server-{ports.First}.log")) { AutoFlush = true });

        var addresses = new WebAddresses(settings, ports, time);

        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions
        {
            EnvironmentName = Environments.Production,
            ContentRootPath = AppContext.BaseDirectory,
        });
        builder.Configuration.Sources.Clear();
        addresses.Serve(builder.WebHost, MaxBody);
        ServerServices.AddLog(builder.Logging, log);
        builder.Services.AddSingleton(settings).AddSingleton(ports.Relays).AddSingleton(time);
        ServerServices.Add(builder.Services, settings);

        var app = builder.Build();
        Configure(app);

        // Asked for first, so that an unreachable database is the error that is shown, and not a service that couldn't be made.
        app.Services.GetRequiredService<SharedKeys>();
        await app.StartAsync();
        return new ServerNode(app, ports.First, addresses.ForOthers());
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

    private static void Configure(WebApplication app)
    {
        app.Use(AnswerFailureAsync);
        var proxies = app.Services.GetRequiredService<ServerSettings>().ProxyNetworks();
        app.Use((http, next) => RefuseAsync(http, next, StatusCodes.Status403Forbidden,
            IsFromThisComputer(http, proxies) && IsFromWebPage(http.Request)));
        app.Use((http, next) => RefuseAsync(http, next, StatusCodes.Status415UnsupportedMediaType, !Input.IsUtf8(http.Request)));
        app.UseForwardedHeaders();
        app.UseRouting();
        app.UseAuthentication();
        app.UseRateLimiter();
        app.UseAuthorization();
        app.Use((http, next) =>
        {
            app.Services.GetRequiredService<IdleShutdown>().NoteActivity();
            return next(http);
        });
        app.MapGet("/health/live", () => Results.Ok()).DisableRateLimiting();
        app.MapGet("/health/ready", async (Databases databases, SharedAnswers answers, RelayNode relays) =>
            relays.IsOpen && await answers.GetAsync("ready", databases.AnswerAsync)
                ? Results.Ok()
                : Results.StatusCode(StatusCodes.Status503ServiceUnavailable)).DisableRateLimiting();
        Routes.Map(app);
    }

    private static Task RefuseAsync(HttpContext http, RequestDelegate next, int status, bool refuses)
    {
        if (!refuses)
            return next(http);
        http.Response.StatusCode = status;
        return Task.CompletedTask;
    }

    private static bool IsFromThisComputer(HttpContext http, IPNetwork[] proxies) =>
        http.Connection.RemoteIpAddress is { } address && IPAddress.IsLoopback(address)
        && !Array.Exists(proxies, proxy => proxy.Contains(address));

    /// <summary>
    /// Refuses web pages: one that the player visits could ask this computer's server through the browser, also by a name of its own that
    /// leads here. Games name this computer, and no origin.
    /// </summary>
    private static bool IsFromWebPage(HttpRequest request) =>
        request.Headers.Origin.Count > 0 && request.Headers.Origin != $"http://{request.Host}"
        || request.Host.Host != "localhost" && !(IPAddress.TryParse(request.Host.Host, out var address) && IPAddress.IsLoopback(address));

    /// <summary>A database that has failed has its line in the log already. A body that is too long or too slow needs none.</summary>
    private static async Task AnswerFailureAsync(HttpContext http, RequestDelegate next)
    {
        try
        {
            await next(http);
        }
        catch (DbException) when (!http.Response.HasStarted)
        {
            http.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        }
        catch (BadHttpRequestException wrong) when (!http.Response.HasStarted)
        {
            http.Response.StatusCode = wrong.StatusCode;
        }
    }
}
