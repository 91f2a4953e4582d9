namespace Gloamvale.Game.Battle.Rules;

/// <summary>What a player watches while he is out.</summary>
public static class SpectatorRules
{
    private const float LongestLookBack = 2;
    private const float LongestLookHome = 1.2f;

    /// <summary>The last of his time, in which he sees where he will be back. That place stays.</summary>
    public static float HomeSeconds(float outSeconds) => MathF.Min(LongestLookHome, outSeconds / 2);

    /// <summary>So long he first looks at who hit him. Whom a hit keeps where he is has no time out, and reads it as long as anybody.</summary>
    public static float LookBackSeconds(float outSeconds) =>
        outSeconds > 0 ? MathF.Min(LongestLookBack, outSeconds - HomeSeconds(outSeconds)) : LongestLookBack;

    public static ulong? Target(IReadOnlyList<ulong>? mates, ulong? current) =>
        mates is not { Count: > 0 } ? null : mates[Math.Max(0, IndexOf(mates, current))];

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
