/*
 * Turns water solid for a while when something freezing hits it, and handles how water looks and
 * sounds to the player. Bullets and traps both end in Stun, which starts FreezeWater; this routine
 * sets the frozen state, waits and takes it back, and FrozenChanged tells of both changes.
 * FontainPressure and EnteredWater add what is special to the column and the pool, and WaterDepths
 * passes its hits on to another surface. FontainPressure and UnderWaterView switch the same
 * WaterEffect on the player's view camera.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <summary>Water in a trigger, which a freezing bullet or trap makes solid for the mode's time.</summary>
public abstract class FreezableWater(Collider volume, WaterFlowRendererController looks) : Component, IBulletDamageable, ITrapDamageable
{
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;

    public event Action? FrozenChanged;

    public bool IsFrozen { get; private set; }

    public DamageableAttribute DamageableAttribute => DamageableAttribute.TriggerDamage;

    public bool IsActivationInstantaneous => true;

    [Inject]
    protected IAudioSystem Audio { get; private set; } = null!;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // The 0 has no effect on the length, which Stun takes from the difficulty settings.
        if (attributes.HasAttribute(BulletAttribute.Freeze))
            Stun(StunType.Freeze, 0, silent: true);
    }

    /// <summary>
    /// Ice can't be frozen again, so a second hit doesn't prolong it: with a setting of 10 seconds,
    /// a hit at second 8 still leaves the thaw at 10.
    /// </summary>
    public bool CanBeStunned(StunType type, float seconds) => type == StunType.Freeze && !IsFrozen;

    public void Stun(StunType type, float seconds, bool silent)
    {
        if (CanBeStunned(type, seconds))
            Routines.Start(FreezeWater(_difficulty.GetCurrentDifficultySettings.waterFreezeDuration));
    }

    protected override void OnWake() => Object.Layer = Layers.Water;

    private IEnumerator<Wait> FreezeWater(int seconds)
    {
        Audio.PlaySound3DAtTransform(MarsSounds.Freeze, Object);
        looks.FreezeAction();
        SetFrozen(true);
        yield return Wait.Seconds(seconds);
        looks.UnFreezeAction();
        SetFrozen(false);
    }

    /// <summary>
    /// As a trigger the volume lets the player in, and as a plain collider it carries or blocks
    /// them. All three values change before the event is raised, so listeners already read the new
    /// IsFrozen.
    /// </summary>
    private void SetFrozen(bool isFrozen)
    {
        (IsFrozen, volume.IsTrigger, Object.Layer) = (isFrozen, !isFrozen, isFrozen ? Layers.Default : Layers.Water);
        Log.Raise(FrozenChanged);
    }
}

/// <summary>The waterfall's column. Frozen, it is cover.</summary>
public sealed class FontainPressure(CapsuleCollider column, WaterFlowRendererController looks)
    : FreezableWater(column, looks), ITriggerListener
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    /// <summary>
    /// Sets only the collider's size and presence; whether it is solid stays with SetFrozen.
    /// </summary>
    public void Flow(float radius) => (column.Enabled, column.Radius) = (true, radius);

    public void Stop() => column.Enabled = false;

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.IsPlayer())
            Soak(true);
    }

    public void OnTriggerLeft(Collider other)
    {
        if (other.Object.IsPlayer())
            Soak(false);
    }

    private void Soak(bool isWet) => _player.ViewCamera.Object.Require<WaterEffect>().SetIsUnderWater(isWet);
}

/// <summary>The pool, whose ice is the way to its island.</summary>
public sealed class EnteredWater(BoxCollider surface, WaterFlowRendererController looks) : FreezableWater(surface, looks)
{
    private IClipHolder? _waterClip;

    protected override void OnStart()
    {
        _waterClip = Audio.PlaySound3DAtTransform(MarsSounds.WaterNormal, Object);
        // The pool's sound is held while there is ice and goes on from the same clip after the
        // thaw.
        FrozenChanged += () =>
        {
            if (IsFrozen)
                _waterClip?.Pause();
            else
                _waterClip?.UnPause();
        };
    }
}

/// <summary>The water under a surface that is too thin to stop a fast shot.</summary>
public sealed class WaterDepths(FreezableWater surface) : Component, IBulletDamageable
{
    public DamageableAttribute DamageableAttribute => DamageableAttribute.TriggerDamage;

    /// <summary>
    /// The surface still decides by its own state, so a shot that hits both the surface and the
    /// depths freezes the water once.
    /// </summary>
    public void HandleBulletHit(BulletAttribute attributes) => surface.HandleBulletHit(attributes);
}

/// <summary>Tints the view while the player's head is under water.</summary>
public sealed class UnderWaterView(Bounds water) : Component, IUpdate
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    private bool _isUnder;

    public void Update()
    {
        var eye = _player.MainCamera.Object.Position;
        // The closest point equals the eye only when the eye is within the bounds. The effect is
        // set just when that differs from _isUnder, which flips in the same step, so a dive makes
        // one call and not one per frame.
        if (_isUnder != (water.ClosestPoint(eye) == eye))
            _player.ViewCamera.Object.Require<WaterEffect>().SetIsUnderWater(_isUnder = !_isUnder);
    }
}
