using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames;

/// <summary>Opens the mini-games that are windows, and tells everybody when one has been solved.</summary>
public sealed class MinigamesMediator(IWindowHandler windows)
{
    public static readonly IReadOnlyList<WindowType> MinigameWindows =
        [WindowType.MiniGameGears, WindowType.MiniGameWiresPeter, WindowType.MiniGameWiresAgatha];

    /// <summary>Raised after the handlers of the code that started the game.</summary>
    public event Action<WindowType>? OnMiniGameComplete;

    public void StartMiniGame(WindowType windowType, IMinigameDataProvider provider)
    {
        if (!MinigameWindows.Contains(windowType))
            throw new ArgumentException($"MinigamesMediator does not contain {windowType} in the MinigameWindows list");

        // On a second try the provider still has the first try's handler, which is removed.
        var announcement = new Announcement(this, windowType, provider);
        foreach (var handler in provider.OnComplete?.GetInvocationList().Where(handler => handler.Target is Announcement) ?? [])
            provider.OnComplete -= (Action)handler;
        provider.OnComplete += announcement.Make;
        windows.OpenWindow(windowType, provider);
    }

    private sealed class Announcement(MinigamesMediator mediator, WindowType windowType, IMinigameDataProvider provider)
    {
        public void Make()
        {
            provider.OnComplete = null;
            mediator.OnMiniGameComplete?.Invoke(windowType);
        }
    }
}
