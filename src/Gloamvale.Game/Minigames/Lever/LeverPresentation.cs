/*
 * Turns the lever round's phases into what the player sees and hears. Four independent handlers
 * listen to the same data holder: one hides and restores the level's own lever, one takes and
 * gives back the screen, one spawns the game's view, and one plays sounds. What is taken in
 * OnStarting is given back in OnEnded, except that the level's lever and the spawned view are left
 * as they are when StaysInView says so.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Minigames.Lever;

/// <summary>The lever that stands in the level gives way to the game's own. Once it is pulled, it needs no outline any more.</summary>
public sealed class MinigameLeverWorldHandler(MinigameLeverDataHolder data, LeverSite site) : LeverHandler(data)
{
    private OutlineToggler? _dimmed;

    protected override void OnStarting()
    {
        site.Handle.IsActive = false;
        // Remembers the outline if it was on, so that one which was already off isn't switched on
        // after the round.
        _dimmed = site.Panel.Get<OutlineToggler>() is { IsActive: true } outline ? outline : null;
        _dimmed?.OutlineOff();
    }

    protected override void OnEnded(EndGameReason reason)
    {
        if (StaysInView(reason))
            return;

        site.Handle.IsActive = true;
        if (reason != EndGameReason.Win)
            _dimmed.OrNull()?.OutlineOn();
    }
}

public sealed class MinigameLeverUIHandler(MinigameLeverDataHolder data, MinigameScreen screen) : LeverHandler(data)
{
    protected override void OnStarting() => screen.Take(WindowType.MinigameLeverUI);

    protected override void OnEnded(EndGameReason reason) => screen.GiveBack();
}

public sealed class MinigameLeverViewHandler(MinigameLeverDataHolder data, SpawnProvider spawner, MinigameHelper helper, Log log)
    : LeverHandler(data)
{
    protected override void OnStarting() => Show(Data.Token).Forget(log);

    /// <summary>
    /// The screen handler above has no such early return, so the window goes back even when the
    /// view stays.
    /// </summary>
    protected override void OnEnded(EndGameReason reason)
    {
        if (StaysInView(reason))
            return;

        helper.EnablePlayer();
        spawner.Despawn(SpawnType.MinigameLever);
    }

    /// <summary>
    /// The caller reads the token before the wait, so it belongs to the round that asked for the
    /// view.
    /// </summary>
    private async Task Show(CancellationToken round)
    {
        var views = await spawner.SpawnAsync(SpawnType.MinigameLever);
        // The round may be over before the spawn is done, with its Despawn already past. Such late
        // views are handed back here, and the player isn't disabled.
        if (round.IsCancellationRequested)
        {
            views.ForEach(late => late.Push());
            return;
        }

        ((MinigameLeverView)views[0]).Follow(Data);
        helper.DisablePlayer();
    }
}

public sealed class LeverMinigameSoundHandler : LeverHandler
{
    private readonly IAudioSystem _audio;
    private IClipHolder? _clockClip;

    public LeverMinigameSoundHandler(MinigameLeverDataHolder data, MinigameLeverFacade facade, IAudioSystem audio) : base(data)
    {
        _audio = audio;
        facade.OnButtonPressed += OnPressed;
        data.OnLeverSafetyChanged += OnSafetyChanged;
        data.OnPlayerShockedChanged += OnShockedChanged;
    }

    public override void Dispose()
    {
        _clockClip?.Stop();
        base.Dispose();
    }

    protected override void OnInProgress()
    {
        _clockClip = _audio.PlaySound("event:/MiniGames/Lever/LeverMinigameClock");
        // The round begins safe without raising the safety event, so the first count has to be
        // started here.
        StartRoutine(CountLamps());
    }

    protected override void OnEnding(EndGameReason reason)
    {
        _clockClip?.Stop();
        // A round that the player closes ends without a win or lose sound.
        if (reason != EndGameReason.Close)
            _audio.PlaySound(
                reason == EndGameReason.Win ? "event:/MiniGames/Lever/LeverMinigameWin" : "event:/MiniGames/Lever/LeverMinigameLose");
    }

    private void OnPressed() => _audio.PlaySound(UiSounds.Button);

    private void OnShockedChanged(bool isShocked)
    {
        if (isShocked)
            _audio.PlaySound("event:/MiniGames/Lever/LeverMinigameShock");
    }

    private void OnSafetyChanged(bool isSafe)
    {
        // Each change of safety ends the running count, so two counts never overlap and a new safe
        // spell begins at the first lamp.
        StopRoutine();
        if (isSafe)
            StartRoutine(CountLamps());
        else
            _audio.PlaySound("event:/MiniGames/Lever/LeverMinigameRed");
    }

    private IEnumerator<Wait> CountLamps()
    {
        for (var lamp = 0; lamp < MinigameLeverView.LampsCount; lamp++)
        {
            _audio.PlaySound("event:/MiniGames/Lever/LeverMinigameGreen");
            // Six lamps have five gaps. With a dangerDelay of 5 the sounds come at 0, 1, 2, 3, 4
            // and 5 seconds, the last as the danger begins.
            yield return Wait.Seconds(Data.Config.dangerDelay / (MinigameLeverView.LampsCount - 1));
        }
    }
}
