/*
 * Carries an entering player's data to the host, one value per line. ToBytes writes the lines in
 * the order in which TryParse reads them, format version first, so a change of order or number has
 * to be made in both. TryParse builds its result with the constructor, so a received nickname is
 * cleaned again and the saber's bit is set again.
 */
using System.Globalization;
using System.Text;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>What a player who enters an arena tells the host about himself: six lines of UTF-8 text.</summary>
public readonly record struct PvPConnectionPayload
{
    public const int FormatVersion = 5;

    private const int LineCount = 6;

    public PvPConnectionPayload(string? appVersion, string? skinId, ushort? weapons, string? playerId, string? nickname)
    {
        Nickname = PvPNameRules.Clean(nickname);
        AppVersion = appVersion ?? "";
        SkinId = skinId ?? "";
        // No mask at all means every weapon, whereas a mask of 0 gives the saber alone.
        Weapons = (ushort)((weapons ?? PvPWeapons.AllMask) | PvPWeapons.Bit(PvPWeaponId.Lightsaber));
        PlayerId = playerId ?? "";
    }

    public string? AppVersion { get; }

    public string? SkinId { get; }

    public ushort Weapons { get; }

    public string? PlayerId { get; }

    public string? Nickname { get; }

    /// <summary>The version and the skin are for the host to judge.</summary>
    public static bool TryParse(byte[]? bytes, out PvPConnectionPayload payload)
    {
        payload = default;
        // Null becomes a single empty line and fails the count. So does a line break inside a
        // field, which makes seven lines.
        var lines = Encoding.UTF8.GetString(bytes ?? []).Split('\n');
        if (lines.Length != LineCount
            || lines[0] != FormatVersion.ToString(CultureInfo.InvariantCulture)
            || !ushort.TryParse(lines[3], NumberStyles.Integer, CultureInfo.InvariantCulture, out var weapons)
            || !PvPApprovalRules.IsValidPlayerId(lines[4]))
            return false;

        payload = new PvPConnectionPayload(lines[1], lines[2], weapons, lines[4], lines[5]);
        return true;
    }

    public byte[] ToBytes() => Encoding.UTF8.GetBytes(
        string.Create(CultureInfo.InvariantCulture, $"{FormatVersion}\n{AppVersion}\n{SkinId}\n{Weapons}\n{PlayerId}\n{Nickname}"));

    public override string ToString() => $"app={AppVersion} skin={SkinId} weapons={Weapons} player={PlayerId} name={Nickname}";
}
