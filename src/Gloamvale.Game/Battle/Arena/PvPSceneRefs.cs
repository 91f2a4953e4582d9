using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>Where a team's catapult stands, and how far it reaches.</summary>
public sealed record PvPCatapultPoint(SceneObject Object, PvPBase Team, float Reach);

/// <summary>What belongs to one team in an arena.</summary>
/// <param name="Base">Where a player comes in who has no place of his own.</param>
/// <param name="SpawnSlots">One for each seat: where its player begins and comes back.</param>
/// <param name="ApplePoint">Where its apple stands.</param>
public sealed record PvPTeamPlaces(SceneObject Base, IReadOnlyList<SceneObject> SpawnSlots, SceneObject? ApplePoint);

/// <summary>The places of an arena that a match needs.</summary>
public sealed record PvPSceneRefs(
    PvPTeamPlaces Red, PvPTeamPlaces Green, IReadOnlyList<SceneObject> BatteryPoints, IReadOnlyList<PvPCatapultPoint> Catapults,
    IReadOnlyList<PvPGlass> Windows)
{
    public SceneObject BaseTransform(PvPBase team) => Of(team).Base;

    public SceneObject? ApplePoint(PvPBase owner) => Of(owner).ApplePoint;

    public SceneObject SpawnPoint(PvPBase team, int slot) =>
        slot >= 0 && slot < SpawnSlotCount(team) ? Of(team).SpawnSlots[slot] : BaseTransform(team);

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
