using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Gloamvale.Server.Relays;

namespace Gloamvale.Server;

/// <summary>The ports of a server, taken before anything else: they are also the lock on its file.</summary>
internal sealed record Ports(Socket Web, IReadOnlyList<RelaySocket> Relays)
{
    private const int Tries = 20;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    public int First => Relays[0].Port;

    /// <summary>
    /// Whoever starts a server himself gets the place of a game's own with the same data, which serves this computer alone.
    /// </summary>
    /// <inheritdoc cref="Take"/>
    public static async Task<Ports> TakeOverAsync(ServerSettings settings)
    {
        var mayHaveSameData = settings is { Local: false, Database: null } && Directory.Exists(settings.Data);
        for (var began = Stopwatch.GetTimestamp(); ;)
        {
            try
            {
                return Take(settings);
            }
            catch (SocketException taken) when (taken.SocketErrorCode == SocketError.AddressAlreadyInUse
                && mayHaveSameData && Stopwatch.GetElapsedTime(began) < Patience)
            {
                File.WriteAllBytes(settings.Handover, []);
                await Task.Delay(Pause);
            }
        }
    }

    /// <exception cref="SocketException">Somebody else has one of them.</exception>
    public static Ports Take(ServerSettings settings)
    {
        for (var tries = 1; ; tries++)
        {
            var web = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            var relays = new List<RelaySocket>();
            try
            {
                web.Bind(new IPEndPoint(IPAddress.Loopback, settings.Port));
                var port = ((IPEndPoint)web.LocalEndPoint!).Port;
                for (var i = 0; i < settings.RelayThreads; i++)
                    relays.Add(new RelaySocket(settings.Listen is not null, port + i));
                return new Ports(web, relays);
            }
            catch (SocketException) when (settings.Port == 0 && tries < Tries)
            {
                // The port is free for one protocol only.
                Release();
            }
            catch
            {
                Release();
                throw;
            }

            void Release()
            {
                web.Dispose();
                relays.ForEach(relay => relay.Dispose());
            }
        }
    }
}
