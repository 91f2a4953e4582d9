/*
 * Ties a set of levers to one lock. OnStart joins each lever to it and gives it its first
 * position; from then on a pressed lever flips itself and calls CheckCombo, which unlocks and
 * saves once all are on. IsDoorOpened is the flag both classes go by: it ends the levers' play,
 * and when a saved state has set it before OnStart, everything starts as solved.
 */
using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.World.Locks;

/// <summary>Unlocks its target when all its levers are on. At the start one of them, by chance, is off.</summary>
public sealed class LockRandomLevers(IReadOnlyList<LockRandomLeversLever> leverage) : LockBase
{
    private const int TurnsPerComplaint = 3;

    private int _turnsCount;

    /// <summary>Green as soon as the combination is right.</summary>
    public IReadOnlyList<Drawable> Monitor { get; init; } = [];

    public IReadOnlyList<Drawable> Lamps { get; init; } = [];

    public bool IsDoorOpened { get; private set; }

    public IReadOnlyList<LockRandomLeversLever> Levers => leverage;

    public override void UpdateHud()
    {
        if (IsLocked)
            Offer(SpecialButtonStates.Locked);
    }

    /// <summary>
    /// Does nothing, so the way to unlock it is CheckCombo or a restored save.
    /// </summary>
    public override void Open()
    {
    }

    // No press opens it, so a press is told what does.
    protected override bool CheckCanInteractWithLock() => false;

    protected override void SetUnlocked()
    {
        base.SetUnlocked();
        IsDoorOpened = true;
        Monitor.Show(SignalLamp.Green);
    }

    protected override void OnStart()
    {
        // Draws an index from 0 to Count - 1. With four levers and a draw of 2, levers 0, 1 and 3
        // start on, and pressing lever 2 solves it.
        var off = Runtime.Random.Next(leverage.Count);
        foreach (var (index, lever) in leverage.Index())
            lever.Join(this, turnOn: IsDoorOpened || index != off);
        Lamps.Show(IsDoorOpened ? SignalLamp.Green : SignalLamp.Red);
        Monitor.Show(IsDoorOpened ? SignalLamp.Green : SignalLamp.Red);
    }

    internal void CheckCombo()
    {
        _turnsCount++;
        if (leverage.All(lever => lever.TurnOn))
        {
            // Saving stays out of SetUnlocked because restoring a save runs that too. The target
            // is unlocked here, not opened.
            SetUnlocked();
            Save();
            Routines.Start(Celebrate());
            ReportUse(true, leverage[0].EntityName);
        }
        else if (_turnsCount % TurnsPerComplaint == 0)
        {
            // Said on wrong turns 3, 6, 9 and so on, counted over all levers together.
            Say("COMBINATION_WRONG");
        }
    }

    private IEnumerator<Wait> Celebrate()
    {
        yield return Wait.Seconds(1);
        Lamps.Show(SignalLamp.Green);
        AudioSystem.PlaySound("event:/General/AlienLock");
    }
}

/// <summary>Its two poses are local angles.</summary>
public sealed class LockRandomLeversLever(Vector3 startLeverageRot, Vector3 pushedLeverageRot) : UsableObject
{
    private LockRandomLevers? _lock;

    public string EntityName { get; init; } = "Leverage";

    public bool TurnOn { get; private set; }

    public override void Interact()
    {
        if (_lock is { IsDoorOpened: false })
        {
            ReportUse(false, EntityName);
            // Must flip before CheckCombo, which reads TurnOn from all levers.
            TurnOn = !TurnOn;
            SetStartPos();
            AudioSystem.PlaySound(WorldSounds.Lever);
            _lock.CheckCombo();
        }
        else
        {
            Say("DOOR_OPEN");
        }

        InvokeInteractEvent();
    }

    public void SetStartPos()
    {
        // Ends a turn still under way, so that quick presses do not leave two tweens pulling at
        // one lever.
        Runtime.Tweens.StopFor(Object);
        Object.RotateLocalTo(TurnOn ? pushedLeverageRot : startLeverageRot, 0.7f);
    }

    internal void Join(LockRandomLevers owner, bool turnOn)
    {
        (_lock, TurnOn) = (owner, turnOn);
        SetStartPos();
    }
}
