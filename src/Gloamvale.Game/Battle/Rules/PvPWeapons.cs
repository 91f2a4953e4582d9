using static Gloamvale.Game.Battle.Rules.PvPWeaponId;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>The numbers are also the bits of a weapon mask.</summary>
public enum PvPWeaponId : byte
{
    AppleGun = 0,
    CryoBlaster = 1,
    ChakraGun = 2,
    Shocker = 3,
    EggGun = 4,
    FlowerGun = 5,
    BubbleGun = 6,
    StickyGun = 7,
    Lightsaber = 8,
}

/// <summary>What a player can hold or carry. 5 is free: the numbers travel and are stored.</summary>
public enum PvPItemId : byte
{
    None = 0,
    AppleGun = 1,
    CryoBlaster = 2,
    ChakraGun = 3,
    Apple = 4,
    Battery = 6,
    Shocker = 7,
    EggGun = 8,
    FlowerGun = 9,
    BubbleGun = 10,
    StickyGun = 11,
    StickyDart = 12,
    Lightsaber = 13,
}

/// <summary>The weapons of a match, and the masks that say which of them a player has.</summary>
public static class PvPWeapons
{
    private const int MostGuns = 3;

    public static readonly IReadOnlyList<PvPWeaponId> All = Enum.GetValues<PvPWeaponId>();

    public static readonly IReadOnlyList<PvPWeaponId> Guns = [.. All.Where(weapon => !IsMelee(weapon))];

    /// <summary>What a player can choose. The saber is everybody's.</summary>
    public static readonly IReadOnlyList<PvPWeaponId> Unlockable = Guns;

    /// <summary>The order of the weapon panel.</summary>
    public static readonly IReadOnlyList<PvPWeaponId> BeltOrder = [Lightsaber, .. Unlockable];

    public static readonly ushort AllMask = (ushort)All.Sum(weapon => Bit(weapon));

    public static ushort Bit(PvPWeaponId weapon) => (ushort)(1 << (int)weapon);

    public static bool IsDefined(PvPWeaponId weapon) => (int)weapon < All.Count;

    public static bool IsMelee(PvPWeaponId weapon) => weapon == Lightsaber;

    public static HitEffect EffectOf(PvPWeaponId weapon) => weapon switch
    {
        ChakraGun or Shocker or EggGun or FlowerGun or Lightsaber => HitEffect.Shock,
        BubbleGun => HitEffect.Slow,
        StickyGun => HitEffect.Stun,
        _ => HitEffect.Freeze,
    };

    /// <summary>The saber and at most three guns of the mask, the lowest numbers first.</summary>
    public static ushort LimitToLoadout(ushort mask) =>
        (ushort)(Bit(Lightsaber) + Guns.Where(gun => (mask & Bit(gun)) != 0).Take(MostGuns).Sum(gun => Bit(gun)));
}
