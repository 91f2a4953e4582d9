using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Progress;

/// <summary>The three weapons that a player takes along besides the saber.</summary>
public static class PvPLoadoutRules
{
    public const int SlotCount = 3;

    private const int Empty = -1;

    /// <summary>Before the player has chosen, the first weapons that he has.</summary>
    public static PvPWeaponId?[] Slots(PvPSaveData data)
    {
        var chosen = data.loadout?.Select(WeaponOf)
            ?? PvPWeapons.Unlockable.Where(weapon => PvPProgressRules.IsAvailable(data, weapon)).Select(weapon => (PvPWeaponId?)weapon);
        PvPWeaponId?[] slots = [.. chosen.Take(SlotCount)];
        Array.Resize(ref slots, SlotCount);
        return slots;
    }

    /// <summary>A weapon that lies in another slot changes places.</summary>
    public static void Assign(ref PvPSaveData data, int slot, PvPWeaponId? weapon)
    {
        if (slot is < 0 or >= SlotCount || weapon == PvPWeaponId.Lightsaber)
            return;

        var slots = Slots(data);
        if (weapon is not null && Array.IndexOf(slots, weapon) is >= 0 and var other)
            slots[other] = slots[slot];
        slots[slot] = weapon;
        data.loadout = [.. slots.Select(each => each is { } id ? (int)id : Empty)];
    }

    /// <summary>Without those whose battles have run out.</summary>
    public static ushort BattleMask(PvPSaveData data) => (ushort)Slots(data)
        .Where(weapon => weapon is { } id && PvPProgressRules.IsAvailable(data, id))
        .Aggregate((int)PvPWeapons.Bit(PvPWeaponId.Lightsaber), (mask, weapon) => mask | PvPWeapons.Bit(weapon!.Value));

    private static PvPWeaponId? WeaponOf(int id) =>
        id is >= 0 and <= byte.MaxValue && PvPWeapons.IsDefined((PvPWeaponId)id) && (PvPWeaponId)id != PvPWeaponId.Lightsaber
            ? (PvPWeaponId)id
            : null;
}
