/*
 * Describes one difficulty mode as plain data, with a nested struct for each kind of enemy, trap
 * or mini-game. ConfigHolder keeps four of these, for normal, hard, insane and ghost, and builds
 * the last three by laying their JSON over the normal record. As all the groups are structs,
 * copying a record copies their values too.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>How enemies, traps and mini-games behave in one mode. Times are seconds, angles degrees, distances metres.</summary>
public struct DifficultySettings
{
    /// <summary>
    /// Checked by ConfigHolder for each of the four modes. A record without it is not stored, and
    /// that mode's property stays as it was.
    /// </summary>
    public bool correctParseMarker;
    /// <summary>
    /// What tells the modes apart is the name ConfigHolder asks for and the property it fills.
    /// </summary>
    public DifficultyMode Mode; // Not read.
    public bool isNeighborIgnorsPlayer;
    public bool isPolicemanIgnorsPlayer;
    /// <summary>
    /// Whole seconds, as are the durations below, while the nested groups use floats: 1.5 fits a
    /// turret's stunnedTime but not this.
    /// </summary>
    public int stunnedDuration;
    public int shockedDuration;
    public int explosionDuration;
    public int freezeDuration;
    public int speedDebuff; // Percent.
    public int waterFreezeDuration;
    public int mechanismStunnedDuration;
    public int mechanismShockedDuration;
    public int mechanismFreezeDuration;
    public float speedMultiplicator;
    public int numberOfStarsForMissionCompleted; // Not read.
    public int hintsNumber; // Not read.
    public float questDifficultyCoefficient; // This and the next three fill the bars of the difficulty window.
    public float hintsCoefficient;
    public float enemyAgressivenessCoefficient;
    public float trapsDangerCoefficient;
    public float viewAngle;
    public float distanceToDetect;
    public bool aggroPolicemanProtectCao;
    public bool aggroPolicemanCityOut; // Not read.
    public bool aggroPolicemanPoliceStation; // Not read.
    public int aggroPolicemanCityOutRadius; // Not read.
    /// <summary>
    /// This and the other groups declared below are structs, so one that was never filled reads as
    /// zeros and false, not as null.
    /// </summary>
    public GroundDroneDefenderSettings groundDroneDefenderSettings;
    public ShipChargingStationSettings shipChargingStationSettings;
    public FlyDroneSettings flyDroneSettings;
    public TurretSettings turretSettings;
    public AlarmSettings alarmSettings;
    public AlienCatSettings catSettings;
    public PoliceVanSettings policeVanSettings;
    /// <summary>
    /// Shares its type with the robocats' group, but the values are separate: changing one leaves
    /// the other alone.
    /// </summary>
    public PatrollingMinigameUnitsConfig patrollingDendroidSettings;
    public PatrollingMinigameUnitsConfig patrollingRobocatSettings;
    public LeverMinigameConfig leverMinigameSettings;
    public RebornConfig rebornSettings;
    public EnemyAiSettings enemyAiSettings;
}

public struct GroundDroneDefenderSettings
{
    public float viewAngle;
    public float distToCatch; // Not read.
    public float distToDetect;
    public float walkSpeed;
    public float runSpeed;
    public float stunnedTime;
    public float shockedTime;
    public float frozenTime;
    public float fireRate;
    public float afterFreezeDelay;
}

public struct ShipChargingStationSettings
{
    public int maxChargeValue; // Energy cells.
}

public struct FlyDroneSettings
{
    /// <summary>
    /// False by default, so an unfilled group does not make the drone ignore the player.
    /// </summary>
    public bool isIgnorePlayer;
    public float timeBeforeAlarm;
    public float viewAngle; // Not read.
    public float distanceToDetect;
    public float flySpeed;
    public float stunnedTime;
    public float shockedTime;
    public float frozenTime;
}

public struct TurretSettings
{
    public bool isIgnorePlayer;
    /// <summary>
    /// Unlike the numbers around it, this can be null, and is so in a default record.
    /// </summary>
    public string? id;
    public float fireRate;
    public float rotationBarrelSpeed;
    public float viewAngle;
    public float distanceToDetect;
    public float stunnedTime;
    public float shockedTime;
    public float frozenTime;
    public float afterFreezeDelay;
}

public struct AlarmSettings
{
    public int alarmDuration;
}

public struct AlienCatSettings
{
    public float detectRange;
    public float timer;
    public float stunDuration;
}

public struct PoliceVanSettings
{
    public float vanAlertDistance;
    public float vanDistanceToDetect;
    public float minPolicemanIdleTime;
    public float maxPolicemanIdleTime;
    public float minigameTimeLimit;
}

/// <summary>
/// Used for both dendroids and robocats, so a field added here appears in both groups.
/// </summary>
public struct PatrollingMinigameUnitsConfig
{
    public bool showReborn;
    public float viewDistance;
    public float viewAngle;
    public float awarenessDistance;
    public float stunnedTime;
    public float walkSpeed;
    public float runSpeed;
}

public struct LeverMinigameConfig
{
    public float timeLimit;
    public float incrementPerButton;
    public float decrementPerSecond;
    public float dangerDelay;
    public float dangerDuration;
    public float shockDuration;
}

/// <summary>
/// Both values are whole numbers, and both are 0 in a record that was never filled.
/// </summary>
public struct RebornConfig
{
    public int rebornTime;
    public int rebornPrice;
}
