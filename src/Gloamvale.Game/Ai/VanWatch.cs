using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Ai;

/// <summary>
/// The policeman's reactions to the player near his van and inside it. They are kept up while he is
/// hidden, as during the van's mini-game. On Ghost he has none.
/// </summary>
public sealed class VanWatch(Policeman policeman) : PoliceVan.IZoneEnterEvent, PoliceVan.IZoneExitEvent
{
    public bool IsPlayerNear { get; private set; }

    /// <summary>For the policeman, a player in the van has disappeared.</summary>
    public bool IsPlayerInside { get; private set; }

    private bool IsMinded => !policeman.DifficultyDataHolder.IsGhost;

    void IEvent<PoliceVan.IZoneEnterEvent, PoliceVan.ZoneType>.OnEvent(PoliceVan.ZoneType zone)
    {
        if (zone == PoliceVan.ZoneType.Dangerous && IsMinded)
            Approach();
        else if (zone == PoliceVan.ZoneType.Safe && !policeman.PlayerStateHolder.HasState(PlayerState.IsCaught))
            Enter();
    }

    void IEvent<PoliceVan.IZoneExitEvent, PoliceVan.ZoneType>.OnEvent(PoliceVan.ZoneType zone)
    {
        if (zone == PoliceVan.ZoneType.Dangerous)
            IsPlayerNear = false;
        else if (zone == PoliceVan.ZoneType.Safe)
            Leave();
    }

    private void Approach()
    {
        IsPlayerNear = true;
        if (policeman.DistanceToPlayer <= policeman.VanSettings.vanAlertDistance && !policeman.IsIgnoringPlayer)
            policeman.Chase();
    }

    private void Enter()
    {
        IsPlayerInside = IsMinded;
        if (policeman.CurrentState is PolicemanChasePlayerState)
            policeman.Ambush();
        else if (IsMinded && !policeman.IsKnockedOut && policeman.CurrentState is not PolicemanVanAmbushState)
            policeman.Idle();
    }

    private void Leave()
    {
        IsPlayerInside = false;
        if (policeman.CurrentState is PolicemanVanAmbushState)
            policeman.ForceChase();
    }
}
