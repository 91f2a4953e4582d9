using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Ai;

/// <summary>
/// The policeman's reactions to the player near his van and inside it. They are kept up while he is
/// hidden, as during the van's mini-game. On Ghost he has none.
/// </summary>
public sealed class VanWatch(Policeman him) : PoliceVan.IZoneEnterEvent, PoliceVan.IZoneExitEvent
{
    public bool IsPlayerNear { get; private set; }

    /// <summary>For the policeman, a player in the van has disappeared.</summary>
    public bool IsPlayerInside { get; private set; }

    private bool IsMinded => !him.DifficultyDataHolder.IsGhost;

    void IEvent<PoliceVan.IZoneEnterEvent, PoliceVan.ZoneType>.OnEvent(PoliceVan.ZoneType zone)
    {
        if (zone == PoliceVan.ZoneType.Dangerous && IsMinded)
            Approach();
        else if (zone == PoliceVan.ZoneType.Safe && !him.PlayerStateHolder.HasState(PlayerState.IsCaught))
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
        if (him.DistanceToPlayer <= him.VanSettings.vanAlertDistance && !him.IsIgnoringPlayer)
            him.Chase();
    }

    private void Enter()
    {
        IsPlayerInside = IsMinded;
        if (him.CurrentState is PolicemanChasePlayerState)
            him.Ambush();
        else if (IsMinded && !him.IsKnockedOut && him.CurrentState is not PolicemanVanAmbushState)
            him.Idle();
    }

    private void Leave()
    {
        IsPlayerInside = false;
        if (him.CurrentState is PolicemanVanAmbushState)
            him.ForceChase();
    }
}
