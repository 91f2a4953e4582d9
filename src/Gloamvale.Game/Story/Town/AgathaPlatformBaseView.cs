using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town;

/// <summary>The card switch of the crane that holds the bridge to the neighbour's pergola. The quest says when it takes the card.</summary>
/// <param name="barriers">Keep the enemies off the gap while the bridge is up.</param>
public sealed class AgathaPlatformBaseView(
    InteractableFlow keyCardSwitch, SceneObject keyCardObject, PlayerZone foot, SceneObject platform, IReadOnlyList<SceneObject> barriers)
    : View
{
    public const string CamerasActive = "CamerasActive";
    public const string AwaitingKey = "AwaitingKey";
    public const string Unlocked = "Unlocked";
    private const ItemType KeyItem = ItemType.CardPurple;
    public const float PlatformMoveTime = 4;

    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    private bool _isLowered;

    /// <summary>The platform's height has changed.</summary>
    public event Action? Moved;

    public required float PlatformLoweredY { get; init; }

    public void LowerPlatform()
    {
        if (_isLowered)
            return;

        _isLowered = true;
        _audio.PlaySound3DAtPosition(AgathaSounds.PlatformMove, Object.Position);
        platform.MoveTo(platform.Position with { Y = PlatformLoweredY }, PlatformMoveTime)
            .OnUpdate(() => Moved?.Invoke()).OnComplete(CompleteLowerPlatform);
    }

    /// <summary>Without the ride.</summary>
    public void CompleteLowerPlatform()
    {
        _isLowered = true;
        platform.Position = platform.Position with { Y = PlatformLoweredY };
        Moved?.Invoke();
        foreach (var barrier in barriers)
            barrier.IsActive = false;
    }

    protected override void OnAttach()
    {
        keyCardObject.IsActive = false;
        keyCardSwitch.OnStateChange += () => keyCardObject.IsActive = keyCardSwitch.State == Unlocked;
        keyCardSwitch.OnInteracted += OnSwitchInteract;
        foot.Entered += () =>
        {
            if (keyCardSwitch.State == Unlocked)
                LowerPlatform();
        };
    }

    private void OnSwitchInteract()
    {
        if (keyCardSwitch.State == AwaitingKey && _items.CanTakeFromInventory(KeyItem, out var card))
        {
            // The state comes first, or the quest would ask for the card again as it leaves the pocket.
            keyCardSwitch.State = Unlocked;
            _references.RemoveFromInventoryAndDestroy(card).Forget(Log);
            _audio.PlaySound3DAtPosition(AgathaSounds.PlatformKey, Object.Position);
            LowerPlatform();
        }
        else if (keyCardSwitch.State is AwaitingKey or CamerasActive)
        {
            var term = keyCardSwitch.State == AwaitingKey ? "USE_NEED_KEYCARD" : "AGATHA_TASK_3";
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(term));
        }
    }
}
