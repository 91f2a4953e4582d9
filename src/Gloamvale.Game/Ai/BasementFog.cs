/*
 * Runs a frog that raises an alert at its own place when the player stays in its zone. The view
 * turns crossings of the zone and hits into events, and BasementFog answers them with routines
 * that call back into the view to show the result. Waiting, freezing and stun each have a routine
 * field of their own, so an event restarts only its own routine. A stun also holds back the report
 * of a player who enters, until HideStun looks again.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World.Damage;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Ai;

/// <summary>The frog's rules: who lingers near it makes it croak, and a moment later the neighbour knows.</summary>
public sealed class BasementFog
{
    private readonly BasementFogView _view;
    private readonly IAudioSystem _audio;
    private readonly EventAggregator _events;
    private readonly AlienCatSettings _settings;
    private Routine? _timer;
    private Routine? _freeze;
    private Routine? _stun;

    public BasementFog(BasementFogView view, DifficultyDataHolder difficulty, IAudioSystem audio, EventAggregator events)
    {
        _view = view;
        _audio = audio;
        _events = events;
        _settings = difficulty.GetCurrentDifficultySettings.catSettings;
        view.RadiusDetectTrigger = _settings.detectRange;
        view.OnPlayerEntered += () => Restart(ref _timer, StartTimer());
        view.OnPlayerExited += () => _timer?.Stop();
        view.OnFrogFrozen += () => Restart(ref _freeze, Freeze());
        view.OnFrogStunned += () => Restart(ref _stun, Stun());
    }

    /// <summary>
    /// Stopping the old routine makes a repeated event start the full time anew. With a
    /// stunDuration of 5, a second hit after 3 seconds ends the stun 8 seconds after the first. The
    /// field is passed by reference so that it then holds the new routine.
    /// </summary>
    private void Restart(ref Routine? routine, IEnumerator<Wait> steps)
    {
        routine?.Stop();
        routine = _view.Routines.Start(steps);
    }

    private void Play(string sound) => _audio.PlaySound3DAtPosition(sound, _view.Object.Position);

    /// <summary>
    /// With a timer of 4, the frog croaks after 4 seconds and the alert follows after 6. A player
    /// who leaves at 5 has heard the croak but prevents the alert, since leaving stops this routine
    /// at either wait.
    /// </summary>
    private IEnumerator<Wait> StartTimer()
    {
        yield return Wait.Seconds(_settings.timer);
        _view.ShowAnimation();
        Play("event:/Level2/Frog");
        yield return Wait.Seconds(_settings.timer / 2f);
        _events.Publish<IAlertEvent, Vector3, bool>(_view.Object.Position, true);
    }

    private IEnumerator<Wait> Freeze()
    {
        _view.ShowFreeze();
        Play(MachineStuns.FreezeSound);
        yield return Wait.Seconds(_settings.stunDuration);
        _view.HideFreeze();
    }

    private IEnumerator<Wait> Stun()
    {
        _view.ShowStun();
        Play(MachineStuns.ShockSound);
        yield return Wait.Seconds(_settings.stunDuration);
        _view.HideStun();
    }
}

/// <param name="lids">Close its eyes.</param>
/// <param name="zone">On an object with a sphere trigger.</param>
public sealed class BasementFogView(
    Animator animator, IReadOnlyList<Drawable> body, SceneObject lids, SceneObject stunParticle, PlayerZone zone)
    : Component, IBulletDamageable, IWorldItemDamageable
{
    public const string FrogTrigger = "FogTrigger";

    private readonly Ice _ice = new(body);

    public event Action? OnPlayerEntered;
    public event Action? OnPlayerExited;
    public event Action? OnFrogFrozen;
    public event Action? OnFrogStunned;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public float RadiusDetectTrigger
    {
        get => zone.Object.Require<SphereCollider>().Radius;
        set => zone.Object.Require<SphereCollider>().Radius = value;
    }

    public void ShowAnimation() => animator.SetTrigger(FrogTrigger);

    public void ShowFreeze() => _ice.Freeze();

    public void HideFreeze() => _ice.Thaw();

    /// <summary>
    /// The particle's IsActive is also the mark of a stun that OnWake's handler reads, so it must
    /// be switched together with the rest.
    /// </summary>
    public void ShowStun() => (animator.Speed, stunParticle.IsActive, lids.IsActive) = (0, true, true);

    /// <summary>It sees anew who is still there.</summary>
    public void HideStun()
    {
        (animator.Speed, stunParticle.IsActive, lids.IsActive) = (1, false, false);
        // An entry during the stun was not passed on, so a player who is inside now is reported
        // here, and the timer starts from zero.
        if (zone.IsPlayerInside)
            OnPlayerEntered?.Invoke();
    }

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // The two checks are independent: a bullet with both attributes freezes and stuns.
        if (attributes.HasAttribute(BulletAttribute.Freeze))
            OnFrogFrozen?.Invoke();
        if (attributes.HasAttribute(BulletAttribute.Shock))
            OnFrogStunned?.Invoke();
    }

    public void HandleWorldItemHit(WorldItem item) => OnFrogStunned?.Invoke();

    protected override void OnWake()
    {
        stunParticle.IsActive = lids.IsActive = false;
        zone.Left += () => OnPlayerExited?.Invoke();
        // Only entering is held back during a stun. Leaving is passed on even then, so a timer
        // that began earlier still stops.
        zone.Entered += () =>
        {
            if (!stunParticle.IsActive)
                OnPlayerEntered?.Invoke();
        };
    }
}
