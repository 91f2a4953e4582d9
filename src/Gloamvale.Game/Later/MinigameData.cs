namespace Gloamvale.Game.Minigames;

/// <summary>Stands in for the open data of a window mini-game, with what quests need of it.</summary>
public interface IMinigameDataProvider
{
    Action? OnComplete { get; set; }

    Action? OnFailed { get; set; }

    Action? OnGameClosed { get; set; }
}

public sealed class MinigameData : IMinigameDataProvider
{
    public Action? OnComplete { get; set; }

    public Action? OnFailed { get; set; }

    public Action? OnGameClosed { get; set; }
}
