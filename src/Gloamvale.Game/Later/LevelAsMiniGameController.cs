using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames;

/// <summary>Stands in for the mini-games that are played in a level: there is none, so the story level goes on.</summary>
public sealed class LevelAsMiniGameController(Log log)
{
    public void Start(MiniGameType type) => log.Warning($"There is no mini-game {type} yet.");
}
