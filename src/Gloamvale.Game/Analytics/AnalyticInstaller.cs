using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics;

/// <summary>Switches analytics on for a scene: its own source and the project's serve for as long as it lives.</summary>
public abstract class AnalyticInstaller<TSource> : IInstaller where TSource : AnalyticEventSource, new()
{
    public void Install(Container container)
    {
        container.Bind<AnalyticEventSourceHolder>().Eager();
        container.Install(new TSource());
    }
}
