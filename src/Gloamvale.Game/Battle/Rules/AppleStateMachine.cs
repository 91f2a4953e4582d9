namespace Gloamvale.Game.Battle.Rules;

public enum AppleState : byte
{
    AtBase = 0,
    Carried = 1,
    Dropped = 2,
}

/// <summary>Where a team's apple is, and who may take it from there. Times are the host's seconds.</summary>
public sealed class AppleStateMachine(PvPBase owner, double returnSeconds)
{
    public const ulong NoCarrier = ulong.MaxValue;

    private double _droppedAt;

    public PvPBase Owner { get; } = owner;

    public AppleState State { get; private set; }

    public ulong CarrierClientId { get; private set; } = NoCarrier;

    /// <summary>Whether the carrier, who stands in a base, scores there.</summary>
    public static bool CanCapture(
        AppleStateMachine enemyApple, ulong carrier, PvPBase zone, PvPBase carrierTeam, AppleState ownApple, bool ownAppleMustBeHome) =>
        enemyApple.State == AppleState.Carried && enemyApple.CarrierClientId == carrier
        && zone == carrierTeam && zone != enemyApple.Owner
        && (!ownAppleMustBeHome || ownApple == AppleState.AtBase);

    public bool TryPickUp(ulong clientId, PvPBase team, PlayerNetState state, bool alreadyCarries)
    {
        if (State == AppleState.Carried || state != PlayerNetState.Normal || alreadyCarries || team == Owner)
            return false;

        (State, CarrierClientId) = (AppleState.Carried, clientId);
        return true;
    }

    /// <summary>When a player touches his own team's dropped apple, it goes home.</summary>
    public bool TryReturnByOwner(PvPBase team, PlayerNetState state) =>
        ReturnHomeIf(State == AppleState.Dropped && team == Owner && !PlayerStates.IsDisabled(state));

    public bool Drop(double now)
    {
        if (State != AppleState.Carried)
            return false;

        (State, CarrierClientId, _droppedAt) = (AppleState.Dropped, NoCarrier, now);
        return true;
    }

    /// <summary>True when the apple has lain long enough and went home.</summary>
    public bool Tick(double now) => ReturnHomeIf(State == AppleState.Dropped && now - _droppedAt >= returnSeconds);

    public bool ReturnAfterCapture() => ReturnHomeIf(State == AppleState.Carried);

    public void ReturnHome() => (State, CarrierClientId) = (AppleState.AtBase, NoCarrier);

    private bool ReturnHomeIf(bool condition)
    {
        if (condition)
            ReturnHome();
        return condition;
    }
}
