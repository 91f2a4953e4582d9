namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>What exactly a currency was earned or spent for. The names are reported as spelled here.</summary>
public enum ItemId
{
    AdReward = 0,
    StartReward = 1,
    StopNeighbour = 2,
    MissionsReward = 3,
    DailyTaskReward = 4,
    AchivementsReward = 5,
    TakenBatteries = 6,
    DropBatteries = 7,
    Charge = 8,
    GetHint = 9,
    NewGame = 10,
    Cheat = 11,
    Wheel = 12,
    VexelTV = 13,
    Mission = 14,
    TimeReward = 15,
    HuaweiGift = 16,
    MakePotion = 17,
    TimeOffCancel = 18,
    BattlePass = 19,
    NewYearFireworks = 20,
    PoliceCamerasMinigameGlyph = 21,
    PoliceCamerasMinigameReplay = 22,
    QuestReward = 23,
    PvPMatch = 24,
}
