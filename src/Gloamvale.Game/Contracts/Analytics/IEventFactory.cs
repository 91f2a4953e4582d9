namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>A source of analytics handlers.</summary>
public interface IEventFactory
{
    IEnumerable<IAnalyticsHandlerBase> Create(Type eventType);
}
