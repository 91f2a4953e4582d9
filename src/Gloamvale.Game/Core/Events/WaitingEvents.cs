using System.Runtime.CompilerServices;

namespace Gloamvale.Game.Core.Events;

/// <summary>What a publisher raised while it had no aggregator, for example between two scenes.</summary>
internal static class WaitingEvents
{
    // In effect a field of each publisher, which an interface cannot give it; nothing is shared between games.
    private static readonly ConditionalWeakTable<IPublisher, Queue<Action<EventAggregator>>> ByPublisher = new();

    public static void Add(IPublisher publisher, Action<EventAggregator> publish) =>
        ByPublisher.GetOrCreateValue(publisher).Enqueue(publish);

    /// <summary>Not at once: the aggregator binds its publishers while the scene's services are still being made.</summary>
    public static void DeliverSoon(IPublisher publisher, Runtime runtime)
    {
        if (!ByPublisher.TryGetValue(publisher, out var waiting) || waiting.Count == 0)
            return;

        runtime.Scheduler.Post(() =>
        {
            while (publisher.EventAggregator is { } aggregator && waiting.TryDequeue(out var publish))
                runtime.Log.Guard(aggregator, publish);
        });
    }
}
