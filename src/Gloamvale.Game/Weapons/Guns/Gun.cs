using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Weapons.Guns;

public interface IGunShootEvent : IEvent<IGunShootEvent>;

/// <summary>A reload has used up one unit of that kind.</summary>
public interface IUseItemEvent : IEvent<IUseItemEvent, ItemType>;

/// <summary>Fires from the eye along the view. One that is not ready reloads instead.</summary>
public abstract class Gun : Armament, IGunItem
{
    private const float RecoilDuration = 0.2f;

    /// <summary>The least seconds between two shots.</summary>
    public float FireRate { get; set; } = 0.5f;

    public float RecoilAngle { get; init; } = 1;

    /// <summary>A force for one physics step.</summary>
    public float BulletSpeed { get; init; } = 2000;

    public ParticleEmitter MuzzleEffect { get; set; } = null!;

    public bool IsReloading { get; protected set; }

    public abstract bool ReadyToShoot { get; }

    /// <summary>The player carries what would load it.</summary>
    public abstract bool CanReload { get; }

    public abstract int? Shots { get; }

    public bool IsOutOfAmmunition => !IsReloading && !CanReload;

    [Inject]
    protected EventAggregator EventAggregator { get; private set; } = null!;

    /// <summary>From which the least time to the next shot counts.</summary>
    protected double LastFireTime { get; set; } = double.NegativeInfinity;

    protected Vector3 BulletFirePosition => PlayerController.MainCamera.Object.Position;

    protected Vector3 BulletFireDirection => PlayerController.MainCamera.Object.Forward;

    protected virtual float Recoil => RecoilAngle;

    public void Fire()
    {
        if (IsReloading || Clock.Time - LastFireTime <= FireRate)
            return;

        if (!ReadyToShoot)
        {
            Reload();
            return;
        }

        // At the press, and not when the bullet has loaded: a second press meanwhile would fire what is no longer there.
        LastFireTime = Clock.Time;
        PerformShot().Forget(Log);
        EventAggregator.Publish<IGunShootEvent>();
    }

    public void GetSpecialButtonParameters(SceneObject? target, out SpecialButtonStates state, ref Color highlight) =>
        state = ReadyToShoot ? SpecialButtonStates.Fire : SpecialButtonStates.ReloadGun;

    /// <summary>Takes its ammunition before it first waits.</summary>
    protected abstract Task PerformShot();

    protected abstract void Reload();

    protected override void OnDisable() => IsReloading = false;

    /// <summary>All that the player sees and hears of a shot, but for the bullet.</summary>
    protected void ShowShot(string sound)
    {
        MuzzleEffect.Play();
        Audio.PlaySound(sound);
        PlayerController.Animation.OnAttack(UseGesture.Recoil);
        var (look, kicked) = (PlayerController.View.MouseLook, 0f);
        Runtime.Tweens.Number(PlayerController, 0, Recoil, RecoilDuration, angle =>
        {
            look.TiltUp(angle - kicked);
            kicked = angle;
        });
        PlayerInteractSystem.UpdateHud();
    }

    /// <summary>A new item in the eye, for guns that fire what can be picked up again.</summary>
    protected async Task FireItem(ItemType kind)
    {
        var facing = Rotations.Looking(BulletFireDirection);
        var item = (await ViewPool.PopAsync<BackpackItem>(kind.ToString(), BulletFirePosition, facing))!;
        item.RandomUid();
        References.CreateItemWithUid(item);
        References.AddToScene(item);
        item.Object.Layer = Layers.StickyBullet;
        Launch(item.Rigidbody, item.Object.Find("Model")!);
    }

    /// <param name="look">Grows as it leaves, since it starts in the eye.</param>
    protected void Launch(Body bullet, SceneObject? look)
    {
        bullet.AddForce(BulletFireDirection * BulletSpeed);
        look?.LocalScale = new Vector3(0.001f);
        look?.ScaleTo(1, 0.2f);
    }
}
