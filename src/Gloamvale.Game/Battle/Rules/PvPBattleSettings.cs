using System.Globalization;
using Gloamvale.Engine.Network;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>What is fixed before a battle starts. It travels as text through the lobby, and as a value through the match.</summary>
public record struct PvPBattleSettings : INetRecord
{
    public static readonly PvPBattleSettings Default = new(1, PvPModeId.CaptureConsole, PvPMapId.City);

    public int TeamSize;
    public PvPModeId Mode;
    public PvPMapId Map;

    public PvPBattleSettings(int teamSize, PvPModeId mode, PvPMapId map) => (TeamSize, Mode, Map) = (teamSize, mode, map);

    public readonly int MaxPlayers => TeamSize * 2;

    public readonly string TeamSizeText => TeamSize.ToString(CultureInfo.InvariantCulture);

    public readonly string ModeText => ((int)Mode).ToString(CultureInfo.InvariantCulture);

    public readonly string MapText => ((int)Map).ToString(CultureInfo.InvariantCulture);

    /// <summary>Reads the lobby's texts; a missing one stands for the default. After a failure the result means nothing.</summary>
    public static bool TryParse(string? teamSize, string? mode, string? map, out PvPBattleSettings settings)
    {
        settings = new(Read(teamSize, 1), (PvPModeId)Read(mode, 0), (PvPMapId)Read(map, 0));
        return TeamRules.IsValidTeamSize(settings.TeamSize) && Enum.IsDefined(settings.Mode) && Enum.IsDefined(settings.Map);

        static byte Read(string? text, byte missing) => text is null ? missing : PlainNumber.Read(text) ?? byte.MaxValue;
    }

    public void NetworkSerialize(NetSerializer fields)
    {
        fields.Value(ref TeamSize);
        fields.Value(ref Mode);
        fields.Value(ref Map);
    }

    public override readonly string ToString() => $"{TeamSize}v{TeamSize} mode={Mode} map={Map}";
}
