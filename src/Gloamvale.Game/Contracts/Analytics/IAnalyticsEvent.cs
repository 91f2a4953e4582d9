/*
 * Defines the event forms by their number of values, and nests in each the interface that its
 * handlers implement. Sources return handlers as IAnalyticsHandlerBase, and Publish casts them
 * back to the nested interface of the contract's form.
 */
namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>An analytics contract is an empty interface, named <c>I...Ae</c>, that derives from the form with its values.</summary>
public interface IAnalyticsEventBase;

/// <summary>
/// Has no members, so that handlers of different forms fit into one array.
/// </summary>
public interface IAnalyticsHandlerBase;

public interface IAnalyticsEvent : IAnalyticsEventBase
{
    interface IAnalyticsHandler : IAnalyticsHandlerBase;
}

public interface IAnalyticsEvent<T1> : IAnalyticsEventBase
{
    /// <summary>
    /// Being nested, it takes T1 from the event: a handler of IAnalyticsEvent&lt;string&gt; is no
    /// handler of IAnalyticsEvent&lt;int&gt;.
    /// </summary>
    interface IAnalyticsHandler : IAnalyticsHandlerBase
    {
        void Handle(T1 value1);
    }
}

public interface IAnalyticsEvent<T1, T2> : IAnalyticsEventBase
{
    interface IAnalyticsHandler : IAnalyticsHandlerBase
    {
        void Handle(T1 value1, T2 value2);
    }
}

public interface IAnalyticsEvent<T1, T2, T3> : IAnalyticsEventBase
{
    interface IAnalyticsHandler : IAnalyticsHandlerBase
    {
        void Handle(T1 value1, T2 value2, T3 value3);
    }
}

public interface IAnalyticsEvent<T1, T2, T3, T4> : IAnalyticsEventBase
{
    interface IAnalyticsHandler : IAnalyticsHandlerBase
    {
        void Handle(T1 value1, T2 value2, T3 value3, T4 value4);
    }
}

public interface IAnalyticsEvent<T1, T2, T3, T4, T5> : IAnalyticsEventBase
{
    interface IAnalyticsHandler : IAnalyticsHandlerBase
    {
        void Handle(T1 value1, T2 value2, T3 value3, T4 value4, T5 value5);
    }
}
