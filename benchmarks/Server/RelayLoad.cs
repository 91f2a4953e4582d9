using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Gloamvale.Benchmarks.Attacks.Server;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Server;

/// <param name="Rate">Datagrams a second that have arrived.</param>
/// <param name="Lost">The share of those sent that were lost.</param>
/// <param name="Filled">The load of the relays' threads, together, in cores.</param>
internal sealed record Relayed(double Rate, double Lost, double Filled);

/// <summary>
/// Matches of eight. Each host sends thirty datagrams a second to every guest, and gets as many from him. Every player has his own port.
/// </summary>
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
            var lines = new List<Line> { Line.Open(0, relay.Endpoints[0], relay.Pass) };
            foreach (var guest in match[1..])
            {
                var line = await guest.SendAsync<RelayLine>($"relays/{relay.JoinCode}/lines");
                lines.Add(Line.Open(line.Line, line.Endpoints[0], line.Pass));
            }
            lock (load._matches)
                load._matches.Add([.. lines]);
        });
        return load;
    }

    /// <param name="players">How many of the players take part.</param>
    public Relayed Run(int players, TimeSpan time, Victim[] servers)
    {
        (_sent, _come) = (0, 0);
        var matches = _matches.Take(players / MatchSize).ToArray();
        var worked = servers.Sum(server => server.RelaySeconds);
        var threads = matches.Chunk(matches.Length / Threads + 1).Select(part => new Thread(() => Play(part, time))).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        worked = servers.Sum(server => server.RelaySeconds) - worked;
        return new Relayed(_come / time.TotalSeconds, 1 - _come / (double)_sent, worked / time.TotalSeconds);
    }

    public void Dispose()
    {
        foreach (var line in _matches.SelectMany(lines => lines))
            line.Socket.Dispose();
    }

    /// <summary>Plays some of the matches. Their datagrams are spread over each tick, as those of many computers would be.</summary>
    private void Play(Line[][] matches, TimeSpan time)
    {
        var (datagram, sent, come) = (new byte[DatagramBytes], 0, 0);
        datagram[0] = (byte)DatagramKind.Sealed;

        // The relay may have closed lines that were silent since the last run.
        foreach (var line in matches.SelectMany(match => match))
            line.Socket.Send(line.Pass);
        Thread.Sleep(100);

        var (watch, next) = (Stopwatch.StartNew(), 0.0);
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
                if ((tick + place) % TicksPerSecond == 0)
                    line.Socket.Send(line.Pass);
                come += line.TakeAll();
            }

            // A thread that was held up doesn't catch up, as it would send for many players at once.
            next = Math.Max(next + 1.0 / matches.Length / TicksPerSecond, watch.Elapsed.TotalSeconds - 0.005);
            var early = next - watch.Elapsed.TotalSeconds;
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

        /// <summary>
        /// Makes no asynchronous call on the socket, not even for the cookie: after one, .NET is woken for each datagram, which takes time
        /// from the relay's thread.
        /// </summary>
        public static Line Open(ushort number, RelayEndpoint relay, byte[] pass)
        {
            var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            socket.Connect(IPAddress.Parse(relay.Host), relay.Port);
            var cookie = new byte[9];
            socket.Send(ShownPass.With(pass, new byte[8]));
            socket.Receive(cookie);
            var withCookie = ShownPass.With(pass, cookie.AsSpan(1));
            socket.Send(withCookie);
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
