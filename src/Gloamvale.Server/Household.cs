using System.Net;
using System.Net.Sockets;
using Gloamvale.Server.Data;

namespace Gloamvale.Server;

/// <summary>
/// Those who ask from one address: a flat, a school, a LAN party. Accounts cost nothing, so what one player could do with many is limited
/// for his household. The newer addresses come in ranges, of which a household has one.
/// </summary>
public static class Household
{
    private const int RangeLength = 8;

    /// <returns>A name that doesn't tell the address; null on this computer, whose players are only in each other's way.</returns>
    public static string? Of(HttpContext http) => http.Connection.RemoteIpAddress is { } address && !IPAddress.IsLoopback(address)
        ? http.RequestServices.GetRequiredService<SharedKeys>().NameOf(RangeOf(address))
        : null;

    private static ReadOnlySpan<byte> RangeOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? bytes.AsSpan(0, RangeLength) : bytes;
    }
}
