/*
 * Quest conditions that follow a panel: IsMet reads its flag, and the panel's event triggers
 * Refresh between Subscribe and StopTracking. A panel must therefore set its flag before raising
 * the event.
 */
using Gloamvale.Game.Quests.Conditions;

namespace Gloamvale.Game.Story.Basement;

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
