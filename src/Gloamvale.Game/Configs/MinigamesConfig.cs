/*
 * Gathers the settings of four mini-games in one record, with one nested struct for each. The
 * dendroid, robocat and bugs games describe their course as an array of waves, while the cameras
 * game uses plain numbers. The structs only hold values: a number missing from the record stays 0,
 * and a missing array stays null.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>Tuning of the mini-games. Times are seconds.</summary>
public struct MinigamesConfig
{
    public bool correctParseMarker;
    public CamerasMinigameConfig policeCameras;
    public MiniDendroidConfig miniDendroid;
    public MinigameRobocatConfig robocat;
    public MinigameBugsConfig bugs;
    /// <summary>
    /// Shared by the whole record, as none of the four nested structs has a payout list.
    /// </summary>
    public List<ProductPayout[]>? rewards; // A win draws one set.
}

public struct CamerasMinigameConfig
{
    public int glyphCount;
    public float neighborTeleportChance;
    public int replayPrice;
    public float neighborStunDuration;
    public float[]? neighborCameraHitWaitIntervals;
    public float cameraHitStunDuration;
    public int glyphsPerReward;
    public int glyphsPerRewardReplayIncrement;
}

public struct MiniDendroidConfig
{
    /// <summary>
    /// JsonOverlay.Apply replaces arrays whole, so an overlay that changes one wave has to repeat
    /// the others.
    /// </summary>
    public MiniDendroidWaveData[]? waveIntervals;
    public int playerHealth;
    public int volleyCount;
    public float volleyInterval;
    public float shootInterval;
    public float rotationSpeed;
    public float rotationSpeedTouch;
}

public struct MiniDendroidWaveData
{
    public float interval;
    public float attackIntervalMin;
    public float attackIntervalMax;
    public int health;
    public float hitProbability;
    public MiniDendroidUnit unit;
}

/// <summary>
/// The written-out values keep a stored number's meaning when members are reordered; an unset unit
/// is 0, Peter.
/// </summary>
public enum MiniDendroidUnit
{
    Peter = 0,
    DendroidRed = 1,
    DendroidGreen = 2,
    DendroidBlue = 3,
    DendroidYellow = 4,
}

public struct MinigameRobocatConfig
{
    public MinigameRobocatWaveData[]? waveIntervals;
    public int playerHealth;
    public int volleyCount;
    public float volleyInterval;
    public float shootInterval;
    public float rotationSpeed;
    public float rotationSpeedTouch;
    public float enemyRunSpeed;
}

public struct MinigameRobocatWaveData
{
    public float interval;
    public float attackIntervalMin;
    public float attackIntervalMax;
    public int health;
    /// <summary>
    /// Set wave by wave here; MiniDendroidWaveData has no such field.
    /// </summary>
    public int damage;
    public float hitProbability;
    public MinigameRobocatUnit unit;
}

public enum MinigameRobocatUnit
{
    CatRanged = 0,
    CatMelee = 1,
}

public struct MinigameBugsConfig
{
    public MinigameBugsWaveData[]? waveIntervals;
    public int volleyCount;
    public float volleyInterval;
    public float shootInterval;
    public float timeLimit;
    public bool adBannerEnabled;
    public bool adInterstitialWinEnabled;
    public bool adInterstitialLoseEnabled;
}

public struct MinigameBugsWaveData
{
    public float interval;
}
