using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics;

/// <summary>Where the handlers send their events.</summary>
public interface IAnalyticsBackend
{
    /// <summary>The parameters are ordered, and a name may repeat. A value is a text, a number, or an enumeration's name.</summary>
    void LogEvent(string name, params (string Name, object? Value)[] parameters);

    void LogEvent(EventId id, params (string Name, object? Value)[] parameters) => LogEvent(id.ToString(), parameters);
}
