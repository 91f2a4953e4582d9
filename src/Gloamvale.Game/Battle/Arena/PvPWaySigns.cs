using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>
/// The arrows on a team's ground lead out to the enemy's apple. In a siege the guarding team has no use for that, and gets other arrows.
/// </summary>
/// <param name="red">The arrows of the team that guards in a siege.</param>
/// <param name="guards">Shown in their place during a siege: the way from its apple to its catapult.</param>
public sealed class PvPWaySigns(SceneObject red, SceneObject? guards) : Component, IUpdate
{
    public void Update()
    {
        var isSiege = Runtime.Network.Only<PvPMatch>() is { ModeRules.OnlyRedConsole: true };
        red.IsActive = !isSiege;
        guards?.IsActive = isSiege;
    }
}
