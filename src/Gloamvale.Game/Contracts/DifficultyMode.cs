namespace Gloamvale.Game.Contracts;

/// <summary>Saves store the names, configuration records the numbers.</summary>
public enum DifficultyMode
{
    Ghost = 0,
    Normal = 1,
    Hard = 2,
    Insane = 3,
}
