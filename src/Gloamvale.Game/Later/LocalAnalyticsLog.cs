/*
 * Answers each request for an event type's handlers with one proxy made at run time, which writes
 * the arguments of any call to the log.
 */
using System.Reflection;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Services.Analytics;

namespace Gloamvale.Game.Later;

/// <summary>Stands in for all analytics handlers and their backend: every event becomes a line of the log, and nothing is sent.</summary>
public sealed class LocalAnalyticsLog(Log log) : IEventFactory
{
    public IEnumerable<IAnalyticsHandlerBase> Create(Type eventType)
    {
        // The first generic interface is taken as the event's contract; an event type without one
        // gets no handlers.
        if (eventType.GetInterfaces().FirstOrDefault(contract => contract.IsGenericType) is not { } form)
            return [];

        // Reflection returns the nested interface as an open generic, so it has to be closed with
        // the event's own type arguments.
        var handlerContract = form.GetNestedType(nameof(IAnalyticsEvent.IAnalyticsHandler))!.MakeGenericType(form.GenericTypeArguments);
        var handler = (AnyHandler)DispatchProxy.Create(handlerContract, typeof(AnyHandler));
        handler.Write = values => log.Info($"[Analytics] {eventType.Name}: {string.Join(", ", values.Select(Describe))}");
        return [(IAnalyticsHandlerBase)handler];
    }

    private static object? Describe(object? value) => value switch
    {
        string[] texts => string.Join('|', texts),
        ProductConcrete product => product.id,
        _ => value,
    };

    /// <summary>
    /// DispatchProxy derives the proxy from this class, so it must not be sealed and needs a
    /// parameterless constructor; Write is therefore set afterwards.
    /// </summary>
    public class AnyHandler : DispatchProxy
    {
        internal Action<object?[]>? Write { get; set; }

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            Write?.Invoke(args ?? []);
            return null;
        }
    }
}
