using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>Where a team's catapult stands, and how far it reaches.</summary>
public sealed record PvPCatapultPoint(SceneObject Object, PvPBase Team, float Reach);

/// <summary>What belongs to one team in an arena.</summary>
/// <param name="Base">Where a player comes in who has no place of his own.</param>
/// <param name="StartSlots">One for each seat: where its player begins.</param>
/// <param name="SpawnSlots">One for each seat too: where its player comes back. They move among the hideouts.</param>
/// <param name="GuardSlots">Beside the apple: where the players of a team begin that has nothing to steal.</param>
/// <param name="SearchSlots">Where its players begin when there is nothing to steal: on the others' ways, so that they meet soon.</param>
/// <param name="Hideouts">In the team's half, so that from nowhere all are seen.</param>
public sealed record PvPTeamPlaces(
    SceneObject Base, IReadOnlyList<SceneObject> StartSlots, IReadOnlyList<SceneObject> SpawnSlots,
    IReadOnlyList<SceneObject> GuardSlots, IReadOnlyList<SceneObject> SearchSlots, IReadOnlyList<SceneObject> Hideouts, SceneObject? ApplePoint);

/// <summary>The places of an arena that a match needs.</summary>
public sealed record PvPSceneRefs(
    PvPTeamPlaces Red, PvPTeamPlaces Green, IReadOnlyList<SceneObject> BatteryPoints, IReadOnlyList<PvPCatapultPoint> Catapults,
    IReadOnlyList<PvPGlass> Windows)
{
    public SceneObject BaseTransform(PvPBase team) => Of(team).Base;

    public SceneObject? ApplePoint(PvPBase owner) => Of(owner).ApplePoint;

    public SceneObject SpawnPoint(PvPBase team, int slot) => SlotOf(Of(team).SpawnSlots, slot) ?? BaseTransform(team);

    /// <summary>Where a player begins.</summary>
    public SceneObject StartPoint(PvPBase team, int slot, PvPModeRules rules) =>
        SlotOf(
            !rules.HasConsoles ? Of(team).SearchSlots : team == PvPBase.A && rules.OnlyRedConsole ? Red.GuardSlots : Of(team).StartSlots,
            slot) ?? BaseTransform(team);

    public IReadOnlyList<SceneObject> Hideouts(PvPBase team) => Of(team).Hideouts;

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

    private static SceneObject? SlotOf(IReadOnlyList<SceneObject> slots, int slot) => slot >= 0 && slot < slots.Count ? slots[slot] : null;

    private PvPTeamPlaces Of(PvPBase team) => team == PvPBase.B ? Green : Red;
}
