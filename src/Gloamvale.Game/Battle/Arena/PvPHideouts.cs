using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>Where whoever was got comes back. At one and the same spot an enemy would wait for him. Only the host asks.</summary>
public sealed class PvPHideouts(Runtime runtime, PvPSceneRefs place)
{
    /// <summary>Metres that an enemy runs while one looks about.</summary>
    private const float SafeDistance = 14;

    /// <summary>Whoever sees a place is as good as there.</summary>
    private const float SeenShare = 0.3f;

    private const float ElbowRoom = 1.5f;

    /// <summary>A little above an enemy's eyes: with his next step he sees more.</summary>
    private const float EyeHeight = 1.6f;

    /// <summary>
    /// Puts the player's spawn point into another hideout: any that is safe, or else the safest. Whoever waits there already stays if no
    /// other is safer.
    /// </summary>
    public void Move(SceneObject point, NetPlayerState player)
    {
        var isThere = Vector3.Distance(player.Object.Position, point.Position) < ElbowRoom;
        var (best, longest, safe) = ((SceneObject?)null, isThere ? SafetyOf(point.Position, player) : -1, 0);
        foreach (var hideout in place.Hideouts(player.Base))
        {
            if (Vector3.Distance(hideout.Position, point.Position) < ElbowRoom)
                continue;

            var distance = SafetyOf(hideout.Position, player);
            if (distance > longest || (distance == SafeDistance && runtime.Random.Next(safe + 1) == 0))
                (best, longest) = (hideout, distance);
            safe += distance == SafeDistance ? 1 : 0;
        }

        if (best is not null)
            point.SetPose(best.Position, best.Rotation);
    }

    /// <summary>Whether an enemy has come to where the player stands out his time.</summary>
    public bool IsAwaited(NetPlayerState player) => SafetyOf(player.Object.Position, player) < SafeDistance;

    private float SafetyOf(Vector3 feet, NetPlayerState player) => MathF.Min(SafeDistance, DistanceToEnemies(feet, player));

    /// <summary>Nothing where somebody else stands already.</summary>
    private float DistanceToEnemies(Vector3 feet, NetPlayerState player)
    {
        var nearest = float.MaxValue;
        foreach (var other in runtime.Network.All<NetPlayerState>())
        {
            var distance = Vector3.Distance(other.Object.Position, feet);
            if (other == player)
                continue;
            if (distance < ElbowRoom)
                return 0;
            if (other.Base != player.Base && other.State != PlayerNetState.Out)
                nearest = MathF.Min(nearest, Sees(other, feet) ? distance * SeenShare : distance);
        }
        return nearest;
    }

    private bool Sees(NetPlayerState enemy, Vector3 feet) =>
        !runtime.Physics.IsWallBetween(enemy.Object.Position + Vector3.UnitY * EyeHeight, feet + Vector3.UnitY * NetPlayerNameTag.ChestHeight);
}
