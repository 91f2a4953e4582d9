using Gloamvale.Game.Core;
using static Gloamvale.Game.Battle.Rules.PvPModeId;

namespace Gloamvale.Game.Battle.Rules;

public enum PvPMapId : byte
{
    City = 0,
    Basement = 1,
    MarsBase = 2,
    MarsCity = 3,
}

/// <param name="NameTerm">The text under which players know the map.</param>
public sealed record PvPMapInfo(PvPMapId Id, string SceneName, string NameTerm, IReadOnlyList<PvPModeId> Modes)
{
    public bool Allows(PvPModeId mode) => Modes.Contains(mode);
}

public static class PvPMaps
{
    public static readonly IReadOnlyList<PvPMapInfo> Playable =
    [
        new(PvPMapId.City, Scenes.Level1PvP, "PvP/MAP_NIGHT_CITY", [CaptureConsole, TeamFight, Siege]),
        new(PvPMapId.Basement, Scenes.Level2PvP, "PvP/MAP_BASEMENT", [CaptureConsole, TeamFight]),
        new(PvPMapId.MarsBase, Scenes.Level3PvP, "PvP/MAP_MARS_BASE", [CaptureConsole, TeamFight]),
        new(PvPMapId.MarsCity, Scenes.MarsCityPvP, "PvP/MAP_MARS_CITY", [CaptureConsole, TeamFight, Siege]),
    ];

    private static readonly IReadOnlyList<PvPMapId> AllIds = [.. Playable.Select(map => map.Id)];

    /// <summary>The map, or the city when there is none of that number.</summary>
    public static PvPMapInfo Get(PvPMapId id) => Find(id) ?? Playable[0];

    public static bool Has(PvPMapId id) => Find(id) is not null;

    public static bool Allows(PvPMapId map, PvPModeId mode) => Find(map)?.Allows(mode) ?? false;

    /// <summary>The maps that a new battle may have, from a comma list of numbers.</summary>
    public static IReadOnlyList<PvPMapId> Offered(string? list) =>
        PlainNumber.Offered(list, AllIds, number => (PvPMapId)number, PvPMapId.City);

    private static PvPMapInfo? Find(PvPMapId id) => Playable.FirstOrDefault(map => map.Id == id);
}
