using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Weapons;

/// <summary>Bursts when it hits something very fast. Where a thrown one comes down, the neighbour goes to look.</summary>
public class Apple : BackpackItem, IContactListener, IItemThrowHandler
{
    private const float BurstingSpeed = 17;

    [Inject] private readonly ViewPool _pool = null!;
    [Inject(Optional = true)] private readonly IWatchman? _watchman = null;
    private bool _isThrown;

    /// <summary>The key of a pooled view.</summary>
    public string ImpactEffectName { get; init; } = AppleImpacts.Plain;

    public string? ImpactSound { get; init; } = AppleImpacts.Sound;

    public BulletAttribute BulletAttribute { get; init; }

    public List<ParticleEmitter> Particles { get; } = [];

    public bool HasParticles => Particles.Count > 0;

    [Inject]
    protected IAudioSystem Audio { get; private set; } = null!;

    /// <summary>In a gun its particles travel with it; in flight they stay behind.</summary>
    public void UpdateParticlesSpace(bool useLocal)
    {
        foreach (var particles in Particles)
            (particles.IsLocal, particles.Object.Layer) = (useLocal, useLocal ? Layers.ItemInHands : Layers.Default);
    }

    // One that falls from its tree calls nobody.
    public void OnItemThrown() => _isThrown = true;

    public void OnContactBegan(Contact contact)
    {
        // One step may bring several contacts, and the first can have been its end.
        if (!Object.IsActiveInHierarchy)
            return;

        if (_isThrown)
            _watchman?.StartWalkToNoise(Object.Position, NoiseGenerator.LevelOf(contact.Speed), contact.Other.Object);
        _isThrown = false;
        OnCollision(contact);
    }

    protected virtual void OnCollision(Contact contact)
    {
        if (contact.Speed > BurstingSpeed)
            Burst();
    }

    protected void Burst()
    {
        _pool.PopAsync<View>(ImpactEffectName, Object.Position, Object.Rotation).Forget(Log);
        if (ImpactSound is not null)
            Audio.PlaySound3DAtPosition(ImpactSound, Object.Position);
        Push();
    }
}

/// <summary>Bursts at the lightest touch, and hits as a bullet does. One that lies in a locker waits there to be taken.</summary>
public sealed class SpecialApple : Apple
{
    private IClipHolder? _hum;

    public string? OnPopAudio { get; init; }

    public IReadOnlyList<string> IgnoreTags { get; init; } = [];

    public override void OnPop()
    {
        base.OnPop();
        _hum = OnPopAudio is null ? null : Audio.PlaySound(OnPopAudio);
    }

    public override void OnPush()
    {
        base.OnPush();
        _hum?.Stop();
    }

    protected override void OnCollision(Contact contact)
    {
        if (additionalData.HasAttribute(BackpackItemViewAttribute.IsInLocker) || IgnoreTags.Contains(contact.Other.Object.Tag))
            return;

        contact.Other.Object.Get<IBulletDamageable>()?.HandleBulletHit(BulletAttribute);
        Burst();
    }
}
