using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Battle.Progress;

/// <summary>What a player has brought home from his matches, and what he takes into the next.</summary>
public struct PvPSaveData
{
    public string? rewardDay; // The day of rewardToday, as 2026-12-27.
    public int rewardToday;
    public List<PvPWeaponUnlock>? unlocks;
    public List<int>? loadout; // A weapon's number for each slot, or -1. Null until the player has chosen.
}

public struct PvPWeaponUnlock
{
    public int weapon;
    public int matchesLeft;
}

public sealed class PvPSavesHolder(ILocalDataProvider files, IHoldersRegistry registry) : DataHolder<PvPSaveData>(files, registry)
{
    protected override PvPSaveData CreateDefault() => new() { rewardDay = "", unlocks = [] };
}
