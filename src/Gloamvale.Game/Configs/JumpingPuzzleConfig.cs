using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>The timed runs over the roofs. Times are seconds.</summary>
public struct JumpingPuzzleConfig
{
    public bool correctParseMarker; // Not read.
    public float delayBetweenGames;
    public float attentionDuration;
    public float rebornAdditionalTime;
    public int allowedTimeoutsCount; // How many time-outs of one attempt still offer a reborn.
    public ConcreteJumpingPuzzleConfig[]? pathways;
}

public struct ConcreteJumpingPuzzleConfig
{
    public string? id; // The key of the course's template.
    public float gameDuration;
    public List<ProductPayout[]>? rewards; // The finish draws one set.
}
