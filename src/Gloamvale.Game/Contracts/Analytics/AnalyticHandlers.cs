namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>The handlers of one contract. Covariant, so that the compiler takes the value types of a publish from the contract.</summary>
public interface IAnalyticHandlers<out TEvent>
{
    IAnalyticsHandlerBase[] Handlers { get; }
}

public sealed record AnalyticHandlers<TEvent>(IAnalyticsHandlerBase[] Handlers) : IAnalyticHandlers<TEvent>;
