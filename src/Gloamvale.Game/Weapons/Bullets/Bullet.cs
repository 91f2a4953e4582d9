using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Weapons.Bullets;

/// <summary>Flies as it was pushed, tells what it meets of its attributes, and goes back to the pool with a splash.</summary>
public class Bullet : LimitedLifetimeView, IContactListener, ITriggerListener
{
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private SceneObject? _source;

    public BulletAttribute Attributes { get; init; }

    /// <summary>Otherwise it shows by itself how it leaves the gun.</summary>
    public virtual bool GrowsWhenFired => true;

    /// <summary>The key of a pooled view.</summary>
    public required string ImpactEffect { get; init; }

    /// <summary>Other effects for what carries one of these tags.</summary>
    public IReadOnlyDictionary<string, string>? AlternativeImpactEffect { get; init; }

    public IReadOnlyList<string> IgnoreTags { get; init; } = [];

    public required string ImpactSound { get; init; }

    public Body Rigidbody => field ??= Object.Require<Body>();

    public Collider Collider => field ??= Object.Require<Collider>();

    /// <summary>Whoever fired it is not hit.</summary>
    public void SetSource(SceneObject source) => _source = source;

    // One step may bring several contacts, and the first can have been its end.
    public virtual void OnContactBegan(Contact contact)
    {
        if (Object.IsActiveInHierarchy && IsStoppedBy(contact.Other))
            Hit(contact.Other);
    }

    public virtual void OnTriggerEntered(Collider other)
    {
        if (Object.IsActiveInHierarchy && ReceiverOf(other) is not null)
            Hit(other);
    }

    public virtual void OnTriggerLeft(Collider other)
    {
    }

    public override void OnPush()
    {
        (Rigidbody.Velocity, Rigidbody.AngularVelocity, _source) = (default, default, null);
        base.OnPush();
    }

    protected virtual void Hit(Collider other)
    {
        ReceiverOf(other)?.HandleBulletHit(Attributes);
        ShowImpact(other);
        Push();
    }

    protected bool IsStoppedBy(Collider other) =>
        !(_source is { IsDestroyed: false } && other.Object.IsWithin(_source)) && !IgnoreTags.Contains(other.Object.Tag);

    protected IBulletDamageable? ReceiverOf(Collider other) =>
        IsStoppedBy(other) && other.Object.Get<IBulletDamageable>() is { } receiver
        && (!other.IsTrigger || receiver.DamageableAttribute.HasAttribute(DamageableAttribute.TriggerDamage))
            ? receiver
            : null;

    protected void ShowImpact(Collider other)
    {
        var effect = AlternativeImpactEffect?.GetValueOrDefault(other.Object.Tag) ?? ImpactEffect;
        _viewPool.PopAsync<View>(effect, Object.Position, Object.Rotation).Forget(Log);
        PlayImpactSound();
    }

    protected void PlayImpactSound() => _audio.PlaySound3DAtPosition(ImpactSound, Object.Position);
}

/// <summary>Hits everything around the first solid thing that it meets, each receiver once.</summary>
public sealed class Grenade : Bullet
{
    public float ExplosionRadius { get; init; }

    public override void OnTriggerEntered(Collider other)
    {
    }

    protected override void Hit(Collider other)
    {
        List<Collider> around = [];
        Runtime.Physics.Overlap(Volume.Sphere(Object.Position, ExplosionRadius), LayerMask.All, around, triggers: true);
        foreach (var receiver in around.Select(ReceiverOf).OfType<IBulletDamageable>().Distinct().ToList())
            receiver.HandleBulletHit(Attributes);
        ShowImpact(other);
        Push();
    }
}
