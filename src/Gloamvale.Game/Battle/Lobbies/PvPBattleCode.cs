using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>The six digits that friends type to get into a private battle.</summary>
public sealed class PvPBattleCode(StoredSettings settings)
{
    public const string SuffixKey = "Online.BattleCodeSuffix";

    private const string Digits = "0123456789";
    private const int Length = 6;
    private const string UsualSuffix = "-pvp";

    public static string Generate() => RandomNumberGenerator.GetString(Digits, Length);

    public static bool TryNormalize(string? input, [NotNullWhen(true)] out string? code)
    {
        code = input?.Trim();
        if (code is not { Length: Length } || code.AsSpan().ContainsAnyExcept(Digits))
            code = null;
        return code is not null;
    }

    /// <summary>Players can only meet in a battle if their settings have the same suffix.</summary>
    public string LobbyPassword(string code) => code + settings.GetString(SuffixKey, UsualSuffix);
}
