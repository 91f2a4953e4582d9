using System.Net;
using System.Net.Sockets;
using Gloamvale.Server.Data;

namespace Gloamvale.Server;

/// <summary>
/// Those who ask from one address: a flat, a school, a LAN party. Accounts cost nothing, so what one player could do with many is limited
/// for his household. The newer addresses come in ranges, of which a household has one, and often 256 of them: its site.
/// </summary>
public static class Household
{
    private const int RangeLength = 8;
    private const int SiteLength = 7;

    /// <returns>A name that doesn't tell the address; null on this computer, whose players are only in each other's way.</returns>
    public static string? Of(HttpContext http) => AddressOf(http) is { } address ? NameOf(http, address, RangeLength) : null;

    /// <returns>The same for its site; null for an older address, which has none.</returns>
    public static string? SiteOf(HttpContext http) =>
        AddressOf(http) is { AddressFamily: AddressFamily.InterNetworkV6 } address ? NameOf(http, address, SiteLength) : null;

    private static IPAddress? AddressOf(HttpContext http) => http.Connection.RemoteIpAddress switch
    {
        null => null,
        var address when IPAddress.IsLoopback(address) => null,
        { IsIPv4MappedToIPv6: true } address => address.MapToIPv4(),
        var address => address,
    };

    private static string NameOf(HttpContext http, IPAddress address, int length)
    {
        var bytes = address.GetAddressBytes();
        var range = address.AddressFamily == AddressFamily.InterNetworkV6 ? bytes.AsSpan(0, length) : bytes;
        return http.RequestServices.GetRequiredService<SharedKeys>().NameOf(range);
    }
}
