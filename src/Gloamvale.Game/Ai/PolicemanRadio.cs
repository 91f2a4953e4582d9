/*
 * Turns three events into orders: an aggressive police alarm or the neighbour's chase leads to
 * Chase, and a lost target leads to FollowUp. Nothing is heard before SwitchOn, and SwitchOff has
 * to be given the same aggregator to undo it.
 */
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ai;

/// <summary>Who calls the policeman to help: any alarm of the police, and in the hard modes the neighbour.</summary>
public sealed class PolicemanRadio(Policeman policeman) : IPolicemanAlertEvent, IEnemyChaseEvent, IEnemyLostTargetEvent
{
    private bool HeedsNeighbor =>
        policeman.AiSettings.enableCoordination && !policeman.IsIgnoringPlayer && !policeman.Territory.IsPlayerInYard
        && policeman.CurrentState is not PolicemanSpecialAnimationState;

    public void SwitchOn(EventAggregator events)
    {
        events.Subscribe<IPolicemanAlertEvent>(this);
        events.Subscribe<IEnemyChaseEvent>(this);
        events.Subscribe<IEnemyLostTargetEvent>(this);
    }

    public void SwitchOff(EventAggregator events)
    {
        events.UnSubscribe<IPolicemanAlertEvent>(this);
        events.UnSubscribe<IEnemyChaseEvent>(this);
        events.UnSubscribe<IEnemyLostTargetEvent>(this);
    }

    void IEvent<IPolicemanAlertEvent, Vector3, bool>.OnEvent(Vector3 position, bool aggressive)
    {
        // This needs no coordination setting, but Chase can still decline if the present state
        // doesn't yield.
        if (aggressive)
            policeman.Chase();
    }

    void IEvent<IEnemyChaseEvent, BaseAI>.OnEvent(BaseAI chaser)
    {
        // Any state other than his beat or a chase keeps him from answering, so a search of his
        // own goes on.
        var hasTime = policeman.IsOnHisBeat || BaseAI.IsChaseState(policeman.CurrentState);
        if (chaser is Neighbor && HeedsNeighbor && hasTime && !policeman.IsPlayerInSafeZone)
            policeman.Chase();
    }

    void IEvent<IEnemyLostTargetEvent, Vector3>.OnEvent(Vector3 lastKnown)
    {
        // Stricter than for a chase: a mere report doesn't pull him out of a pursuit.
        if (HeedsNeighbor && policeman.IsOnHisBeat)
            policeman.FollowUp(lastKnown);
    }
}
