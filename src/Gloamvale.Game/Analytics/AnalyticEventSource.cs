using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics;

/// <summary>A set of analytics handlers, bound in the container of a scene or of the project.</summary>
public abstract class AnalyticEventSource : IInstaller, IEventFactory
{
    private readonly List<(Type Contract, Type Handler)> _events = [];
    private Container? _container;

    protected Container Container => _container ?? throw new InvalidOperationException("The source is not installed.");

    public void Install(Container container)
    {
        _container = container;
        container.BindInstance<IEventFactory>(this);
        AttachHandlers();
    }

    public IEnumerable<IAnalyticsHandlerBase> Create(Type eventType) =>
        _events.Where(entry => entry.Contract == eventType).Select(entry => (IAnalyticsHandlerBase)Container.Resolve(entry.Handler));

    protected abstract void AttachHandlers();

    /// <param name="noLazy">For a handler that listens to the game itself; the others are made for their first event.</param>
    protected void Attach<TEvent, THandler>(bool noLazy = false, params Type[] additionalContractTypes)
        where TEvent : IAnalyticsEventBase
        where THandler : class, IAnalyticsHandlerBase
    {
        var binding = Container.Bind<THandler>().As(additionalContractTypes);
        if (noLazy)
            binding.Eager();
        _events.Add((typeof(TEvent), typeof(THandler)));
    }
}
