namespace Gloamvale.Game.Core.Events;

/// <summary>
/// An event type is an empty interface that derives from one of the <c>IEvent</c> forms and names itself as the first type argument.
/// Subscribers implement it.
/// </summary>
public interface IEventBase;

public interface IEvent<TEvent> : IEventBase
{
    void OnEvent();
}

public interface IEvent<TEvent, in TValue> : IEventBase
{
    void OnEvent(TValue value);
}

public interface IEvent<TEvent, in TValue1, in TValue2> : IEventBase
{
    void OnEvent(TValue1 value1, TValue2 value2);
}
