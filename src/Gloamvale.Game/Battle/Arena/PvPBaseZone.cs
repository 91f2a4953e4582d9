/*
 * Checks in each fixed step, on the host of a running match, whether the enemy apple's carrier
 * stands on this team's ground, and scores a capture if AppleStateMachine allows it.
 */
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>The ground to which a team brings the other's apple. The host watches it.</summary>
public sealed class PvPBaseZone(PvPBase team, OrientedBox ground) : Component, IFixedUpdate
{
    public void FixedUpdate()
    {
        var network = Runtime.Network;
        if (!network.IsHost || network.Only<PvPMatch>() is not { IsRunning: true } match
            || AppleNet.OfBase(network, SpawnAssignment.Opposite(team)) is not { State: AppleState.Carried, Machine: { } enemyApple } apple
            || network.Of<NetPlayerState>(apple.Carrier) is not { } carrier || !ground.Contains(carrier.Object.Position, margin: 0.1f))
            return;

        // A team that has no apple counts as having it at home.
        var ownApple = AppleNet.OfBase(network, team)?.State ?? AppleState.AtBase;
        if (!AppleStateMachine.CanCapture(enemyApple, carrier.Owner, team, carrier.Base, ownApple, match.Config.RequireOwnAppleHome))
            return;

        // Sends the apple home and clears the carrier's flag before the match counts the capture.
        apple.CapturedOnHost(carrier);
        match.CaptureOnHost(team);
    }
}
