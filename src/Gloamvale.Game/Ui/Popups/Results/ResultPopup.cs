using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Results;

/// <summary>Holds the game while it is open, and answers its opener once, after it has closed, however that came about.</summary>
public abstract class ResultPopup<TView>(TView view, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    [Inject] private readonly TimeManager _time = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly SceneController _scenes = null!;
    [Inject] private readonly Scene _scene = null!;

    /// <summary>What the opener will hear. It is dropped when the level is being left, because it would lead somewhere else.</summary>
    protected Action? Answer { get; set; }

    public override void Open(object? openData)
    {
        _analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        _time.PauseGame(this);
    }

    public override void OnClose()
    {
        (var answer, Answer) = (Answer, null);
        _time.ResumeGame(this);
        if (!_scenes.IsChangingScene && !_scene.Token.IsCancellationRequested)
            Runtime.Log.Raise(answer);
    }

    protected void Report(ButtonId button) => _analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button);
}
