using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>Tuning of the slingshot duel. Times are seconds.</summary>
public struct MiniGameCatapultConfig
{
    public bool correctParseMarker; // Not read.
    public MiniGameCatapultPlayerConfig playerConfig;
    public MiniGameCatapultEnemyConfig[]? enemies;
    public List<ProductPayout[]>? rewards; // A win draws one set.
}

public struct MiniGameCatapultPlayerConfig
{
    public float speedRotation; // Degrees for each unit of the walking axes.
    public float rotationSpeedTouch; // Degrees for each unit of the look axes.
    public int health;
    public float shootRate; // The least time between two shots.
    public float timeFlyBullet;
}

public struct MiniGameCatapultEnemyConfig
{
    public int order;
    public int health;
    public float shootRate; // From a shot to the next scream.
    public float startDelay; // From the scream to the shot.
    public float timeFlyBullet;
    public float hitRate; // The chance that a shot is aimed straight at the player.
}
