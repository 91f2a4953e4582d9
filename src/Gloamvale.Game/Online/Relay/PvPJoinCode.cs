using System.Buffers;
using System.Diagnostics.CodeAnalysis;

namespace Gloamvale.Game.Online.Relay;

/// <summary>The short code under which others find a host's relay.</summary>
public static class PvPJoinCode
{
    public const int Length = 6;

    private static readonly SearchValues<char> Characters = SearchValues.Create("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789");

    public static bool TryNormalize(string? input, [NotNullWhen(true)] out string? code)
    {
        code = input?.Trim().ToUpperInvariant();
        if (code is not { Length: Length } || code.ContainsAnyExcept(Characters))
            code = null;
        return code is not null;
    }

    /// <summary>For logs, which players send to each other: whoever has the whole code can join.</summary>
    public static string Shortened(string code) => code.Length > 2 ? code[..2] + "…" : code;
}

/// <summary>The names of matches, which their log files carry.</summary>
public static class PvPMatchIds
{
    public static string ForArena(string joinCode) => "arena-" + joinCode;

    public static string ForSpike(string joinCode) => "spike-" + joinCode;

    public static string ForLobby(string lobbyMatchId) => "pvp-" + lobbyMatchId;
}
