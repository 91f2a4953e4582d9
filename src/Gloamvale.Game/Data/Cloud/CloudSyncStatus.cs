namespace Gloamvale.Game.Data.Cloud;

public enum CloudSyncStatus
{
    Disabled = 0,
    SignedOut = 1,
    Idle = 2,
    Busy = 3,

    /// <summary>Both this device and the cloud have moved on; the player must choose.</summary>
    Conflict = 4,

    /// <summary>The cloud's progress is staged and takes over at the next start.</summary>
    RestartPending = 5,
    Error = 6,

    /// <summary>The player deleted the cloud data, and this device stays out until it is enabled again.</summary>
    OptedOut = 7,

    /// <summary>A later version of the game wrote the cloud's progress, and this one leaves it alone.</summary>
    GameOutdated = 8,

    /// <summary>The stored settings can't be read, so neither the cloud's place nor what was agreed with it is known.</summary>
    SettingsUnreadable = 9,
}

public enum CloudSyncAction
{
    None = 0,
    Upload = 1,
    RestoreFromCloud = 2,
    Conflict = 3,
}

public enum CloudSyncEvent
{
    Start = 0,
    SignIn = 1,
    Upload = 2,
    Restore = 3,
    ConflictChoice = 4,
    Delete = 5,
    Transfer = 6,
}

public enum CloudTransferResult
{
    Done = 0,
    NotConfirmed = 1,
    Failed = 2,
}
