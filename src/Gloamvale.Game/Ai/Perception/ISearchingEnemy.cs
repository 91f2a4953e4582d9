/*
 * Describes what a search needs from an enemy, how it ended, and what the overlay may show of it.
 */
using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Ai.Perception;

public interface ISearchingEnemy
{
    EnemyAiSettings AiSettings { get; }

    EnemyMemory Memory { get; }

    bool IsIgnoringPlayer { get; }

    EnemyAiDebugInfo DebugInfo { get; }
}

/// <summary>
/// Carries the result as one value that can't be changed afterwards.
/// </summary>
public readonly record struct SearchOutcome(bool Found, float DurationSeconds, int PointsVisited);

/// <summary>What an enemy has in mind, for the developer's overlay. No rule reads it.</summary>
public sealed class EnemyAiDebugInfo
{
    public Vector3? PredictedDestination { get; set; }

    public Vector3? SearchCenter { get; set; }

    public float SearchRadius { get; set; }

    public IReadOnlyList<Vector3> SearchPoints { get; set; } = [];

    /// <summary>
    /// An index into SearchPoints; -1 stands for none, as 0 is already the first point.
    /// </summary>
    public int CurrentSearchPoint { get; set; } = -1;

    /// <summary>
    /// PredictedDestination isn't part of a search and stays.
    /// </summary>
    public void ClearSearch()
    {
        SearchCenter = null;
        SearchRadius = 0;
        SearchPoints = [];
        CurrentSearchPoint = -1;
    }
}
