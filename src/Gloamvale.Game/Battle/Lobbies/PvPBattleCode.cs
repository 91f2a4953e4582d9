using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;

namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>The six digits that friends type to get into a private battle.</summary>
public static class PvPBattleCode
{
    private const string Digits = "0123456789";
    private const int Length = 6;
    private const string PasswordSuffix = "-pvp";

    public static string Generate() => RandomNumberGenerator.GetString(Digits, Length);

    public static bool TryNormalize(string? input, [NotNullWhen(true)] out string? code)
    {
        code = input?.Trim();
        if (code is not { Length: Length } || code.AsSpan().ContainsAnyExcept(Digits))
            code = null;
        return code is not null;
    }

    public static string LobbyPassword(string code) => code + PasswordSuffix;
}
