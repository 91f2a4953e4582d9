using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player;

/// <summary>What tagged zones do to the player.</summary>
public sealed class PlayerTriggerHelper(
    PlayerStateHolder state, PlayerAction action, PlayerMovementSettings player, PhysicsWorld physics,
    IFloorPlan? minimap = null)
{
    private readonly List<Collider> _touched = [];

    public void Enter(Collider zone)
    {
        if (FlagOf(zone) is { } flag)
            state.SetState(flag, true);
        else if (FloorOf(zone) is { } floor)
            minimap?.ActivateMini(floor, true);
    }

    public void Exit(Collider zone)
    {
        // The collider was switched off, as for a film: the code that did so decides whether the player is safe.
        if (!player.Collider.IsLive)
            return;

        if (FlagOf(zone) is { } flag)
            state.SetState(flag, IsInAnotherLike(zone));
        else if (zone.Object.Tag == "TaskDoor")
            action.WalkedThroughDoor?.Invoke();
    }

    /// <summary>Reads the zones anew after the player was put somewhere, perhaps while he was switched off.</summary>
    public void LookAround()
    {
        physics.Overlap(player.Collider.Volume, LayerMask.All, _touched, triggers: true);
        state.SetState(PlayerState.IsDangerousZone | PlayerState.IsPlayerInSafeZone, false);
        foreach (var zone in _touched)
        {
            if (zone.IsTrigger && FlagOf(zone) is { } flag)
                state.SetState(flag, true);
        }
    }

    private static PlayerState? FlagOf(Collider zone) => zone.Object.Tag switch
    {
        "DangerousZone" => PlayerState.IsDangerousZone,
        "StopChasing" => PlayerState.IsPlayerInSafeZone,
        _ => null,
    };

    private static int? FloorOf(Collider zone) => zone.Object.Tag switch
    {
        "FirstFloorArea" => 0,
        "SecondFloorArea" => 1,
        "ThirdFloorArea" => 2,
        "Roof" or "Ground" => 3,
        _ => null,
    };

    /// <summary>Between two zones of a kind that touch, the player enters the second before he leaves the first.</summary>
    private bool IsInAnotherLike(Collider left)
    {
        physics.Overlap(player.Collider.Volume, LayerMask.All, _touched, triggers: true);
        foreach (var zone in _touched)
        {
            if (zone != left && zone.IsTrigger && zone.Object.Tag == left.Object.Tag)
                return true;
        }

        return false;
    }
}
