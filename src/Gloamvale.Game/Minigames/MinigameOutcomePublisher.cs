using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames;

/// <summary>A mini-game was won or lost. Its id is the name of its type, or of its window.</summary>
public interface IMinigameFinishedEvent : IEvent<IMinigameFinishedEvent, string, EndGameReason>;

/// <summary>
/// Turns the outcome of every kind of mini-game into one event, and marks what the story has won. What it listens to ends with the same
/// level.
/// </summary>
public sealed class MinigameOutcomePublisher(
    Lazy<EventAggregator> events, IReadOnlyList<IMinigameFacade> facades, QuestPropertyDataHolder properties,
    MinigamesMediator? mediator = null) : IInitializable
{
    public const string PoliceCameras = "PoliceCameras";

    /// <summary>The quest property of a game that was won in the story.</summary>
    public static string MarkOf(string id) => $"CompleteMiniGame{id}";

    public void Initialize()
    {
        foreach (var facade in facades)
        {
            facade.WonEvent += () => OnWon(facade);
            facade.EndGameEvent += reason => OnEnded(facade, reason);
        }
        mediator?.OnMiniGameComplete += OnWindowMinigameComplete;
    }

    public void Publish(string id, EndGameReason reason)
    {
        if (reason is EndGameReason.Win or EndGameReason.Lose)
            events.Value.Publish<IMinigameFinishedEvent, string, EndGameReason>(id, reason);
    }

    private void OnWon(IMinigameFacade facade)
    {
        // The slingshot's also counts when it was played from the menu.
        if (!facade.IsSeparated || facade.Type == MiniGameType.Catapult)
            properties.SetProperty(MarkOf($"{facade.Type}"), true);
        Publish($"{facade.Type}", EndGameReason.Win);
    }

    private void OnEnded(IMinigameFacade facade, EndGameReason reason)
    {
        if (reason == EndGameReason.Lose)
            Publish($"{facade.Type}", reason);
    }

    private void OnWindowMinigameComplete(WindowType window) => Publish(window.ToString(), EndGameReason.Win);
}
