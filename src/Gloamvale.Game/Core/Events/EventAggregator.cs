namespace Gloamvale.Game.Core.Events;

/// <summary>
/// Delivers events inside the call: first to everything that the container holds under the event type, then to those who subscribed.
/// Each scene has one, and each window. It keeps no subscriber alive.
/// </summary>
public sealed class EventAggregator : IDisposable
{
    private readonly Dictionary<Type, WeakList> _subscribers = [];
    private readonly IReadOnlyList<IPublisher> _publishers;
    private readonly Container _container;

    public EventAggregator(IReadOnlyList<IPublisher> publishers, Container container)
    {
        _publishers = publishers;
        _container = container;
        Runtime = container.Resolve<Runtime>();
        foreach (var publisher in publishers)
            Bind(publisher);
    }

    internal Runtime Runtime { get; }

    /// <summary>For publishers that are made after the aggregator.</summary>
    public void Bind(IPublisher publisher) => publisher.EventAggregator = this;

    public void Publish<TEvent>() where TEvent : IEvent<TEvent>
    {
        foreach (TEvent subscriber in GetList<TEvent>())
            subscriber.OnEvent();
    }

    public void Publish<TEvent, TValue>(TValue value) where TEvent : IEvent<TEvent, TValue>
    {
        foreach (TEvent subscriber in GetList<TEvent>())
            subscriber.OnEvent(value);
    }

    public void Publish<TEvent, TValue1, TValue2>(TValue1 value1, TValue2 value2) where TEvent : IEvent<TEvent, TValue1, TValue2>
    {
        foreach (TEvent subscriber in GetList<TEvent>())
            subscriber.OnEvent(value1, value2);
    }

    /// <summary>Name the event type: <c>Subscribe&lt;IAlertEvent&gt;(this)</c>.</summary>
    public void Subscribe<TEvent>(TEvent subscriber) where TEvent : class, IEventBase => GetList<TEvent>().Add(subscriber);

    public void UnSubscribe<TEvent>(TEvent subscriber) where TEvent : class, IEventBase => GetList<TEvent>().Remove(subscriber);

    public void Dispose()
    {
        foreach (var publisher in _publishers.Where(publisher => publisher.EventAggregator == this))
            publisher.EventAggregator = null;
    }

    // The container is asked once for each event type; what is bound later has to subscribe.
    private WeakList GetList<TEvent>()
    {
        if (_subscribers.TryGetValue(typeof(TEvent), out var list))
            return list;
        if (!typeof(TEvent).IsInterface)
            throw new ArgumentException($"{typeof(TEvent).Name} is no event type; name the event's interface.");

        var bound = _container.ResolveAll(typeof(TEvent));

        // Creating the bound subscribers may have led here already.
        if (_subscribers.TryGetValue(typeof(TEvent), out list))
            return list;

        list = _subscribers[typeof(TEvent)] = new WeakList();
        bound.ForEach(list.Add);
        return list;
    }
}
