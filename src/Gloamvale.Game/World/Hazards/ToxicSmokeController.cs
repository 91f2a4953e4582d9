/*
 * A gas zone that counts down the player's breath and ends the attempt when none is left. Entering
 * turns the poisoned overlay on and starts Suffocate; leaving turns the overlay off and stops the
 * routine. A catch breaks off the count, and the routine waits until it is over before it starts
 * again with full breath.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Hazards;

/// <summary>Gas: who stays in it too long starts the level again.</summary>
public sealed class ToxicSmokeController : PlayerZone
{
    private const string EnemyId = "GreemGas";

    [Inject] private readonly RebornHandler _reborn = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    private Routine? _suffocation;
    private IClipHolder? _cough;

    public float TimeToDie { get; init; } = 5;

    private PoisonedEffect Overlay => _player.ViewCamera.Object.Require<PoisonedEffect>();

    private bool IsCaught => _state.HasState(PlayerState.IsCaught);

    /// <summary>
    /// Ends only the countdown; the overlay stays until OnLeft.
    /// </summary>
    public void LeaveSmoke() => _suffocation?.Stop();

    protected override void OnEntered()
    {
        _analytics.GetEvent<IChasePlayerDesignAe>().Publish(SubEventId.MainGame, Runtime.Scenes.Active.Name, EnemyId);
        Overlay.IsPoisoned = true;
        _suffocation = Routines.Start(Suffocate());
    }

    protected override void OnLeft()
    {
        Overlay.IsPoisoned = false;
        if (!_state.HasState(PlayerState.IsControlDisabled))
            Tell("GAS_FRESH_AIR");
        LeaveSmoke();
    }

    private IEnumerator<Wait> Suffocate()
    {
        while (true)
        {
            // Each pass is one message, one cough and about a second. With a TimeToDie of 5 the
            // messages count 5, 4, 3, 2, 1, and then the breath is gone. Fractions take a full
            // pass: 2.5 gives three.
            for (var breath = TimeToDie; breath > 0 && !IsCaught; breath--)
            {
                Tell("GAS_BREATH_LEFT", breath);
                _cough = _audio.PlaySound("event:/General/Cough");
                // Waits frame by frame and not for a whole second at once, so that a catch is
                // noticed on the next frame.
                for (var second = 0f; second < 1 && !IsCaught; second += Clock.Delta)
                    yield return Wait.NextFrame;
            }

            _cough?.Stop();
            // The loop also ends on a catch, and then the attempt must not be ended a second time
            // from here.
            if (!IsCaught)
                EndTheAttempt();

            // The catch ends the attempt. After a second chance the breath is full again.
            yield return Wait.Until(() => IsCaught);
            // This wait alone wouldn't do: if IsCaught isn't set yet after EndTheAttempt, it would
            // pass at once and the countdown would begin anew. The wait before it holds the
            // routine until the catch has begun.
            yield return Wait.While(() => IsCaught);
        }
    }

    private void EndTheAttempt()
    {
        Tell("GAS_NO_BREATH");
        _analytics.GetEvent<ICaughtEnemyDesignAe>().Publish(SubEventId.MainGame, Runtime.Scenes.Active.Name, EnemyId);
        _player.Routines.StopAll();
        _player.StopPlayer();
        _reborn.Reload();
    }

    private void Tell(string term, params object[] values) =>
        _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Format(term, values));
}
