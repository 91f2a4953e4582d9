namespace Gloamvale.Game.Data.Files;

/// <summary>The root below which a relative path lies.</summary>
public enum PathType
{
    Persistent = 0,
    Cash = 1,
    Streaming = 2,
    Application = 3,
    Console = 4,
}
