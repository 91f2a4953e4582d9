namespace Gloamvale.Game.Contracts.Analytics;

/// <summary>Which icon of the HUD was pressed. The names are reported as spelled here.</summary>
public enum IconId
{
    Jump = 0,
    SitDown = 1,
    StandUp = 2,
    Journal = 3,
    DailyTaskProgress = 4,
    DailyTaskProgressShower = 5,
    Settings = 6,
    Belt = 7,
    Backpack = 8,
    VexelPass = 9,
}
