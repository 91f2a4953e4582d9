using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.Minigames.Dendroid;

public sealed class CrabGunTurretView(ParticleEmitter shootEffect) : GunView
{
    /// <summary>How far before the camera a bullet joins the line of sight.</summary>
    private const float Convergence = 8;

    protected override async Task Launch()
    {
        var (eye, forward, muzzle) = (Camera.Object.Position, Camera.Object.Forward, BulletSpawnPoint.Position);
        shootEffect.Play();
        AudioSystem.PlaySound3DAtTransform("event:/MiniGames/Dendroids/CrabGunShot", Object);
        var bullet = await ViewPool.Borrow<CrabBulletView>(DendroidTemplates.Bullet, muzzle, Camera.Object.Rotation, Token);
        bullet.Move(forward, eye + forward * Convergence);
    }
}

/// <summary>It leaves the muzzle for a point on the line of sight, and then follows that line: so it hits what the sights show.</summary>
public sealed class CrabBulletView : Bullet, IFixedUpdate
{
    public const float Speed = 20;

    private Vector3 _trueDirection;
    private Vector3? _firstFlyTarget;

    public void Move(Vector3 trueDirection, Vector3 firstFlyTarget) => (_trueDirection, _firstFlyTarget) = (trueDirection, firstFlyTarget);

    public void FixedUpdate()
    {
        var way = _firstFlyTarget - Rigidbody.Position ?? _trueDirection;
        var arrives = _firstFlyTarget is not null && way.Length() < Speed * Clock.FixedStep;
        Rigidbody.Velocity = arrives ? way / Clock.FixedStep : way.Normalized() * Speed;
        if (arrives)
            _firstFlyTarget = null;
    }
}

/// <summary>Once the farm has been held, the gun on its stand starts the game again.</summary>
public sealed class CrabGunInteractableView(InteractableFlow interactable) : Component, IQuestDataObserver<QuestStatus>
{
    public const int QuestId = 10;

    [Inject] private readonly QuestStatusHolder _quests = null!;
    [Inject] private readonly MiniDendroidFacade _facade = null!;

    public void Update(int questId, QuestStatus data) => interactable.Object.IsActive = data == QuestStatus.Completed;

    protected override void OnStart()
    {
        interactable.Object.IsActive = false;
        interactable.OnInteracted += () => _facade.StartGame().Forget(Log);
        _quests.Attach(QuestId, this);
    }

    protected override void OnDestroy() => _quests?.Detach(QuestId, this);
}
