using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class SlowUploads : IAttack
{
    private const int Ranges = 25;
    private const int UploadsOfEach = 4;

    public string Attempt =>
        $"{Ranges * UploadsOfEach} accounts in {Ranges} ranges of a home's addresses each upload a save of 16 MB, a few bytes a second";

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
                + $"127.0.0.1\r\n{attacker.Http.DefaultRequestHeaders}Content-Length: {16 << 20}\r\n\r\n"));
            return cable;
        }));
        var trickle = Task.Run(async () =>
        {
            for (var i = 0; i < 40; i++, await Task.Delay(250))
            {
                foreach (var cable in cables.Where(cable => cable.Connected))
                    await cable.GetStream().WriteAsync(new byte[500]);
            }
        });
        await Task.Delay(1000);
        var watch = Stopwatch.StartNew();
        var answer = await honest.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[1 << 20]));
        var milliseconds = watch.ElapsedMilliseconds;
        foreach (var cable in cables)
            cable.Dispose();
        await Task.WhenAny(trickle);
        return new Outcome(answer == HttpStatusCode.NoContent
            && milliseconds < 3000, $"somebody else's save of 1 MB takes {milliseconds} ms");
    }
}
