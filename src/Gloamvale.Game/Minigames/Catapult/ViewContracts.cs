namespace Gloamvale.Game.Minigames.Catapult;

public readonly record struct EnemyViewData(Vector3 Position, Quaternion Rotation);

/// <summary>The duel's scene. Like every view of the duel, it goes back when the round ends.</summary>
public interface IViewData
{
    const string Key = "MiniGameCatapult";

    IPlayerSlingshotView PlayerSlingshotView { get; }

    SceneObject StartAimPoint { get; }

    SceneObject FinishAimPoint { get; }

    IEnumerable<EnemyViewData> EnemiesViewData { get; }
}

public interface IPlayerSlingshotView
{
    event Action<SceneObject>? PlayerCollision;

    event Action<SceneObject>? ShieldCollision;

    Camera PlayerCamera { get; }

    SceneObject CatapultRoot { get; }

    SceneObject LaunchPosition { get; }

    IAimView AimView { get; }

    /// <summary>Calls back when the shield rests, unless it was sent elsewhere meanwhile.</summary>
    void ShowShield(bool show, Action callback);

    /// <summary>Calls back when the stone leaves.</summary>
    void Shoot(Action callback);

    void PlayCameraShake();
}

public interface IAimView
{
    bool Show { set; }
}

public interface IEnemyView
{
    event Action<SceneObject>? Collision;

    SceneObject LaunchPoint { get; }

    IReadOnlyList<SceneObject> ShieldLevels { get; }

    void SetArrowColor(Color color);

    void Scream();

    /// <summary>Calls back when the stone leaves.</summary>
    void Shot(Action callback);

    void Activate();

    void Despawn();
}

public interface IEnemyViewFactory
{
    Task<IEnemyView> Create(Vector3 position, Quaternion rotation, CancellationToken round);
}

public interface IBullet
{
    /// <summary>It has flown all its way and touched nothing.</summary>
    event Action<IBullet>? Missed;

    void Launch(Vector3 targetPosition, float timeFly);
}

public interface IBulletFactory
{
    Task<IBullet> CreateCatapultBullet(Vector3 position, CancellationToken round);

    Task<IBullet> CreateSlingshotBullet(Vector3 position, Quaternion rotation, CancellationToken round);
}
