using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Gloamvale.Benchmarks.Attacks.Server;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Server;

/// <param name="Rate">Datagrams a second that have come.</param>
/// <param name="Lost">The share of those that haven't.</param>
/// <param name="MostPlayers">So many a relay's thread could carry with all of its core.</param>
internal sealed record Relayed(double Rate, double Lost, double MostPlayers);

/// <summary>Matches of eight, each a host who sends everybody thirty datagrams a second, and gets as many. Every player has a port of his own.</summary>
internal sealed class RelayLoad : IDisposable
{
    public const int MatchSize = 8;

    private const int TicksPerSecond = 30;
    private const int DatagramBytes = 200;
    private const int Threads = 4;

    private readonly List<Line[]> _matches = [];
    private long _sent;
    private long _come;

    public static async Task<RelayLoad> StartAsync(Player[] players)
    {
        var load = new RelayLoad();
        await Parallel.ForEachAsync(players.Chunk(MatchSize), async (match, _) =>
        {
            var relay = await match[0].SendAsync<RelayAllocation>("relays", new NewRelay(MatchSize - 1));
            var lines = new List<Line> { await Line.OpenAsync(0, relay.Endpoints[0], relay.Pass) };
            foreach (var guest in match[1..])
            {
                var line = await guest.SendAsync<RelayLine>($"relays/{relay.JoinCode}/lines");
                lines.Add(await Line.OpenAsync(line.Line, line.Endpoints[0], line.Pass));
            }
            lock (load._matches)
                load._matches.Add([.. lines]);
        });
        return load;
    }

    public Relayed Run(TimeSpan time, Victim[] servers)
    {
        var (watch, worked) = (Stopwatch.StartNew(), servers.Sum(server => server.RelaySeconds));
        var threads = _matches.Chunk(_matches.Count / Threads + 1).Select(matches => new Thread(() => Play(matches, time))).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        worked = servers.Sum(server => server.RelaySeconds) - worked;
        var (seconds, share) = (watch.Elapsed.TotalSeconds, _come / (double)_sent);
        return new Relayed(_come / seconds, 1 - share, share * _matches.Count * MatchSize * seconds / worked);
    }

    public void Dispose()
    {
        foreach (var line in _matches.SelectMany(lines => lines))
            line.Socket.Dispose();
    }

    /// <summary>Each match has its moment within a tick, as on many computers.</summary>
    private void Play(Line[][] matches, TimeSpan time)
    {
        var (watch, datagram, sent, come) = (Stopwatch.StartNew(), new byte[DatagramBytes], 0, 0);
        datagram[0] = (byte)DatagramKind.Sealed;
        for (var turn = 0; watch.Elapsed < time; turn++)
        {
            var (tick, place) = Math.DivRem(turn, matches.Length);
            var match = matches[place];
            foreach (var guest in match.AsSpan(1))
            {
                BinaryPrimitives.WriteUInt16LittleEndian(datagram.AsSpan(1), guest.Number);
                match[0].Socket.Send(datagram);
                guest.Socket.Send(datagram);
                sent += 2;
            }
            foreach (var line in match)
            {
                if (tick % TicksPerSecond == 0)
                    line.Socket.Send(line.Pass);
                come += line.TakeAll();
            }

            var early = (turn + 1) / (double)matches.Length / TicksPerSecond - watch.Elapsed.TotalSeconds;
            if (early > 0.001)
                Thread.Sleep(TimeSpan.FromSeconds(early));
        }
        Thread.Sleep(100);
        come += matches.Sum(match => match.Sum(line => line.TakeAll()));
        Interlocked.Add(ref _sent, sent);
        Interlocked.Add(ref _come, come);
    }

    private sealed record Line(ushort Number, Socket Socket, byte[] Pass)
    {
        private readonly byte[] _buffer = new byte[DatagramBytes];

        public static async Task<Line> OpenAsync(ushort number, RelayEndpoint relay, byte[] pass)
        {
            var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            await socket.ConnectAsync(IPAddress.Parse(relay.Host), relay.Port);
            var cookie = new byte[9];
            await socket.SendAsync((byte[])[(byte)DatagramKind.Pass, .. pass, .. new byte[8]]);
            await socket.ReceiveAsync(cookie);
            byte[] withCookie = [(byte)DatagramKind.Pass, .. pass, .. cookie[1..]];
            await socket.SendAsync(withCookie);
            return new Line(number, socket, withCookie);
        }

        public int TakeAll()
        {
            var count = 0;
            while (Socket.Available > 0)
                count += Socket.Receive(_buffer) == DatagramBytes ? 1 : 0;
            return count;
        }
    }
}
