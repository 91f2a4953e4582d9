using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>Hints and rewards of quests. Times are seconds, prices golden apples.</summary>
public struct QuestsConfigs
{
    public bool correctParseMarker;
    public float finishQuestHintDuration;
    public int[]? hintReminderPopupDelayIntervals; // The last one repeats.
    public bool hintReminderDontShowAgainEnabled;
    public bool hintReminderEnabled;
    public bool hintForApplesEnabled;
    public int hintGhostPrice;
    public int hintNormalPrice;
    public int hintHardPrice;
    public bool useOldNeighborQuestVariant;
    public QuestRewardData[]? questRewards;
}

public struct QuestRewardData
{
    public int questId;
    public ProductPayout[]? payouts;
}
