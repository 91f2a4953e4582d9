namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>Where events are reported: <c>analytics.GetEvent&lt;IWindowButtonDesignAe&gt;().Publish(Type, ButtonId.Close)</c>.</summary>
public sealed class AnalyticProvider
{
    private readonly List<IEventFactory> _events = [];
    private readonly Dictionary<Type, object> _handlers = [];

    public AnalyticHandlers<TEvent> GetEvent<TEvent>() where TEvent : IAnalyticsEventBase
    {
        if (!_handlers.TryGetValue(typeof(TEvent), out var handlers))
        {
            handlers = new AnalyticHandlers<TEvent>([.. _events.SelectMany(source => source.Create(typeof(TEvent)))]);
            _handlers[typeof(TEvent)] = handlers;
        }
        return (AnalyticHandlers<TEvent>)handlers;
    }

    public void Add(IEnumerable<IEventFactory> sources)
    {
        _events.AddRange(sources);
        _handlers.Clear();
    }

    /// <summary>Handlers that were already looked up keep serving until the next scene adds its sources.</summary>
    public void Remove(IEnumerable<IEventFactory> sources) => _events.RemoveAll(sources.Contains);
}
