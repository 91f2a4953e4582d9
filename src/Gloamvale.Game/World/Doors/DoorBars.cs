namespace Gloamvale.Game.World.Doors;

/// <summary>What keeps a door shut besides its lock. Each part of the game sets and clears only its own flag.</summary>
[Flags]
public enum DoorBars
{
    None = 0,

    /// <summary>A quest: nobody gets through.</summary>
    Quest = 1,

    /// <summary>The first day: only the player is refused.</summary>
    Tutorial = 2,

    /// <summary>The scene, for the story's sake: only the player is refused.</summary>
    Story = 4,

    AgainstPlayerOnly = Tutorial | Story,
}
