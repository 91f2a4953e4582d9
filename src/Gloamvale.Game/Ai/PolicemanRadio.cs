using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ai;

/// <summary>Who calls the policeman to help: any alarm of the police, and in the hard modes the neighbour.</summary>
public sealed class PolicemanRadio(Policeman him) : IPolicemanAlertEvent, IEnemyChaseEvent, IEnemyLostTargetEvent
{
    private bool HeedsNeighbor => him.AiSettings.enableCoordination && !him.IsIgnoringPlayer && !him.Territory.IsPlayerInYard
        && him.CurrentState is not PolicemanSpecialAnimationState;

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
        if (aggressive)
            him.Chase();
    }

    void IEvent<IEnemyChaseEvent, BaseAI>.OnEvent(BaseAI chaser)
    {
        var hasTime = him.IsOnHisBeat || BaseAI.IsChaseState(him.CurrentState);
        if (chaser is Neighbor && HeedsNeighbor && hasTime && !him.IsPlayerInSafeZone)
            him.Chase();
    }

    void IEvent<IEnemyLostTargetEvent, Vector3>.OnEvent(Vector3 lastKnown)
    {
        if (HeedsNeighbor && him.IsOnHisBeat)
            him.FollowUp(lastKnown);
    }
}
