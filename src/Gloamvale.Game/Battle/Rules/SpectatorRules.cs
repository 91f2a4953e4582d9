/*
 * Both picks go by position in the list of mates, so their order matters, and a null or empty list
 * gives null.
 */
namespace Gloamvale.Game.Battle.Rules;

/// <summary>Which mate a player watches while he himself is out.</summary>
public static class SpectatorRules
{
    public static ulong? Target(IReadOnlyList<ulong>? mates, ulong? current) =>
        mates is not { Count: > 0 } ? null : mates[Math.Max(0, IndexOf(mates, current))];

    /// <summary>
    /// An unlisted current has index -1 and so leads to mate 0; of three mates, index 2 wraps to 0.
    /// </summary>
    public static ulong? Next(IReadOnlyList<ulong>? mates, ulong? current) =>
        mates is not { Count: > 0 } ? null : mates[(IndexOf(mates, current) + 1) % mates.Count];

    private static int IndexOf(IReadOnlyList<ulong> mates, ulong? wanted)
    {
        for (var i = 0; i < mates.Count; i++)
        {
            if (mates[i] == wanted)
                return i;
        }
        return -1;
    }
}
