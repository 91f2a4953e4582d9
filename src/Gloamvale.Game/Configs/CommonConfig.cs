/*
 * Carries the general settings as plain data, with small structs for the groups within.
 * ConfigHolder.Read accepts the record by its marker, and after the whole pass ConfigHolder hands
 * the device ids on.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>General settings. Times are seconds.</summary>
public struct CommonConfig
{
    public bool correctParseMarker;
    public int firstEnterReward; // Golden apples.
    public float delayBoomBoxPlay; // Not read.
    public float nextInstrumentChoosingStateTime; // Not read.
    /// <summary>
    /// Goes to DeviceIdHolder.SetDeviceIds after the reading. It is null there if the record was
    /// refused, for CommonConfig is then still the default.
    /// </summary>
    public string[]? bloggerDeviceIds;
    public TutorialCinematicSetting startCinematic;
    public TutorialCinematicSetting midCinematic;
    public TutorialCinematicSetting finalCinematic;
    public bool isShowExitPopup; // Without it the back key does nothing at all.
    public ConfiguredSpawnConfig[]? configuredSpawns;
    public SpecialOfferConfig specialOffer;
    public bool reviewRequestAllowed;
    public int[]? reviewRequestDailyBonusDays;
    public CloudSaveConfig cloudSave;
}

/// <summary>
/// One shape for three cinematics, each with its own copy of the values.
/// </summary>
public struct TutorialCinematicSetting
{
    public bool showTutorSkip;
    public int delayShowTutorSkip;
    public bool showCinematicSkip;
    public int delayShowCinematicSkip;
}

public struct ConfiguredSpawnConfig
{
    public string? name;
    public ConfiguredSpawnItem[]? items;
}

public struct ConfiguredSpawnItem
{
    public ItemType type;
    public int count;
}

public struct SpecialOfferConfig
{
    public bool enabled;
    public string? productId;
    public int paidMultiplier;
}

public struct CloudSaveConfig
{
    public bool enabled;
    public float uploadMinIntervalSec;
}
