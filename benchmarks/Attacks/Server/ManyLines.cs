using System.Net.Sockets;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class ManyLines : IAttack
{
    private const int Lines = 12;
    private const int Matches = 60;
    private const int Seconds = 3;

    public string Attempt => $"A player joins one match by {Lines} lines, and hosts {Matches} others by old passes";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        using var host = await server.SignInAsync(household: 1);
        using var attacker = await server.SignInAsync(household: 2);
        var match = await host.SendAsync<RelayAllocation>("relays", new NewRelay(15));

        // A node gives no lines in its first seconds, and later only a few a second.
        await Task.Delay(TimeSpan.FromSeconds(3.5));
        List<byte[]> guests = [], hosts = [];
        while (guests.Count < Lines)
            guests.Add((await attacker.SendAsync<RelayLine>($"relays/{match.JoinCode}/lines", pause: 1000)).Pass);
        while (hosts.Count < Matches)
            hosts.Add((await attacker.SendAsync<RelayAllocation>("relays", new NewRelay(15))).Pass);

        var open = new List<int>();
        foreach (var passes in (List<byte[]>[])[guests, hosts])
        {
            var answers = await Task.WhenAll(passes.Select(pass => HoldAsync(match.Endpoints[0].Port, pass)));
            open.Add(answers.Count(isOpen => isOpen));
        }
        return new Outcome(open is [1, 1], $"{open[0]} of the lines and {open[1]} of the others stay open");
    }

    /// <returns>Whether the relay still takes the pass at the end.</returns>
    private static async Task<bool> HoldAsync(int port, byte[] pass)
    {
        using var socket = new UdpClient("127.0.0.1", port);
        byte[] cookie = new byte[8], answer = [];
        for (var i = 0; i < 5 * Seconds; i++, await Task.Delay(200))
        {
            await socket.SendAsync((byte[])[(byte)DatagramKind.Pass, .. pass, .. cookie]);
            using var patience = new CancellationTokenSource(200);
            try
            {
                answer = (await socket.ReceiveAsync(patience.Token)).Buffer;
            }
            catch (OperationCanceledException)
            {
                answer = [];
            }
            if (answer is [(byte)DatagramKind.Cookie, .. var given])
                cookie = given;
        }
        return answer is [(byte)DatagramKind.Status, ..];
    }
}
