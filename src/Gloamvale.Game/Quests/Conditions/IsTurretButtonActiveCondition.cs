/*
 * Follows a turret button: each OnInteracted makes Refresh read IsTurretActive again, so the state
 * can also fall back to false.
 */
using Gloamvale.Game.World.Hazards;

namespace Gloamvale.Game.Quests.Conditions;

public sealed class IsTurretButtonActiveCondition(TurrelBtn button) : FollowingCondition
{
    protected override bool IsMet => button.IsTurretActive;

    protected override void Subscribe() => button.OnInteracted += Refresh;

    protected override void StopTracking() => button.OnInteracted -= Refresh;
}
