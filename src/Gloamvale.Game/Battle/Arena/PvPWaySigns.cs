using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>The arrows on a team's ground lead out to the other apple. Whoever only guards his own would follow them away from it.</summary>
/// <param name="red">Those of the team that guards.</param>
public sealed class PvPWaySigns(SceneObject red) : Component, IUpdate
{
    public void Update() => red.IsActive = Runtime.Network.Only<PvPMatch>() is not { ModeRules.OnlyRedConsole: true };
}
