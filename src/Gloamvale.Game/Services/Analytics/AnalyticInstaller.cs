namespace Gloamvale.Game.Services.Analytics;

/// <summary>Switches analytics on for a scene: the project's sources, and the scene's own if it has one.</summary>
public sealed class AnalyticInstaller(AnalyticEventSource? sceneSource = null) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<AnalyticEventSourceHolder>().Eager();
        sceneSource?.Install(container);
    }
}
