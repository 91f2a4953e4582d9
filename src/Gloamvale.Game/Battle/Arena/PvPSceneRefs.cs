using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>Where a team's catapult stands, and how far it reaches.</summary>
public sealed record PvPCatapultPoint(SceneObject Object, PvPBase Team, float Reach);

/// <summary>What belongs to one team in an arena.</summary>
/// <param name="Base">Where a player comes in who has no place of his own.</param>
/// <param name="SpawnSlots">One for each seat.</param>
public sealed record PvPTeamPlaces(SceneObject Base, IReadOnlyList<SceneObject> SpawnSlots, SceneObject? ApplePoint);

/// <summary>The places of an arena that a match needs.</summary>
public sealed record PvPSceneRefs(
    PvPTeamPlaces Red, PvPTeamPlaces Green, IReadOnlyList<SceneObject> BatteryPoints, IReadOnlyList<PvPCatapultPoint> Catapults,
    IReadOnlyList<PvPGlass> Windows)
{
    public SceneObject BaseTransform(PvPBase team) => Of(team).Base;

    public SceneObject? ApplePoint(PvPBase owner) => Of(owner).ApplePoint;

    public SceneObject SpawnPoint(PvPBase team, int slot) => Of(team) is var places && slot >= 0 && slot < places.SpawnSlots.Count
        ? places.SpawnSlots[slot]
        : places.Base;

    /// <summary>
    /// Where a player begins. One half of an arena is the other turned round, so equal slots lead into different lanes: good for thieves, but
    /// where there is nothing to steal the teams would miss each other.
    /// </summary>
    public SceneObject StartPoint(PvPBase team, int slot, PvPModeRules rules) =>
        SpawnPoint(team, team == PvPBase.A && !rules.HasConsoles ? slot ^ 1 : slot);

    public int SpawnSlotCount(PvPBase team) => Of(team).SpawnSlots.Count;

    public PvPGlass? FindGlass(int id)
    {
        foreach (var window in Windows)
        {
            if (window.Id == id)
                return window;
        }
        return null;
    }

    private PvPTeamPlaces Of(PvPBase team) => team == PvPBase.B ? Green : Red;
}
