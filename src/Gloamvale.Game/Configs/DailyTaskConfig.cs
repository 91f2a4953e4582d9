namespace Gloamvale.Game.Configs;

/// <summary>A daily or event task of the season pass.</summary>
public sealed class DailyTaskConfig
{
    public TaskType type;
    public TaskOwner owner;
    public int weight; // In the daily draw.
    public int points;
    public int count;
    public string? data; // This and the next narrow the task down, each type in its own way.
    public string? subdata;
    public string? descriptionKey;
    public string? icon;
    public bool repeatable;
}

/// <summary>The season's records name these as they are spelt here.</summary>
public enum TaskType
{
    None = 0,
    CollectItems = 1,
    BuyItems = 2,
    CompleteJumpingPuzzle = 3,
    CompleteAllJumpingPuzzles = 4,
    WatchAds = 5,
    VexelTv = 6,
    OpenGame = 7,
    OpenSkinBox = 8,
    CompleteQuest = 9,
    PlayerJump = 10,
    UseItem = 11,
    ThrowItem = 12,
    PickupItem = 13,
    ShootAGun = 14,
    BrakeWindow = 15,
    StunEnemyNpc = 16,
    SpinWheelOfFortune = 17,
    ReceiveDailyBonusReward = 18,
    RentItem = 19,
    RentItemsAtOnce = 20,
    PvP = 21,
    Minigame = 22,
}

public enum TaskOwner
{
    Unknown = 0,
    Agatha = 1,
    Boy = 2,
    Brancy = 3,
    Emily = 4,
    Mary = 5,
    MrCao = 6,
    Neighbor = 7,
    Phoebe = 8,
    Piter = 9,
    Policeman = 10,
}
