namespace Gloamvale.Wire;

/// <summary>
/// The first byte of every datagram. Numbers are little-endian.
/// <code>
/// Sealed   kind 1, line 2, counter 4, sealed bytes, tag 16         between two games; the relay reads only the line
/// Pass     kind 1, pass 19, proof 16, cookie 8 (zeros at first)    a player tells the relay who he is, once a second
/// Cookie   kind 1, cookie 8                                        the relay's answer to a pass without its cookie
/// Status   kind 1, silent 1                                        its answer to a pass with one: 1 while the match's host is silent
/// Echo     kind 1, stamp 8                                         answered with the same stamp, to time a region
/// Echoed   kind 1, stamp 8                                         a kind of its own, so that two relays can't be made to echo for ever
/// </code>
/// A pass is: allocation 8, line 2 (0: the host), valid until 4 (Unix seconds), player 4 (0: unknown), places 1. Its player has its HMAC 16
/// by the relay cluster's key, too, with which he makes the proof: see <see cref="ShownPass"/>.
/// </summary>
public enum DatagramKind : byte
{
    Sealed = 1,
    Pass = 2,
    Cookie = 3,
    Status = 4,
    Echo = 5,
    Echoed = 6,
}
