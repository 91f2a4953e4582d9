/*
 * Runs a field that can be opened for good or dropped for OpenWithShockerTime seconds. Its state
 * is read from IsLocked and the _pause routine together, because a paused field is unlocked too.
 * Interact opens it or starts the wiring game, and Open ends a running pause.
 */
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Minigames;

/// <summary>A key or the wiring game switch the field off for good; its button or a shocker for a while.</summary>
public sealed class LockElectricField(InteractableFlow? button = null) : LockKey
{
    [Inject] private readonly MinigamesMediator _minigames = null!;
    private Routine? _pause;

    public float OpenWithShockerTime { get; init; } = 15;

    protected override bool Vanishes => false;

    private bool IsPaused => _pause is { IsRunning: true };

    /// <summary>
    /// During a pause the field is unlocked but not off for good, so the player can still interact
    /// with it in those seconds.
    /// </summary>
    private bool IsOffForGood => !IsLocked && !IsPaused;

    public override void Interact()
    {
        if (IsOffForGood)
            return;

        InvokeInteractEvent();
        if (CheckCanInteractWithLock())
            OpenAudibly();
        else if (IsLocked && !WindowHandler.IsOpen(WindowType.MiniGameWiresAgatha))
            _minigames.StartMiniGame(WindowType.MiniGameWiresAgatha, new MinigameData { OnComplete = OpenAudibly });
    }

    public override void Open()
    {
        // Left running, the routine would reach SetLocked and close a field that was opened for
        // good.
        _pause?.Stop();
        base.Open();
    }

    protected override void HideOpenedLock()
    {
    }

    protected override void HandleBulletInteraction()
    {
        // A hit during a pause finds the field unlocked, so it neither restarts nor lengthens the
        // pause.
        if (IsLocked)
            _pause = Routines.Start(Pause());
    }

    protected override void OnWake()
    {
        base.OnWake();
        button?.OnInteracted += HandleBulletInteraction;
    }

    private IEnumerator<Wait> Pause()
    {
        SetUnlocked();
        AudioSystem.PlaySound(OpenSound);
        Say("FIELD_SHUTDOWN_15", OpenWithShockerTime);
        yield return Wait.Seconds(OpenWithShockerTime);
        SetLocked();
        PlayHere(WorldSounds.Electro);
    }
}
