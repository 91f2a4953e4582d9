using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>Each kind of match has its theme in each arena.</summary>
public static class PvPMusic
{
    /// <summary>Null where the arena has no such matches.</summary>
    public static string? For(PvPModeId mode, PvPMapId map) =>
        PvPMaps.Allows(map, mode) && MapName(map) is { } place && ModeName(mode) is { } kind
            ? $"event:/Themes/PvP/PvP_{kind}_{place}"
            : null;

    public static string? ModeName(PvPModeId mode) => Enum.IsDefined(mode) ? mode.ToString() : null;

    public static string? MapName(PvPMapId map) => map == PvPMapId.City ? "Night" : Enum.IsDefined(map) ? map.ToString() : null;
}
