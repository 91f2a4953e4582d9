using System.Net;
using System.Net.Sockets;
using Gloamvale.Server.Data;

namespace Gloamvale.Server;

/// <summary>
/// Those who ask from one address: a flat, a school, a LAN party. Accounts cost nothing, so what one player could do with many is limited
/// for his household. The newer addresses come in ranges, of which a household has one, and sometimes thousands: its site.
/// </summary>
public static class Household
{
    private const int RangeLength = 8;
    private const int SiteLength = 6;
    private const int HalfName = 16;

    /// <returns>
    /// A name that doesn't tell the address, and begins with that of its site; null on this computer, whose players are only in each
    /// other's way.
    /// </returns>
    public static string? Of(HttpContext http)
    {
        if (AddressOf(http) is not { } address)
            return null;
        var (keys, bytes) = (http.RequestServices.GetRequiredService<SharedKeys>(), address.GetAddressBytes());
        return address.AddressFamily == AddressFamily.InterNetworkV6
            ? keys.NameOf(bytes.AsSpan(0, SiteLength))[..HalfName] + keys.NameOf(bytes.AsSpan(0, RangeLength))[..HalfName]
            : keys.NameOf(bytes);
    }

    /// <returns>The same for all households of one site. With an older address each is its own.</returns>
    public static string? SiteOf(string? household) => household?[..HalfName];

    /// <returns>The same for a column in SQL.</returns>
    public static string SiteIn(string column) => $"SUBSTR({column}, 1, {HalfName})";

    private static IPAddress? AddressOf(HttpContext http) => http.Connection.RemoteIpAddress switch
    {
        null => null,
        var address when IPAddress.IsLoopback(address) => null,
        { IsIPv4MappedToIPv6: true } address => address.MapToIPv4(),
        var address => address,
    };
}
