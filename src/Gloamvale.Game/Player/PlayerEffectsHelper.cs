using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.Player;

/// <summary>
/// Runs a stun, a shock or a freeze: stops the player, tells him so, and releases him when the time is over.
/// Effects may run side by side; a cancel reaches only the newest.
/// </summary>
/// <param name="player">None in the menu, where no effect ever starts.</param>
public sealed class PlayerEffectsHelper(
    Runtime runtime, PlayerStateHolder state, IWindowHandler windows, IAudioSystem audio, PlayerControllerSettings? player = null)
    : IDisposable
{
    private const string FreezeSound = "event:/General/MechanicFreezeEffect";

    private readonly ScreenBlocker.OpenData _blocker = new(ScreenBlocker.Type.Transparent, null);
    private MyCancellation? _newest;
    private bool _isDisposed;

    private SceneObject Camera => player!.MainCamera.Object;

    private FreezeEffect Ice => player!.PlayerViewCamera.Object.Require<FreezeEffect>();

    public void Stun(float seconds, Action stop, Action release) => Shake("SELF_STUNNED", seconds, stop, release, Sway).Forget(runtime.Log);

    public void Shock(float seconds, Action stop, Action release) =>
        Shake("SELF_SHOCKED", seconds, stop, release, Twitch).Forget(runtime.Log);

    public void Freeze(float seconds, Action stop, Action release) => RunFreeze(seconds, stop, release).Forget(runtime.Log);

    /// <summary>Ends the newest effect without releasing the player.</summary>
    public void CancelEffects()
    {
        _newest?.Cancel();
        if (_isDisposed)
            return;

        state.SetState(PlayerState.IsFrozen, false);
        state.SetState(PlayerState.IsThrowing, false);
        Ice.DisableFreezeEffect();
        CloseOwnBlocker();
        Camera.LocalRotation = Quaternion.Identity;
    }

    public void Dispose()
    {
        _newest?.Cancel();
        _isDisposed = true;
    }

    private static Vector3 Sway(float seconds) => new(5 * MathF.Sin(3 * seconds), 15 * MathF.Cos(1.5f * seconds), 0);

    private Vector3 Twitch(float seconds) => new(runtime.Random.OnUnitCircle() * runtime.Random.NextSingle(), 0);

    private async Task Shake(string term, float seconds, Action stop, Action release, Func<float, Vector3> anglesAfter)
    {
        var effect = Begin(term, seconds);
        stop();
        for (var gone = 0f; seconds - gone > 0.01f;)
        {
            if (runtime.Clock.Delta > 0)
                Camera.LocalAngles = anglesAfter(gone);
            gone += runtime.Clock.Delta;
            await runtime.Scheduler.NextFrame();
            if (effect.IsCancel || _isDisposed)
                return;
        }

        CancelEffects();
        release();
    }

    private async Task RunFreeze(float seconds, Action stop, Action release)
    {
        var effect = Begin("SELF_FROZEN", seconds);
        audio.PlaySound3DAtTransform(FreezeSound, Camera);
        Ice.StartFreezingEffect(seconds);
        stop();
        await runtime.Scheduler.Delay(seconds);
        if (effect.IsCancel || _isDisposed)
            return;

        release();
        CloseOwnBlocker();
        state.SetState(PlayerState.IsFrozen, false);
    }

    private MyCancellation Begin(string term, float seconds)
    {
        state.SetState(PlayerState.IsFrozen, true);
        windows.OpenWindow(WindowType.PopupText, runtime.Texts.Get(term));
        _blocker.Countdown = seconds;

        // A blocker that is up may be the fade before a restart, whose end must still come.
        if (!windows.IsOpen(WindowType.ScreenBlocker))
            windows.OpenWindow(WindowType.ScreenBlocker, _blocker);
        return _newest = new MyCancellation();
    }

    private void CloseOwnBlocker()
    {
        if (_blocker.IsShown)
            windows.CloseWindow(WindowType.ScreenBlocker);
    }
}
