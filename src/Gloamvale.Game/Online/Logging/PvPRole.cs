namespace Gloamvale.Game.Online.Logging;

/// <summary>What this game is in a match.</summary>
public enum PvPRole
{
    None = 0,
    Host = 1,
    Client = 2,
}
