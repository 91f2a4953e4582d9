/*
 * Admits a player while places are free, and starts slot 0 at x = -3 and any other slot at x = 3.
 */
namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Two may come, and begin face to face.</summary>
public static class PvPSpikeApprovalRules
{
    public static bool CanJoin(int connected, int maxPlayers) => connected < maxPlayers;

    public static Vector3 SpawnPosition(int slot) => new(slot == 0 ? -3 : 3, 1, 0);

    public static Quaternion SpawnRotation(int slot) => Rotations.FromAngles(pitch: 0, yaw: slot == 0 ? 90 : -90);
}
