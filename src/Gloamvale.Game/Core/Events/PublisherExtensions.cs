/*
 * Lets a publisher raise an event without handling its aggregator. The numbered shorthands pick
 * the event type by its place in the publisher's interface and call Publish, whose forms hand Send
 * a single argument. Send delivers within the call when an aggregator is bound; otherwise
 * SendWhenBound waits for one and then comes back to Send. An event that waits is delivered only
 * after the caller has gone on.
 */
namespace Gloamvale.Game.Core.Events;

/// <summary>Never fails the caller: a subscriber's failure is logged, and without an aggregator the event waits for one.</summary>
public static class PublisherExtensions
{
    /// <summary>
    /// Send needs some value to carry, so an event without one passes a 0 that the lambda ignores.
    /// The lambda is static and gets what it uses as arguments, so it captures nothing.
    /// </summary>
    public static void Publish<TEvent>(this IPublisher publisher) where TEvent : IEvent<TEvent> =>
        Send(publisher, 0, static (to, _) => to.Publish<TEvent>());

    public static void Publish<TEvent, TValue>(this IPublisher publisher, TValue value) where TEvent : IEvent<TEvent, TValue> =>
        Send(publisher, value, static (to, value) => to.Publish<TEvent, TValue>(value));

    /// <summary>
    /// The two values travel as one tuple and are taken apart again for the aggregator.
    /// </summary>
    public static void Publish<TEvent, TValue1, TValue2>(this IPublisher publisher, TValue1 value1, TValue2 value2)
        where TEvent : IEvent<TEvent, TValue1, TValue2> =>
        Send(publisher, (value1, value2), static (to, values) => to.Publish<TEvent, TValue1, TValue2>(values.value1, values.value2));

    /// <summary>
    /// T1 is inferred from the interface that the publisher declares, so a publisher writes
    /// this.Event1() and names no type. The constraint ties the arguments to the event's form: an
    /// event type that only carries a value does not compile here.
    /// </summary>
    public static void Event1<T1>(this IPublisher<T1> publisher)
        where T1 : IEvent<T1> => publisher.Publish<T1>();

    public static void Event1<T1, TValue>(this IPublisher<T1> publisher, TValue value)
        where T1 : IEvent<T1, TValue> => publisher.Publish<T1, TValue>(value);

    public static void Event1<T1, TValue1, TValue2>(this IPublisher<T1> publisher, TValue1 value1, TValue2 value2)
        where T1 : IEvent<T1, TValue1, TValue2> => publisher.Publish<T1, TValue1, TValue2>(value1, value2);

    public static void Event1<T1, T2>(this IPublisher<T1, T2> publisher)
        where T1 : IEvent<T1> => publisher.Publish<T1>();

    public static void Event2<T1, T2>(this IPublisher<T1, T2> publisher)
        where T2 : IEvent<T2> => publisher.Publish<T2>();

    public static void Event1<T1, T2, TValue>(this IPublisher<T1, T2> publisher, TValue value)
        where T1 : IEvent<T1, TValue> => publisher.Publish<T1, TValue>(value);

    /// <summary>
    /// For example, this.Event2(5) in a publisher of two events calls Publish with T2 and int, and
    /// ends in OnEvent(5) of the subscribers to T2.
    /// </summary>
    public static void Event2<T1, T2, TValue>(this IPublisher<T1, T2> publisher, TValue value)
        where T2 : IEvent<T2, TValue> => publisher.Publish<T2, TValue>(value);

    public static void Event1<T1, T2, TValue1, TValue2>(this IPublisher<T1, T2> publisher, TValue1 value1, TValue2 value2)
        where T1 : IEvent<T1, TValue1, TValue2> => publisher.Publish<T1, TValue1, TValue2>(value1, value2);

    public static void Event2<T1, T2, TValue1, TValue2>(this IPublisher<T1, T2> publisher, TValue1 value1, TValue2 value2)
        where T2 : IEvent<T2, TValue1, TValue2> => publisher.Publish<T2, TValue1, TValue2>(value1, value2);

    public static void Event1<T1, T2, T3>(this IPublisher<T1, T2, T3> publisher)
        where T1 : IEvent<T1> => publisher.Publish<T1>();

    public static void Event2<T1, T2, T3>(this IPublisher<T1, T2, T3> publisher)
        where T2 : IEvent<T2> => publisher.Publish<T2>();

    public static void Event3<T1, T2, T3>(this IPublisher<T1, T2, T3> publisher)
        where T3 : IEvent<T3> => publisher.Publish<T3>();

    public static void Event1<T1, T2, T3, TValue>(this IPublisher<T1, T2, T3> publisher, TValue value)
        where T1 : IEvent<T1, TValue> => publisher.Publish<T1, TValue>(value);

    public static void Event2<T1, T2, T3, TValue>(this IPublisher<T1, T2, T3> publisher, TValue value)
        where T2 : IEvent<T2, TValue> => publisher.Publish<T2, TValue>(value);

    public static void Event3<T1, T2, T3, TValue>(this IPublisher<T1, T2, T3> publisher, TValue value)
        where T3 : IEvent<T3, TValue> => publisher.Publish<T3, TValue>(value);

    /// <summary>
    /// Of four events, the first and fourth have a shorthand for one value, the second and third
    /// for two. An event of another form has to go through Publish with its types named.
    /// </summary>
    public static void Event1<T1, T2, T3, T4, TValue>(this IPublisher<T1, T2, T3, T4> publisher, TValue value)
        where T1 : IEvent<T1, TValue> => publisher.Publish<T1, TValue>(value);

    public static void Event4<T1, T2, T3, T4, TValue>(this IPublisher<T1, T2, T3, T4> publisher, TValue value)
        where T4 : IEvent<T4, TValue> => publisher.Publish<T4, TValue>(value);

    public static void Event2<T1, T2, T3, T4, TValue1, TValue2>(this IPublisher<T1, T2, T3, T4> publisher, TValue1 value1, TValue2 value2)
        where T2 : IEvent<T2, TValue1, TValue2> => publisher.Publish<T2, TValue1, TValue2>(value1, value2);

    public static void Event3<T1, T2, T3, T4, TValue1, TValue2>(this IPublisher<T1, T2, T3, T4> publisher, TValue1 value1, TValue2 value2)
        where T3 : IEvent<T3, TValue1, TValue2> => publisher.Publish<T3, TValue1, TValue2>(value1, value2);

    private static void Send<TValues>(IPublisher publisher, TValues values, Action<EventAggregator, TValues> publish)
    {
        // Read once into a local, so that delivery and log use the same aggregator even if a
        // subscriber unbinds the publisher meanwhile.
        if (publisher.EventAggregator is not { } aggregator)
        {
            _ = SendWhenBound(publisher, values, publish);
            return;
        }

        try
        {
            publish(aggregator, values);
        }
        catch (Exception error)
        {
            aggregator.Runtime.Log.Exception(error);
        }
    }

    // Apart from Send, so that only an event that has to wait pays for the closure.
    private static async Task SendWhenBound<TValues>(IPublisher publisher, TValues values, Action<EventAggregator, TValues> publish)
    {
        // Either a binding or the loss of the publisher ends the wait, so the aggregator is
        // checked again afterwards. A publisher that is lost while unbound takes its event with
        // it.
        await Scheduler.Current.Until(() => publisher.EventAggregator is not null || publisher.IsMissing());
        if (publisher.EventAggregator is not null)
            Send(publisher, values, publish);
    }
}
