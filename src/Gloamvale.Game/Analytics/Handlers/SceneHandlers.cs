using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Game.Analytics.Handlers;

/// <summary>Listens to the scene controller itself, so that it also reports while no scene has registered its sources.</summary>
public sealed class SceneLoadedAnalyticHandler : ISceneLoadedDesignAe.IAnalyticsHandler
{
    private readonly IAnalyticsBackend _backend;

    public SceneLoadedAnalyticHandler(IAnalyticsBackend backend, SceneController scenes)
    {
        _backend = backend;
        scenes.ActiveSceneChanged += () => Handle(scenes.ActiveSceneName);
    }

    public void Handle(string scene) => _backend.LogEvent(EventId.SceneLoaded, ("Scene", scene));
}

/// <summary>A level that is restarted makes no transition.</summary>
public sealed class SceneTransitionAnalyticHandler : ISceneTransitionDesignAe.IAnalyticsHandler
{
    private readonly IAnalyticsBackend _backend;

    public SceneTransitionAnalyticHandler(IAnalyticsBackend backend, SceneController scenes)
    {
        _backend = backend;
        scenes.ActiveSceneChanged += () =>
        {
            if (scenes.LastSceneName is { } last && last != scenes.ActiveSceneName)
                Handle(last, scenes.ActiveSceneName);
        };
    }

    public void Handle(string from, string to) => _backend.LogEvent(EventId.SceneTransition, ("From", from), ("To", to));
}
