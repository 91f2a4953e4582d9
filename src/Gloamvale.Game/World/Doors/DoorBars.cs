namespace Gloamvale.Game.World.Doors;

/// <summary>Who keeps a door shut beside its lock. Each sets and clears only his own.</summary>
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
