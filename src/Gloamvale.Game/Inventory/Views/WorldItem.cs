using Gloamvale.Engine.Animation;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>
/// Makes its object something to take, carry and throw. Beside a <see cref="BackpackItem"/> it goes into the inventory too.
/// </summary>
public class WorldItem : HighlightableObject, IInteractable, IContactListener
{
    private const int TakeDelayMilliseconds = 1000;
    private const float StunningSpeed = 4;
    private const string Blinked = "Blinked";

    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly PlayerInteractSystemSettings _holds = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject(Optional = true)] private readonly IHudHandler? _hud = null;
    private bool _isInteracting;

    public event Action? OnInteracted;

    public ItemSize ItemSize { get; set; }

    /// <summary>The box around it, in its own space.</summary>
    public Bounds Shape { get; set; }

    /// <summary>Unless set, the pose of its size, fitted to its shape.</summary>
    public HoldPose Pose
    {
        get => field ?? HoldPose.For(ItemSize, Shape);
        set;
    }

    public bool IsInLocker { get; init; }

    public bool DestroyRigidBodyOnStart { get; init; }

    /// <summary>Another component of the object deals with what it hits.</summary>
    public bool HasAlternativeStun { get; set; }

    /// <summary>Without it, using the object only raises <see cref="OnInteracted"/>.</summary>
    public bool IsTakeAllowed { get; set; } = true;

    /// <summary>Otherwise interactables among its children are used in its place.</summary>
    public bool IgnoreChildInteraction { get; set; }

    public Body? Rigidbody => Object.Get<Body>();

    public void Interact()
    {
        if (_isInteracting || !Enabled || (!IgnoreChildInteraction && InteractWithChildren()))
            return;

        OnInteracted?.Invoke();
        if (IsTakeAllowed && Object.Get<SkinBox>() is null)
            TakeItem();
    }

    public void UpdateHud()
    {
        if (!Enabled)
            return;

        _player.InputSystem.SpecialButtonState = IsTakeAllowed ? SpecialButtonStates.TakeItem : SpecialButtonStates.Interact;
        if (IsTakeAllowed)
            _player.PlayerAction.PushPullHint?.Invoke();
    }

    public void TakeItem()
    {
        if (_hud is { IsHudActive: false } || _state.HasState(PlayerState.IsHidingItem))
            return;

        if (!_state.HasState(PlayerState.CanTakeItem))
        {
            _player.TakeOnceRested(this);
            return;
        }

        _hands.TakeItemDelay(TakeDelayMilliseconds);
        if (Object.Get<BackpackItem>() is not { } view)
            _player.HideItemInHandsAsync(TakeRegular);
        else if (!TakeIntoInventory(view))
            return;

        _player.PlayerAction.Take?.Invoke();
    }

    /// <summary>Puts it into the player's hands, in its pose.</summary>
    public void PlaceItemLogic()
    {
        _hands.MakeRoomFor(Object);
        if (_holds.PositionFor(ItemSize) is { } position)
            Object.SetParent(position);
        _hands.SetItemInHands(Object);
        _player.Animation.OnPlaceItem(Object, ItemSize, Pose);
    }

    public Body CreateRigidBody() => Rigidbody ?? Object.Add(new Body { Mass = Takeables.MassOf(ItemSize), IsContinuous = true });

    public virtual void OnContactBegan(Contact contact)
    {
        if (!HasAlternativeStun && Rigidbody?.Velocity.Length() > StunningSpeed)
            contact.Other.Object.Get<IWorldItemDamageable>()?.HandleWorldItemHit(this);
    }

    protected override void OnStart()
    {
        if (DestroyRigidBodyOnStart)
            Rigidbody?.Destroy();
    }

    /// <summary>A plain thing has come into the hands.</summary>
    protected virtual void OnItemTake()
    {
    }

    private bool InteractWithChildren()
    {
        var children = Object.GetAllInChildren<IInteractable>()
            .FindAll(child => child.Enabled && child.Object != Object && child is not InteractionBridge);
        _isInteracting = true;
        children.ForEach(child => Log.Guard(child, static child => child.Interact()));
        _isInteracting = false;
        return children.Count > 0;
    }

    private bool TakeIntoInventory(BackpackItem view)
    {
        if (_references.IsConcreteItemInInventory(view))
            return false;

        var areHandsFree = !_state.HasAnyState(PlayerState.CarryItem | PlayerState.IsSwipingItem);
        if (!_references.AddToInventory(view, blockPush: areHandsFree))
        {
            _audio.PlaySound(HandSounds.Refused);
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("INVENTORY_FULL"));
            return false;
        }

        if (areHandsFree)
            TakeIntoHands();
        else
            _audio.PlaySound(HandSounds.Pocket);
        StopBlinking();
        _analytics.GetEvent<IPlayerTakeItemDesignAe>().Publish(view.ItemType.ToString());
        _player.PlayerAction.TakeBackpackItem?.Invoke(view);
        return true;
    }

    private void TakeRegular()
    {
        // Emptying the hands took a moment, in which this may have gone.
        if (!Object.IsActiveInHierarchy)
            return;

        TakeIntoHands();
        StopBlinking();
        _player.PlayerAction.TakeRegularItem?.Invoke();
        _analytics.GetEvent<IPlayerTakeItemDesignAe>().Publish(Object.Name);
        OnItemTake();
    }

    private void TakeIntoHands()
    {
        PlaceItemLogic();
        _player.Animation.OnTake();
        _audio.PlaySound(HandSounds.Take);
    }

    private void StopBlinking()
    {
        if (Object.GetInChildren<Animator>(includeInactive: true) is { } animator && animator.GetBool(Blinked))
            animator.SetBool(Blinked, false);
    }
}
