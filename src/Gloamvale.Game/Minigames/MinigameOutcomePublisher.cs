using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames;

/// <summary>A mini-game was won or lost. Its id is the name of its type, or of its window.</summary>
public interface IMinigameFinishedEvent : IEvent<IMinigameFinishedEvent, string, EndGameReason>;

/// <summary>Turns the end of every kind of mini-game into one event. What it listens to ends with the same level.</summary>
public sealed class MinigameOutcomePublisher(
    Lazy<EventAggregator> events, IReadOnlyList<IMinigameFacade> facades, MinigamesMediator? mediator = null) : IInitializable
{
    public const string PoliceCameras = "PoliceCameras";

    public void Initialize()
    {
        foreach (var facade in facades)
            facade.EndGameEvent += reason => Publish(facade.Type.ToString(), reason);
        mediator?.OnMiniGameComplete += OnWindowMinigameComplete;
    }

    public void Publish(string id, EndGameReason reason)
    {
        if (reason is EndGameReason.Win or EndGameReason.Lose)
            events.Value.Publish<IMinigameFinishedEvent, string, EndGameReason>(id, reason);
    }

    private void OnWindowMinigameComplete(WindowType window) => Publish(window.ToString(), EndGameReason.Win);
}
