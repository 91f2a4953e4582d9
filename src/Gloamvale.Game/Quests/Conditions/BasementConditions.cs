/*
 * Lets quests wait for an alien key panel, a portal panel and a turret button. Each condition
 * subscribes and then reads the device's own flag, so a device that was used before anybody
 * observed it counts at once. After that, the event is only a cue for Refresh to read the flag
 * again.
 */
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World.Hazards;

namespace Gloamvale.Game.Quests.Conditions;

public sealed class IsAlienKeyActivatedCondition(AlienKeyButtonActivationPanel panel) : FollowingCondition
{
    protected override bool IsMet => panel.IsAlreadyUsed;

    protected override void Subscribe() => panel.OnAlienKeyActivated += Refresh;

    protected override void StopTracking() => panel.OnAlienKeyActivated -= Refresh;
}

public sealed class IsPortalActivatedCondition(PortalPanelController panel) : FollowingCondition
{
    protected override bool IsMet => panel.IsPortalActivated;

    protected override void Subscribe() => panel.OnPortalActivated += Refresh;

    protected override void StopTracking() => panel.OnPortalActivated -= Refresh;
}

public sealed class IsTurretButtonActiveCondition(TurrelBtn button) : FollowingCondition
{
    protected override bool IsMet => button.IsTurretActive;

    protected override void Subscribe() => button.OnInteracted += Refresh;

    protected override void StopTracking() => button.OnInteracted -= Refresh;
}
