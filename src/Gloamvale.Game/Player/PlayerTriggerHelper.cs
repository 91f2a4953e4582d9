using Gloamvale.Game.Later;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player;

/// <summary>What tagged zones do to the player. They are told by tag alone, so zones of one tag must not overlap.</summary>
public sealed class PlayerTriggerHelper(PlayerStateHolder state, PlayerAction action, MinimapCameraController minimap)
{
    public void Enter(Collider zone)
    {
        SetZoneFlag(zone.Object.Tag, true);
        int? floor = zone.Object.Tag switch
        {
            "FirstFloorArea" => 0,
            "SecondFloorArea" => 1,
            "ThirdFloorArea" => 2,
            "Roof" or "Ground" => 3,
            _ => null,
        };
        if (floor is { } shown)
            minimap.ActivateMini(shown, true);
    }

    public void Exit(Collider zone)
    {
        SetZoneFlag(zone.Object.Tag, false);
        if (zone.Object.Tag == "TaskDoor")
            action.WalkedThroughDoor?.Invoke();
    }

    private void SetZoneFlag(string tag, bool isInside)
    {
        if (tag == "DangerousZone")
            state.SetState(PlayerState.IsDangerousZone, isInside);
        else if (tag == "StopChasing")
            state.SetState(PlayerState.IsPlayerInSafeZone, isInside);
    }
}
