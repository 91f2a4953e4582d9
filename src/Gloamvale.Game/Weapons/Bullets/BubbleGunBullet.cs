/*
 * A blob flies like a normal bullet until its first solid contact, where it turns into a wide
 * trigger pinned to whatever it struck. From then on receivers are told of a hit when they enter
 * the area and of a stop when they leave it, and the set of those inside keeps each from being
 * told twice. The landing also starts a countdown that ends in a shrink and a push back to the
 * pool. The animation class scales and turns only the visible model, never the collider.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Weapons.Bullets;

/// <summary>A blob that stays where it lands and slows everybody in it, until it pops.</summary>
public sealed class BubbleGunBullet(GooBounceHitAnimation goo) : Bullet, IFixedUpdate
{
    private const float FlyingRadius = 0.14f;
    private const float StuckRadius = 0.7f;
    private const float DestroyCooldown = 6;

    [Inject] private readonly IConfigHolder _configs = null!;

    /// <summary>
    /// Each receiver in here has had HandleBulletHit and is still owed one HandleBulletStop.
    /// </summary>
    private readonly HashSet<IBulletDamageable> _affected = [];
    private SceneObject? _carrier;
    private Vector3 _placeOnCarrier;

    /// <summary>
    /// RechargedGun.Shoot then hands Launch no model to grow, so ShootAnim is alone in scaling it.
    /// </summary>
    public override bool GrowsWhenFired => false;

    public override void OnPop()
    {
        LifeTime = _configs.Get(out GunsConfig guns) ? guns.BubbleGun.bulletLifeTime : DestroyCooldown;
        SetStuck(false);
        base.OnPop();
        goo.ShootAnim();
    }

    public override void OnPush()
    {
        // Being pushed brings no trigger exit to rely on here, so whoever is still inside gets the
        // stop now, before the set is emptied for the next use.
        foreach (var receiver in _affected)
            receiver.HandleBulletStop(Attributes);
        _affected.Clear();
        _carrier = null;
        base.OnPush();
    }

    public override void OnContactBegan(Contact contact)
    {
        // Only the first stopping contact counts: a set carrier means that it has already landed.
        if (!Object.IsActiveInHierarchy || _carrier is not null || !IsStoppedBy(contact.Other))
            return;

        SetStuck(true);
        (_carrier, Object.Position) = (contact.Other.Object, contact.Point);
        _placeOnCarrier = _carrier.ToLocal(contact.Point);
        goo.HitBounceAnim(contact.Normal);
        ShowImpact(contact.Other);
        // The carrier is entered by hand, and only after _carrier is set, since OnTriggerEntered
        // ignores everything before the landing.
        OnTriggerEntered(contact.Other);
        Routines.Start(Disappear());
    }

    public override void OnTriggerEntered(Collider other)
    {
        if (_carrier is null || other.IsTrigger || ReceiverOf(other) is not { } receiver || !_affected.Add(receiver))
            return;

        (receiver as IProvokable)?.Provoke();
        receiver.HandleBulletHit(Attributes);
        PlayImpactSound();
    }

    public override void OnTriggerLeft(Collider other)
    {
        // The carrier stays affected until the push, even if its collider leaves the trigger.
        if (other.Object != _carrier && !other.IsTrigger && ReceiverOf(other) is { } receiver && _affected.Remove(receiver))
            receiver.HandleBulletStop(Attributes);
    }

    // It follows its carrier without being its child, since the level's boxes are scaled unevenly.
    public void FixedUpdate()
    {
        // The point is kept in the carrier's own space, so the blob moves and turns with it; once
        // the carrier is inactive, the blob stays at its last place.
        if (_carrier is { IsActiveInHierarchy: true })
            Object.Position = _carrier.ToWorld(_placeOnCarrier);
    }

    /// <summary>
    /// Stuck, it is kinematic so that gravity can't pull it off, and its radius grows from 0.14 to
    /// 0.7 to cover an area. OnPop calls this with false to undo both for a pooled blob.
    /// </summary>
    private void SetStuck(bool isStuck)
    {
        (Rigidbody.Velocity, Rigidbody.IsKinematic, Rigidbody.IsContinuous) = (default, isStuck, !isStuck);
        (Collider.IsTrigger, ((SphereCollider)Collider).Radius) = (isStuck, isStuck ? StuckRadius : FlyingRadius);
        Object.Layer = isStuck ? Layers.IgnoreRaycast : Layers.Bullet;
    }

    private IEnumerator<Wait> Disappear()
    {
        yield return Wait.Seconds(DestroyCooldown);
        // The push waits for the 0.6 second shrink, so a blob that nothing else ends goes about
        // 6.6 seconds after landing.
        goo.Disappear(Push);
    }
}

/// <summary>How a blob swells in flight, splats and shrinks away.</summary>
public sealed class GooBounceHitAnimation(SceneObject blob)
{
    private static readonly Vector3 Puddle = new(3.8f, 1.5f, 3.8f);

    /// <summary>
    /// The last use may have left the model tilted and shrunk to 0.01, so both are reset before it
    /// swells.
    /// </summary>
    public void ShootAnim()
    {
        (blob.LocalRotation, blob.LocalScale) = (Quaternion.Identity, new Vector3(0.1f));
        blob.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
    }

    public void HitBounceAnim(Vector3 surfaceNormal)
    {
        // A blob that lands within 0.3 seconds is still swelling towards 1, which would fight the
        // scaling to the puddle.
        blob.Runtime.Tweens.StopFor(blob);
        blob.Rotation = Rotations.Looking(surfaceNormal) * Rotations.FromAngles(90, 0);
        blob.ScaleTo(Puddle, 0.35f).Eased(Ease.OutBack);
    }

    public void Disappear(Action onComplete) => blob.ScaleTo(0.01f, 0.6f).OnComplete(onComplete);
}
