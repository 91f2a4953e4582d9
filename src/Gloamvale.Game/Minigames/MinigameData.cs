namespace Gloamvale.Game.Minigames;

/// <summary>The open data of a mini-game that is a window: how its opener learns the outcome.</summary>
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

    /// <summary>For the window's own use.</summary>
    public object? SharedData { get; set; }
}
