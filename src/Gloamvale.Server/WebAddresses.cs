using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Gloamvale.Server;

/// <summary>Where requests are taken: plainly from this computer, and by HTTPS from others if they are served.</summary>
internal sealed class WebAddresses(ServerSettings settings, Ports ports, TimeProvider time)
{
    /// <summary>There the port answers plainly.</summary>
    private const string ThisComputerAlone = "127.0.0.1";

    private readonly IPAddress[] _others = settings.Listen switch
    {
        null => [],
        ServerSettings.EveryAddress => OfThisComputer(),
        ThisComputerAlone => [],
        var one => [IPAddress.Parse(one)],
    };

    private readonly X509Certificate2? _certificate = settings.Listen is null ? null : ServerCertificate.Load(settings, time);

    /// <summary>As other computers need them. Games know a certificate that nobody vouches for by the fingerprint at the end.</summary>
    public string[] ForOthers()
    {
        var fingerprint = settings.Certificate is null ? $"/#{_certificate?.GetCertHashString(HashAlgorithmName.SHA256)}" : "";
        return [.. _others.Select(address => $"https://{new IPEndPoint(address, ports.First)}{fingerprint}")];
    }

    public void Serve(IWebHostBuilder web, long maxBody) => web
        .UseKestrelHttpsConfiguration()
        .UseSockets(sockets =>
        {
            // So much of a save is in memory while it waits for its turn.
            sockets.MaxReadBufferSize = 64 * 1024;
            var takeOthers = sockets.CreateBoundListenSocket;
            sockets.CreateBoundListenSocket = endpoint => endpoint.Equals(ports.Web.LocalEndPoint) ? ports.Web : takeOthers(endpoint);
        })
        .ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;

            // By a newer protocol one connection brings many saves, each with more of it in memory.
            kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Protocols = HttpProtocols.Http1);
            kestrel.Limits.MaxRequestBodySize = maxBody;
            kestrel.Listen(IPAddress.Loopback, ports.First);
            foreach (var address in _others)
                kestrel.Listen(address, ports.First, endpoint => endpoint.UseHttps(_certificate!));
        });

    /// <summary>First the one that is most likely to be reached: others are those of virtual machines, or change every day.</summary>
    private static IPAddress[] OfThisComputer() =>
    [
        .. from card in NetworkInterface.GetAllNetworkInterfaces()
           where card.OperationalStatus == OperationalStatus.Up
           let network = card.GetIPProperties()
           from own in network.UnicastAddresses
           where !IPAddress.IsLoopback(own.Address) && !own.Address.IsIPv6LinkLocal
           orderby network.GatewayAddresses.Count == 0, own.Address.AddressFamily != AddressFamily.InterNetwork
           select own.Address,
    ];
}
