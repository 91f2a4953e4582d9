namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>Keeps the scene's and the project's sources registered while the scene lives.</summary>
public sealed class AnalyticEventSourceHolder : IDisposable
{
    private readonly List<IEventFactory> _analyticBinders;
    private readonly AnalyticProvider _analyticProvider;

    public AnalyticEventSourceHolder(List<IEventFactory> analyticBinders, AnalyticProvider analyticProvider)
    {
        _analyticBinders = analyticBinders;
        _analyticProvider = analyticProvider;
        analyticProvider.Add(analyticBinders);
    }

    public void Dispose() => _analyticProvider.Remove(_analyticBinders);
}
