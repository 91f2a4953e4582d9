namespace Gloamvale.Game.Data.Records;

/// <summary>The mini-game that the first level is loaded for.</summary>
public enum MiniGameType
{
    None = 0,
    Dendroid = 1,
    Robocat = 2,
    Bugs = 3,
    Catapult = 4,
    Lever = 5,
}
