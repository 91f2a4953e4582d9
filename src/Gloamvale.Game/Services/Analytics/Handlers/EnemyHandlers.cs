/*
 * Turns enemy events of the design analytics into calls on the analytics backend, with the sub
 * event, the map and the id as named parameters. Catching and chasing use a fixed event id, while
 * the effect handler picks its id from the kind of stun and sends the stun along as well.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Services.Analytics.Handlers;

public sealed class CaughtEnemyDesignAnalyticHandler(IAnalyticsBackend backend) : ICaughtEnemyDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, string map, string id) =>
        backend.LogEvent(EventId.CaughtEnemy, ("SubEventId", subEvent), ("MapName", map), ("Id", id));
}

public sealed class ChasePlayerDesignAnalyticHandler(IAnalyticsBackend backend) : IChasePlayerDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, string map, string id) =>
        backend.LogEvent(EventId.PrepareEnemy, ("SubEventId", subEvent), ("MapName", map), ("Id", id));
}

public sealed class EffectEntityDesignAnalyticHandler(IAnalyticsBackend backend) : IEffectEntityDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, string map, string id, StunType stun) =>
        backend.LogEvent(NameOf(stun), ("SubEventId", subEvent), ("MapName", map), ("Id", id), ("StunType", stun));

    /// <summary>
    /// A stun without an event id of its own is still logged, under EventId.None, and can be told
    /// there by its StunType parameter.
    /// </summary>
    private static EventId NameOf(StunType stun) => stun switch
    {
        StunType.Freeze => EventId.EffectFreeze,
        StunType.Shocked => EventId.EffectShock,
        StunType.Hit => EventId.EffectStoned,
        _ => EventId.None,
    };
}
