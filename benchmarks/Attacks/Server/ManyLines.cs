using System.Net.Sockets;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class ManyLines : IAttack
{
    private const int Lines = 25;
    private const int Matches = 60;

    public string Attempt => $"A player joins one match by {Lines} lines, and hosts {Matches} others by old passes";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        using var host = await server.SignInAsync(household: 1);
        using var attacker = await server.SignInAsync(household: 2);
        var match = await host.SendAsync<RelayAllocation>("relays", new NewRelay(15));
        var guests = new List<byte[]>();
        for (var i = 0; i < Lines; i++)
            guests.Add((await attacker.SendAsync<RelayLine>($"relays/{match.JoinCode}/lines")).Pass);
        var hosts = new List<byte[]>();
        for (var i = 0; i < Matches; i++)
            hosts.Add((await attacker.SendAsync<RelayAllocation>("relays", new NewRelay(15))).Pass);

        var sockets = guests.Concat(hosts).Select(_ => new UdpClient("127.0.0.1", match.Endpoints[0].Port)).ToList();
        var cookies = new byte[sockets.Count][];
        int[] open = [0, 0];
        for (var round = 0; round < 3; round++)
        {
            open = [0, 0];
            foreach (var (i, pass) in guests.Concat(hosts).Index())
            {
                cookies[i] ??= (await TellAsync(sockets[i], pass, new byte[8]))?[1..] ?? new byte[8];
                open[i < Lines ? 0 : 1] += await TellAsync(sockets[i], pass, cookies[i]) is [(byte)DatagramKind.Status, ..] ? 1 : 0;
            }
        }

        sockets.ForEach(socket => socket.Dispose());
        return new Outcome(open is [<= 1, <= 1], $"{open[0]} of the lines and {open[1]} of the others stay open");
    }

    private static async Task<byte[]?> TellAsync(UdpClient socket, byte[] pass, byte[] cookie)
    {
        using var patience = new CancellationTokenSource(100);
        try
        {
            await socket.SendAsync((byte[])[(byte)DatagramKind.Pass, .. pass, .. cookie], patience.Token);
            return (await socket.ReceiveAsync(patience.Token)).Buffer;
        }
        catch (OperationCanceledException)
        {
            return null;
        }
    }
}
