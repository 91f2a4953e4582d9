namespace Gloamvale.Game.Configs;

/// <summary>How enemies notice, remember and search for the player.</summary>
public struct EnemyAiSettings
{
    public bool enableSearch;
    public float lostSightGraceTime;
    public float memoryDuration;
    public int searchPointsCount;
    public float searchRadius;
    public float searchPointLookTime;
    public bool enableSuspicion;
    public float suspicionGainPerSecond;
    public float suspicionDecayPerSecond;
    public float suspicionPartialVisibilityFactor;
    public bool enablePrediction;
    public float predictionLeadTime;
    public float predictionMaxDistance;
    public bool enableCoordination;
    public float noiseSuspicionGain;
    public bool enableSightBasedChase;

    public const int MaxSearchPoints = 8;

    /// <summary>A copy within the ranges that enemies can work with, whatever a remote record said.</summary>
    public readonly EnemyAiSettings Sanitized() => this with
    {
        searchPointsCount = Math.Clamp(searchPointsCount, 0, MaxSearchPoints),
        suspicionPartialVisibilityFactor = Math.Clamp(suspicionPartialVisibilityFactor, 0, 1),
        noiseSuspicionGain = Math.Clamp(noiseSuspicionGain, 0, 1),
        enableSuspicion = enableSuspicion && suspicionGainPerSecond > 0 && suspicionDecayPerSecond > 0,
    };
}
