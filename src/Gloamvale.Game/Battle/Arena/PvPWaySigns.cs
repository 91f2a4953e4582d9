using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>The arrows on a team's ground lead out to the other apple. Whoever only guards his own would follow them away from it.</summary>
/// <param name="red">Those of the team that guards.</param>
/// <param name="guards">What it has instead while it does: the way from its apple to its catapult.</param>
public sealed class PvPWaySigns(SceneObject red, SceneObject? guards) : Component, IUpdate
{
    public void Update()
    {
        var isSiege = Runtime.Network.Only<PvPMatch>() is { ModeRules.OnlyRedConsole: true };
        red.IsActive = !isSiege;
        guards?.IsActive = isSiege;
    }
}
