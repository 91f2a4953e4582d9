/*
 * Reports how enemies meet the player, and each handler has two entrances. The game event calls
 * OnEvent, which adds the active level's name and the enemy's analytic id and passes them on to
 * Handle. Handle does the logging, and can also be called directly with ready values.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Analytics.Handlers;

public sealed class CaughtEnemyDesignAnalyticHandler(IAnalyticsBackend backend, ISceneController scenes)
    : ICaughtEnemyDesignAe.IAnalyticsHandler, IEnemyCaughtEvent
{
    /// <summary>
    /// Without an active level name the map is sent as an empty text, so the event is still logged.
    /// </summary>
    public void OnEvent(BaseAI enemy) => Handle(SubEventId.MainGame, scenes.ActiveLevelName ?? "", enemy.AnalyticId);

    public void Handle(SubEventId subEvent, string map, string id) =>
        backend.LogEvent(EventId.CaughtEnemy, ("SubEventId", subEvent), ("MapName", map), ("Id", id));
}

public sealed class ChasePlayerDesignAnalyticHandler(IAnalyticsBackend backend, ISceneController scenes)
    : IChasePlayerDesignAe.IAnalyticsHandler, IEnemyChaseEvent
{
    public void OnEvent(BaseAI enemy) => Handle(SubEventId.MainGame, scenes.ActiveLevelName ?? "", enemy.AnalyticId);

    /// <summary>
    /// The search handler logs under PrepareEnemy too. Events that come through OnEvent are told
    /// apart by SubEventId, which is MainGame here and Search there.
    /// </summary>
    public void Handle(SubEventId subEvent, string map, string id) =>
        backend.LogEvent(EventId.PrepareEnemy, ("SubEventId", subEvent), ("MapName", map), ("Id", id));
}

public interface ISearchPlayerDesignAe : IAnalyticsEvent<SubEventId, string, string, SearchOutcome>;

public sealed class SearchPlayerDesignAnalyticHandler(IAnalyticsBackend backend, ISceneController scenes, DifficultyDataHolder difficulty)
    : ISearchPlayerDesignAe.IAnalyticsHandler, IEnemySearchEvent
{
    /// <summary>
    /// Read once, when the handler is built, so a later change of difficulty doesn't show in this
    /// handler's events.
    /// </summary>
    private readonly string _difficultyValue = difficulty.GetCurrentDifficultyMode.ToAnalyticsData();

    public void OnEvent(BaseAI enemy, SearchOutcome outcome) =>
        Handle(SubEventId.Search, scenes.ActiveLevelName ?? "", enemy.AnalyticId, outcome);

    /// <summary>
    /// Found goes out as 1 or 0 and the duration as whole seconds. MathF.Round takes a half to the
    /// even neighbour, so 12.6 gives 13 but 2.5 gives 2.
    /// </summary>
    public void Handle(SubEventId subEvent, string map, string id, SearchOutcome outcome) => backend.LogEvent(
        EventId.PrepareEnemy, ("SubEventId", subEvent), ("MapName", map), ("Id", id), ("Found", outcome.Found ? 1 : 0),
        ("Difficulty", _difficultyValue), ("Duration", (int)MathF.Round(outcome.DurationSeconds)), ("Value", outcome.PointsVisited));
}

public sealed class EffectEntityDesignAnalyticHandler(IAnalyticsBackend backend, ISceneController scenes)
    : IEffectEntityDesignAe.IAnalyticsHandler, IEnemyEffectEvent
{
    public void OnEvent(StunType stun, BaseAI enemy) => Handle(SubEventId.MainGame, scenes.ActiveLevelName ?? "", enemy.AnalyticId, stun);

    public void Handle(SubEventId subEvent, string map, string id, StunType stun) =>
        backend.LogEvent(NameOf(stun), ("SubEventId", subEvent), ("MapName", map), ("Id", id), ("StunType", stun));

    /// <summary>
    /// The stun chooses the event's name. A stun without a case of its own is still logged, under
    /// None, and the StunType parameter then tells which it was.
    /// </summary>
    private static EventId NameOf(StunType stun) => stun switch
    {
        StunType.Freeze => EventId.EffectFreeze,
        StunType.Shocked => EventId.EffectShock,
        StunType.Hit => EventId.EffectStoned,
        _ => EventId.None,
    };
}
