using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>The season pass: its first season, and those that follow. Dates are UTC.</summary>
public struct VexelPassConfig
{
    public bool correctParseMarker; // Not read.
    public string? startDate;
    public string? endDate;
    public string? goldenPassProductId;
    public string? eventOverTextKey;
    public PassAnchorConfig[]? anchors;
    public float dailyTaskHintDuration;
    public DailyTaskConfig[]? dailyTasks;
    public DailyTaskConfig[]? eventTasks;
    public VexelPassSeasonConfig[]? nextPasses;
}

/// <summary>A further season. Without anchors or tasks of its own it borrows those of the first.</summary>
public struct VexelPassSeasonConfig
{
    public string? startDate;
    public string? endDate;
    public string? goldenPassProductId;
    public string? eventOverTextKey;
    public PassAnchorConfig[]? anchors;
    public DailyTaskConfig[]? dailyTasks;
    public DailyTaskConfig[]? eventTasks;
}

/// <summary>One reward step.</summary>
public struct PassAnchorConfig
{
    public int points; // From the step before.
    public ProductPayout[]? freePassRewards;
    public ProductPayout[]? goldenPassRewards;
}
