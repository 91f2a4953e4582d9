/*
 * Hands the values of an event to the handlers that GetEvent found, one after the other and within
 * the call. An empty array means that nothing happens.
 */
namespace Gloamvale.Game.Contracts.Analytics;

public static class AnalyticsEventExtension
{
    public static void Publish<T1>(this IAnalyticHandlers<IAnalyticsEvent<T1>> found, T1 value1)
    {
        // The loop casts each handler to this form. One of another form throws here, after those
        // before it have run, and those after it are not reached.
        foreach (IAnalyticsEvent<T1>.IAnalyticsHandler handler in found.Handlers)
            handler.Handle(value1);
    }

    /// <summary>
    /// For IWindowButtonDesignAe, covariance lets the handlers pass as those of
    /// IAnalyticsEvent&lt;WindowType, ButtonId&gt;, which makes T1 WindowType and T2 ButtonId.
    /// </summary>
    public static void Publish<T1, T2>(this IAnalyticHandlers<IAnalyticsEvent<T1, T2>> found, T1 value1, T2 value2)
    {
        foreach (IAnalyticsEvent<T1, T2>.IAnalyticsHandler handler in found.Handlers)
            handler.Handle(value1, value2);
    }

    public static void Publish<T1, T2, T3>(this IAnalyticHandlers<IAnalyticsEvent<T1, T2, T3>> found, T1 value1, T2 value2, T3 value3)
    {
        foreach (IAnalyticsEvent<T1, T2, T3>.IAnalyticsHandler handler in found.Handlers)
            handler.Handle(value1, value2, value3);
    }

    public static void Publish<T1, T2, T3, T4>(
        this IAnalyticHandlers<IAnalyticsEvent<T1, T2, T3, T4>> found, T1 value1, T2 value2, T3 value3, T4 value4)
    {
        foreach (IAnalyticsEvent<T1, T2, T3, T4>.IAnalyticsHandler handler in found.Handlers)
            handler.Handle(value1, value2, value3, value4);
    }

    public static void Publish<T1, T2, T3, T4, T5>(
        this IAnalyticHandlers<IAnalyticsEvent<T1, T2, T3, T4, T5>> found, T1 value1, T2 value2, T3 value3, T4 value4, T5 value5)
    {
        foreach (IAnalyticsEvent<T1, T2, T3, T4, T5>.IAnalyticsHandler handler in found.Handlers)
            handler.Handle(value1, value2, value3, value4, value5);
    }
}
