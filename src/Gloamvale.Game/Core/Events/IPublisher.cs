namespace Gloamvale.Game.Core.Events;

/// <summary>Raises events through the aggregator that has bound it.</summary>
public interface IPublisher
{
    EventAggregator? EventAggregator { get; set; }
}

/// <summary>A publisher that declares its event types, and so gets the shorthands <c>Event1</c> to <c>Event4</c>.</summary>
public interface IPublisher<TEvent1> : IPublisher;

public interface IPublisher<TEvent1, TEvent2> : IPublisher;

public interface IPublisher<TEvent1, TEvent2, TEvent3> : IPublisher;

public interface IPublisher<TEvent1, TEvent2, TEvent3, TEvent4> : IPublisher;
