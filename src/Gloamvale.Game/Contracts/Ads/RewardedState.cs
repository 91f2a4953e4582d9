/*
 * Ties a reward to the request that asked for it, through the one RewardedState value that all
 * subscribers of the ad handler share. WatchRewarded pays only while that value equals its own
 * purpose, then sets Undefined, so a second reward event finds no match.
 */
namespace Gloamvale.Game.Contracts.Ads;

/// <summary>What the current rewarded ad pays for.</summary>
public enum RewardedState
{
    Undefined = 0,
    Hint = 1,
    Shop = 2,
    Reborn = 3,
    Confirmation = 4,
    Daily = 5,
    Achievement = 6,
    FortuneSpeedUp = 7,
    GhostMode = 8,
    VexelTv = 9,
    FindEnergyCells = 10,
    TimeOff = 11,
    MissionWin = 12,
    RandomRewardTake = 13,
    RandomRewardReroll = 14,
    DetectiveTaskHint = 15,
    QuestHintReminderPopup = 16,
    HudRentBar = 17,
    JumpingPuzzleWin = 18,
    VexelPassDailyTaskHint = 19,
    MiniGameCatapultWin = 20,
    SeparateMiniGameDendroidWin = 21,
    SeparateMiniGameRobocatWin = 22,
    SeparateMiniGameLeverWin = 23,
    SeparateMiniGameBugsWin = 24,
    SeparateMiniGameCatapultWin = 25,
    PvPWeaponUnlock = 26,
}
