/*
 * Tracks what the computer has received and how far its quest is, all as flags in one status.
 * Quest updates, the generator's state and the inserted chip each add their flag and pass the
 * result to Show, which stores it and refreshes the switch, the screens and the button lid.
 * OnStart subscribes first and then reads the generator and the saved lock, so a loaded game gets
 * its flags back. OnInteracted decides from the same flags what a press does.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Minigames.Robocat;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Story.Town;

/// <summary>Takes the memory chip, and shows what it still lacks. Once its quest is over it starts the cats' game at every press.</summary>
public sealed class AgathaRobocatComputer(
    InteractableFlow interactable, InteractableFlow generator, IReadOnlyList<AgathaRobocatComputerScreen> screens, SceneObject buttonLid)
    : Component, IQuestDataObserver<QuestStatus>
{
    public const string HasMemory = "HasMemory";
    private const int QuestId = AgathaRobocatGenerator.QuestId;
    private const string LockUid = "level1-agatha-computer";

    [Inject] private readonly QuestStatusHolder _quests = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly MinigameRobocatFacade _game = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly LockDataHolder _locks = null!;
    private Status _status;
    private bool _isButtonLidOpen;

    /// <summary>
    /// The values are single bits, so they can be combined: Fuel and Memory together are 3, and
    /// HasStatus of both fails for a status of 1.
    /// </summary>
    [Flags]
    public enum Status
    {
        None = 0,
        Fuel = 1,
        Memory = 2,
        QuestCompleted = 4,
        QuestStarted = 8,
    }

    public bool HasStatus(Status flags) => (_status & flags) == flags;

    /// <summary>
    /// Accepted and completed quests add to the flags, so a status of Memory, 2, becomes 10 when
    /// the quest is accepted. None wipes everything, fuel and memory included, and any other value
    /// keeps the status but still refreshes the view.
    /// </summary>
    public void Update(int questId, QuestStatus data) => Show(data switch
    {
        QuestStatus.None => Status.None,
        QuestStatus.Accepted => _status | Status.QuestStarted,
        >= QuestStatus.Completed => _status | Status.QuestStarted | Status.QuestCompleted,
        _ => _status,
    });

    protected override void OnStart()
    {
        interactable.OnInteracted += OnInteracted;
        generator.OnStateChange += OnGeneratorStateChange;
        _quests.Attach(QuestId, this);
        OnGeneratorStateChange();
        if (_locks.IsUnlocked(LockUid))
            Remember();
    }

    protected override void OnDestroy() => _quests?.Detach(QuestId, this);

    /// <summary>
    /// Fuel is only ever added here; a generator in another state does not take it away.
    /// </summary>
    private void OnGeneratorStateChange() => Show(generator.State == AgathaRobocatGenerator.HasFuel ? _status | Status.Fuel : _status);

    private void OnInteracted()
    {
        // With fuel and memory but an unfinished quest, a press only clicks. A completed quest
        // starts the game even if the other two flags are missing.
        if (HasStatus(Status.QuestCompleted) || HasStatus(Status.Fuel | Status.Memory))
        {
            _audio.PlaySound3DAtPosition(AgathaSounds.ButtonPush, Object.Position);
            if (HasStatus(Status.QuestCompleted))
                _game.StartGame().Forget(Log);
        }
        else if (!HasStatus(Status.Memory) && _items.CanTakeFromInventory(ItemType.AgathaMemoryChip, out var chip))
        {
            // The lock is the saved record of the chip: OnStart reads it to set the memory again,
            // when the chip itself is no longer in the inventory.
            _locks.SaveLock(LockUid, isUnlocked: true);
            _audio.PlaySound3DAtPosition(AgathaSounds.MemoryChip, Object.Position);
            Remember();
            _references.RemoveFromInventoryAndDestroy(chip).Forget(Log);
        }
        else
        {
            // With fuel present, only the memory can be missing here. Without fuel the player is
            // asked for fuel first, whether or not the chip is in.
            var term = HasStatus(Status.Fuel) ? "USE_ROBOCAT_NEED_MEMORY" : "USE_ROBOCAT_NEED_FUEL";
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(term));
        }
    }

    private void Remember()
    {
        Show(_status | Status.Memory);
        interactable.State = HasMemory;
    }

    private void Show(Status status)
    {
        _status = status;
        // Any flag at all makes the computer usable, so it can take the chip before there is fuel.
        interactable.Enabled = status != Status.None;
        foreach (var screen in screens)
            screen.UpdateState(status);
        // The lid opens once, when fuel and memory first come together, in either order. The field
        // keeps later refreshes from repeating the turn and its sound.
        if (_isButtonLidOpen || !HasStatus(Status.Fuel | Status.Memory))
            return;

        _isButtonLidOpen = true;
        buttonLid.RotateLocalTo(new Vector3(-110, 0, 0), 0.5f);
        _audio.PlaySound3DAtPosition(AgathaSounds.ButtonOpen, Object.Position);
    }
}

/// <summary>Lit while all of its flags are set.</summary>
public sealed class AgathaRobocatComputerScreen(Drawable glass, Color colorActive, AgathaRobocatComputer.Status activeOnStatus)
{
    private static readonly Color ColorInactive = Color.Hex(0x1C2A33);

    /// <summary>
    /// HasFlag is true for an empty set of flags, so a screen made with Status.None would be lit at
    /// all times.
    /// </summary>
    public void UpdateState(AgathaRobocatComputer.Status status) =>
        glass.Tint = status.HasFlag(activeOnStatus) ? colorActive : ColorInactive;
}
