using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class SlowUploads : IAttack
{
    private const int Ranges = 25;
    private const int UploadsOfEach = 4;

    private const double MostMegabytes = 200;

    public string Attempt =>
        $"{Ranges * UploadsOfEach} accounts in {Ranges} ranges of a home's addresses each upload a save of 1 MB, "
        + "its end a few bytes a second";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync("--newPlayers", $"{Ranges * UploadsOfEach}");
        using var honest = await server.SignInAsync(household: 2);
        var cables = await Task.WhenAll(Enumerable.Range(0, Ranges * UploadsOfEach).Select(async i =>
        {
            using var attacker = await Player.SignInAsync(server.Port, Victim.AddressInHome(i % Ranges));
            var cable = new TcpClient("127.0.0.1", server.Port);
            await cable.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
                $"PUT /v1/saves/progress HTTP/1.1\r\nHost: "
                + $"127.0.0.1\r\n{attacker.Http.DefaultRequestHeaders}Content-Length: {1 << 20}\r\n\r\n"));
            return cable;
        }));
        var before = server.Megabytes;
        var trickle = Task.WhenAll(cables.Select(async cable =>
        {
            await cable.GetStream().WriteAsync(new byte[1_000_000]);
            for (var i = 0; i < 40; i++, await Task.Delay(250))
                await cable.GetStream().WriteAsync(new byte[500]);
        }));
        await Task.Delay(1000);
        var watch = Stopwatch.StartNew();
        var answer = await honest.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[1 << 20]));
        var (milliseconds, most) = (watch.ElapsedMilliseconds, server.Megabytes);
        foreach (var cable in cables)
            cable.Dispose();
        await Task.WhenAny(trickle);
        return new Outcome(answer == HttpStatusCode.NoContent && milliseconds < 3000 && most < MostMegabytes,
            $"somebody else's save of 1 MB takes {milliseconds} ms, and the server grows from {before:0} to {most:0} MB");
    }
}
