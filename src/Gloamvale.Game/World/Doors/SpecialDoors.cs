/*
 * Holds the doors that open in ways of their own, and two components that react to a door or stand
 * in for one. MetalDoor runs its mechanism before the common swing, DoorWithAnimation leaves the
 * movement to an animator, and DoorVanishing switches its object off. DoorNextLevel listens for a
 * door's opening and then takes the player to another level. DoorDummyLocked and HomeDoor have no
 * leaf to move: they answer a press and raise the interact event.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;

namespace Gloamvale.Game.World.Doors;

/// <summary>Turns its wheels and draws its bolts before it swings.</summary>
public sealed class MetalDoor : DoorRegular
{
    private Tween? _mechanism;

    public IReadOnlyList<(SceneObject Wheel, float Degrees, float Seconds)> Wheels { get; init; } = [];

    public IReadOnlyList<(SceneObject Bolt, Vector3 EndPoint, float Seconds)> Bolts { get; init; } = [];

    public override void TryToOpen()
    {
        // Only a shut, unlocked door needs the mechanism; the lock's answer and the closing come
        // from the base.
        if (CheckLockLocked() || IsOpened)
        {
            base.TryToOpen();
            return;
        }

        // Presses are ignored while the wheels turn or the leaf swings, or a second sequence would
        // turn the wheels further.
        if (_mechanism is { IsActive: true } || IsProcessOpen)
            return;

        // Must be set before the sequence ends, since Open plays this clip.
        OpenDoorClip = WorldSounds.HeavyDoor;
        var mechanism = Runtime.Tweens.Sequence(this);
        foreach (var (wheel, degrees, seconds) in Wheels)
            mechanism.At(0, wheel.RotateBy(new Vector3(0, 0, -degrees), seconds).Eased(Ease.Linear));
        foreach (var (bolt, end, seconds) in Bolts)
            mechanism.At(0, bolt.MoveLocalTo(end, seconds).Eased(Ease.Linear));
        // All parts start at 0, so the longest one sets the wait: a wheel of 2 s and a bolt of 1.5
        // s let the leaf swing after 2 s. An enemy for whom Open is called directly does not wait
        // for the mechanism.
        _mechanism = mechanism.OnComplete(Open);
    }
}

/// <summary>Opens once, by its animator's trigger "Open". The clip ends with the event <see cref="EndEvent"/>.</summary>
public sealed class DoorWithAnimation(Animator doorAnimator) : DoorBase
{
    /// <summary>
    /// The clip must carry an event of exactly this name, or the animator stays on and the opening
    /// is never announced.
    /// </summary>
    public const string EndEvent = "OnDoorAnimationEnd";

    public override void Open()
    {
        PlayHere(WorldSounds.HeavyDoor);
        doorAnimator.Enabled = true;
        doorAnimator.SetTrigger("Open");
    }

    public override void Close()
    {
    }

    public void OnDoorAnimationEnd()
    {
        doorAnimator.Enabled = false;
        // Announced at the end of the clip and not at the press, so a listener such as
        // DoorNextLevel acts only when the movement is over.
        RaiseOpen();
    }

    protected override void DoInteract()
    {
        if (Lock is { IsLocked: true })
            Lock.Interact();
        else
            Open();
    }

    protected override void OnStart()
    {
        doorAnimator.Enabled = false;
        doorAnimator.EventPassed += passed =>
        {
            if (passed.Name == EndEvent)
                OnDoorAnimationEnd();
        };
    }
}

/// <summary>A barrier that is simply gone while it is open. It ignores presses.</summary>
public sealed class DoorVanishing : DoorBase
{
    public override void Interact()
    {
    }

    public override void UpdateHud()
    {
    }

    public override void Open() => Object.IsActive = false;

    public override void Close() => Object.IsActive = true;

    /// <summary>
    /// The lock's state is the barrier's state: locking brings the object back and unlocking
    /// removes it.
    /// </summary>
    public override void SetLocked() => Close();

    public override void SetUnlocked() => Open();
}

public sealed class DoorDummyLocked : UsableObject
{
    public string Words { get; init; } = "USE_LOCKED";

    protected override bool EnableHighlight => false;

    public override void Interact()
    {
        Refuse(Words, WorldSounds.LockedDoor);
        // Raised although the door refuses, so that listeners can react to the attempt.
        InvokeInteractEvent();
    }

    public override void UpdateHud() => Offer(SpecialButtonStates.Locked);
}

/// <summary>Leads to another level as soon as its door has opened.</summary>
public sealed class DoorNextLevel(DoorBase door, string nextLevelName, PlayerSpawnPointType rememberSpawnPoint) : Component
{
    [Inject] private readonly GameProgressCtrl _levels = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly PlayerDataHolder _progress = null!;

    protected override void OnStart() => door.DoorOpen += Leave;

    private void Leave()
    {
        // Dropped first, so a door that opens again during the waits below does not start a second
        // departure.
        door.DoorOpen -= Leave;
        // Nobody awaits the task, so a failure in it is passed to the log.
        FadeOut().Forget(Log);
    }

    private async Task FadeOut()
    {
        // A player who was caught before the door had opened must get free first.
        await Scheduler.While(() => _state.HasState(PlayerState.IsCaught), Token);
        // Set only after the first wait, so a player still held by an enemy is not yet taken for
        // gone.
        _player.IsGone = true;
        (_progress.Data.lastLevelName, _progress.Data.rememberedSpawnPoint) = (nextLevelName, rememberSpawnPoint);

        // The quest that unlocked the door may be showing its reward.
        await Scheduler.While(() => _windows.IsCovered, Token);
        if (_hands.InventoryItemInHands)
            _hands.HideItemInHands();
        // The level is changed from the blocker's callback and not here, which leaves the change
        // to the fade.
        _windows.OpenWindow(
            WindowType.ScreenBlocker, new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, () => _levels.ContinueLevel(nextLevelName)));
    }
}

/// <summary>The player's own front door. It only tells that it was pressed, and after the tutorial it is a wall like any other.</summary>
public sealed class HomeDoor : UsableObject
{
    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly GlobalDataHolder _global = null!;

    protected override bool EnableHighlight => false;

    public override void Interact() => InvokeInteractEvent();

    public override void UpdateHud() => Offer(SpecialButtonStates.InteractHomeDoor);

    protected override void OnStart()
    {
        // The input's own event leads to the same Interact as a press on the door, so listeners
        // need to watch only one event.
        _input.OnHomeDoor += Interact;
        Enabled = _global.Data.isTutorialActive;
    }

    /// <summary>
    /// Without this the input system would keep a reference to the destroyed door and go on calling
    /// it.
    /// </summary>
    protected override void OnDestroy() => _input.OnHomeDoor -= Interact;
}
