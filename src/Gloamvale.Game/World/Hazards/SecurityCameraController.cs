/*
 * A camera that reacts to the player in its view zone: Watch first warns, then raises the alarm,
 * summons the watchman to the player and keeps renewing the noise. Calm is the common way back to
 * quiet, used when the player leaves and when the camera is stunned, disabled for good or switched
 * off as a component. A stun runs in a routine of its own, and while _isStun or IsDisabled is set,
 * neither a new watch nor a new stun begins.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Damage;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Hazards;

/// <summary>Turns yellow when the player steps into its view, and red three seconds later, which calls the neighbour.</summary>
public sealed class SecurityCameraController(PlayerZone view, Drawable signal, Drawable body, SceneObject shockedEffect)
    : Component, IBulletDamageable, IWorldItemDamageable
{
    private const float WarningSeconds = 3;
    private const string AnalyticsName = "SecurityCamera";

    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly IWatchman _watchman = null!;
    [Inject] private readonly TimeManager _time = null!;
    private readonly Ice _ice = new(body);
    private Routine? _watch;
    /// <summary>
    /// The sound that goes with the current lamp colour. It is kept so that it can be stopped or
    /// paused with the game, and so that the alarm can pace itself by its length.
    /// </summary>
    private IClipHolder? _sound;
    private bool _isStun;

    public bool IsAlarmed { get; private set; }

    public bool IsDisabled { get; private set; }

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    private string LevelName => Runtime.Scenes.Active.Name;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // A bullet without a stun, or with one of another kind, leaves the camera working.
        if (attributes.StunOf() is (StunType.Freeze or StunType.Shocked) and var stun)
            StunCamera(stun);
    }

    public void HandleWorldItemHit(WorldItem item) => StunCamera(StunType.Hit);

    public void StunCamera(StunType stunType)
    {
        // A stun in progress is neither restarted nor made longer by another hit.
        if (_isStun || IsDisabled)
            return;

        var settings = _difficulty.GetCurrentDifficultySettings;
        // Chosen before anything changes, so that an unknown type throws with the camera as it
        // was. The range goes by the numeric order of the enum, so moving its members changes
        // which types are accepted.
        var seconds = stunType switch
        {
            StunType.Freeze => settings.mechanismFreezeDuration,
            StunType.Shocked => settings.mechanismShockedDuration,
            StunType.Hit or (>= StunType.BrokenNeck and <= StunType.Minecraft) => settings.mechanismStunnedDuration,
            _ => throw new ArgumentOutOfRangeException(nameof(stunType)),
        };
        MachineStuns.Announce(stunType, seconds, Object, _windows, _audio);
        // The watch has to end here, or its alarm would go on making noise while the camera is
        // out.
        Calm();
        Routines.Start(Stunned(stunType, seconds));
    }

    /// <summary>For good.</summary>
    public void DisableCamera()
    {
        // Set first, because a stun still running reads it at its end and then leaves the signal
        // off.
        IsDisabled = true;
        signal.Enabled = false;
        Calm();
    }

    protected override void OnEnable()
    {
        view.Entered += Notice;
        view.Left += Calm;
        _time.OnGamePause += PauseSound;
        _time.OnGameResume += ResumeSound;
    }

    protected override void OnDisable()
    {
        view.Entered -= Notice;
        view.Left -= Calm;
        _time.OnGamePause -= PauseSound;
        _time.OnGameResume -= ResumeSound;
        // With the handlers gone the camera can't hear the player leave, so a running watch is
        // ended here.
        Calm();
    }

    private void PauseSound() => _sound?.Pause();

    private void ResumeSound() => _sound?.UnPause();

    private void Notice()
    {
        if (!_isStun && !IsDisabled)
            _watch = Routines.Start(Watch());
    }

    private void Calm()
    {
        _watch?.Stop();
        IsAlarmed = false;
        Signal(SignalLamp.Green, null);
    }

    private void Signal(Color color, string? sound)
    {
        signal.Tint = color;
        // The old sound has to stop before its holder is replaced, since afterwards nothing here
        // could reach it.
        _sound?.Stop();
        _sound = _audio.PlaySound3DAtPosition(sound, Object.Position);
    }

    private IEnumerator<Wait> Watch()
    {
        _analytics.GetEvent<IChasePlayerDesignAe>().Publish(SubEventId.MainGame, LevelName, AnalyticsName);
        Signal(SignalLamp.Yellow, "event:/GeneralCity/CameraYellow");
        yield return Wait.Seconds(WarningSeconds);

        IsAlarmed = true;
        _analytics.GetEvent<ICaughtEnemyDesignAe>().Publish(SubEventId.MainGame, LevelName, AnalyticsName);
        Signal(SignalLamp.Red, "event:/GeneralCity/CameraRed");
        _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("CAMERA_ALARM"));
        _watchman.Summon(_player.Object.Position);
        _player.SetNoise(NoiseLevel.Alarm);
        // Goes on until Calm stops the routine. The noise is renewed once per clip length but at
        // least a second apart: a clip of 2.5 seconds gives 2.5, one of 0.4 seconds or none at all
        // gives 1. The minimum keeps the loop from running without a wait.
        while (true)
        {
            yield return Wait.Seconds(MathF.Max(_sound?.GetClipLength() ?? 0, 1));
            _player.SetNoise(NoiseLevel.Alarm);
        }
    }

    private IEnumerator<Wait> Stunned(StunType type, float seconds)
    {
        (_isStun, signal.Enabled, shockedEffect.IsActive) = (true, false, type != StunType.Freeze);
        // Freeze shows ice in place of the shock effect. Shocked has the effect but plays no sound
        // here, and the remaining types get both.
        if (type == StunType.Freeze)
            _ice.Freeze();
        else if (type != StunType.Shocked)
            _audio.PlaySound3DAtPosition(MachineStuns.ShockSound, Object.Position);
        yield return Wait.Seconds(seconds);
        // Thaw is called whatever the type was. The signal then returns only if the camera wasn't
        // disabled during the stun.
        _ice.Thaw();
        (_isStun, signal.Enabled, shockedEffect.IsActive) = (false, !IsDisabled, false);
    }
}
