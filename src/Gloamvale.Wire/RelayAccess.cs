using System.Net;

namespace Gloamvale.Wire;

/// <summary>
/// What a game needs to reach a match over a relay: where that is, the pass that it takes, and the key of the player's line.
/// The host is line 0, and its key is the allocation's secret, from which it derives every other line's key and proof.
/// </summary>
public sealed record RelayAccess(IPEndPoint Relay, ushort Line, byte[] Pass, byte[] Key, byte[] Proof)
{
    public bool IsHost => Line == 0;
}
