using System.Net;
using System.Net.Sockets;

namespace Gloamvale.Server;

/// <summary>How often each may do something in a stretch of time. All begin anew together, so the table never grows for long.</summary>
public sealed class Quota(int limit, TimeSpan window, TimeProvider time)
{
    private readonly Dictionary<string, int> _taken = [];
    private DateTimeOffset _ends;

    public bool TryTake(string who)
    {
        lock (_taken)
        {
            if (time.GetUtcNow() >= _ends)
            {
                _taken.Clear();
                _ends = time.GetUtcNow() + window;
            }
            var taken = _taken.GetValueOrDefault(who);
            if (taken >= limit)
                return false;
            _taken[who] = taken + 1;
            return true;
        }
    }

    public void GiveBack(string who)
    {
        lock (_taken)
        {
            if (_taken.TryGetValue(who, out var taken) && taken > 0)
                _taken[who] = taken - 1;
        }
    }

    /// <summary>Whom an address counts as: nobody on this computer, and a household as one, which has a whole range of the newer addresses.</summary>
    public static string? Household(IPAddress? address)
    {
        if (address is null || IPAddress.IsLoopback(address))
            return null;
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes(), 0, 8) : address.ToString();
    }
}
