using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Player.Hands;

/// <summary>
/// The player's hands. They hold one object at most. Any call may come at any moment, in the middle of a swap or a throw:
/// what was under way is then finished or given up, and no unit is lost or shown twice.
/// </summary>
public sealed partial class PlayerInteractSystem(
    Scene scene, PlayerStateHolder state, PlayerInteractSystemSettings settings, PlayerRaycaster raycaster, PlayerInteractItem mark,
    PlayerInteractCollider throwCollider, PlayerMovement movement, ItemsReferencesMediator references, IAudioSystem audio) : IHands
{
    private CancellationTokenSource _enabled = new();

    public event Action? ItemInHandsChanged;

    public SceneObject? ItemInHands { get; private set; }

    /// <summary>What will be held as soon as the last thing is put away.</summary>
    public SceneObject? Coming { get; private set; }

    public bool InventoryItemInHands => ItemInHands?.Get<BackpackItem>() is not null;

    public IPlayerStateReader PlayerStateHolder => state;

    public PlayerRaycaster PlayerRaycaster => raycaster;

    public PlayerControllerNew PlayerController { get; private set; } = null!;

    public bool IsBusy => PlayerController.IsInteractionBusy;

    public SceneObject Owner => PlayerController.Object;

    public Vector3 Eye => PlayerController.MainCamera.Object.Position;

    private PlayerAnimation Animation => PlayerController.Animation;

    private Scheduler Scheduler => scene.Runtime.Scheduler;

    private Log Log => scene.Runtime.Log;

    public void SetPlayerController(PlayerControllerNew player) => PlayerController = player;

    public void Start() => state.SetState(PlayerState.CanTakeItem | PlayerState.CanTakeOtherItem, true);

    public void Enable()
    {
        _enabled = new CancellationTokenSource();
        EnableCanTakeItems();
        if (state.HasState(PlayerState.IsHidingItem))
            return;

        Animation.RestoreCarry(ItemInHands is not null);
        if (ItemInHands?.Get<WorldItem>() is { } held)
            SetItemInHands(held);
    }

    public void Disable()
    {
        if (!scene.Token.IsCancellationRequested)
            ThrowEvent();
        _enabled.Cancel();
    }

    /// <summary>Lets go of what has ceased to exist: a destroyed object, or a unit that a quest or a change of mode took away.</summary>
    public void Update()
    {
        if (ItemInHands is { IsDestroyed: true })
            OnHeldThingGone(null);
        else if (mark.HasLostItsUnit)
            ItemInHands!.Require<View>().Push();
        if (!mark.HasNews)
            return;

        mark.HasNews = false;
        this.UpdateHud();
    }

    public void EnableCanTakeItems() => state.SetState(PlayerState.CanTakeItem, true);

    public void TakeItemDelay(int milliseconds)
    {
        state.SetState(PlayerState.CanTakeItem, false);
        After(milliseconds / 1000f, EnableCanTakeItems);
    }

    public void CancelEffects() => throwCollider.DisableThrowCollider();

    /// <summary>Puts the thing into the hands, in its pose.</summary>
    public void SetItemInHands(WorldItem thing)
    {
        MakeRoomFor(thing.Object);
        if (settings.PositionFor(thing.ItemSize) is { } position)
            thing.Object.SetParent(position);
        if (raycaster.FoundTarget == thing.Object)
            raycaster.ResetFoundTarget();
        throwCollider.DisableThrowCollider();
        thing.Object.Carry();
        if (thing.Object.Get<BackpackItem>() is { } view)
            references.AddToScene(view);
        mark.AddInHandsAttribute(thing.Object);
        thing.Object.IsActive = true;
        Hold(thing.Object);
        state.SetState(PlayerState.CarryItem, true);
        this.UpdateHud();
        Animation.OnPlaceItem(thing.Object, thing.ItemSize, thing.Pose);
    }

    /// <summary>Fixes the item in a receptacle; out of the hands, if it was there.</summary>
    public void InsertItem(BackpackItem view, SceneObject parent, bool makeColliderTrigger)
    {
        ThrowEvent();
        if (view.Object == ItemInHands)
        {
            Animation.OnInsertItem();
            view.Object.LetFall();
            EmptyHands();
        }

        view.InsertIntoParent(parent, makeColliderTrigger);
        this.UpdateHud();
    }

    /// <summary>Inserts the item, and gives it up.</summary>
    public void InsertItemFromInventory(BackpackItem view, SceneObject destination)
    {
        InsertItem(view, destination, makeColliderTrigger: false);
        HideItemInHands();
        references.RemoveFromInventory(view, createNewItem: true);
    }

    public bool TryInteractWithItem()
    {
        if (PlayerController.IsInteractionBusy)
            return false;

        var target = raycaster.FoundTarget;
        var source = ItemInHands?.Get<IInteractionSource>();
        if (!(source?.CanInteract(target) ?? UsableOn(target) is not null))
            return false;

        // First, so that a gesture which the target asks for takes its place.
        Animation.OnUse();
        if (source is null)
            UsableOn(target)!.Interact();
        else
            source.Interact(target);
        raycaster.Raycast();

        // What it was used for may have changed: an open lid can now be closed.
        this.UpdateHud();
        return true;
    }

    public bool IsValidTarget(SceneObject target) =>
        ItemInHands?.Get<IInteractionSource>()?.IsValidTarget(target) ?? UsableOn(target) is not null;

    public bool NeedResetTarget(SceneObject target) => ItemInHands?.Get<IInteractionSource>()?.CanInteract(target) == true;

    public void SeeTarget() => this.UpdateHud();

    public void LostTarget()
    {
        raycaster.PreviousTarget.OrNull()?.Get<IHighlightableObject>()?.DisableHighLightObject();
        this.UpdateHud();
    }

    /// <summary>Whatever else is held leaves the hands at once.</summary>
    private void MakeRoomFor(SceneObject thing)
    {
        ThrowEvent();
        if (ItemInHands is not null && ItemInHands != thing)
            HideItemInHands();
    }

    private static IInteractable? UsableOn(SceneObject? target) =>
        target is { IsActiveInHierarchy: true } && target.Get<IInteractable>() is { Enabled: true } usable ? usable : null;

    private void Hold(SceneObject? thing)
    {
        if (thing == ItemInHands)
            return;

        ItemInHands?.Get<View>()?.Pushed -= OnHeldThingGone;
        ItemInHands?.Get<BackpackItem>()?.OnRemoveFromHands();
        ItemInHands = thing;
        thing?.Get<View>()?.Pushed += OnHeldThingGone;
        thing?.Get<BackpackItem>()?.OnTookInHands();
        Log.Raise(ItemInHandsChanged);
    }

    private void EmptyHands()
    {
        mark.ClearInHandsAttribute();
        throwCollider.DisableThrowCollider();
        state.SetState(PlayerState.CarryItem, false);
        Hold(null);
        this.UpdateHud();
    }

    private void OnHeldThingGone(View? view)
    {
        Animation.OnInsertItem();
        EmptyHands();
        ThrowEvent();
    }

    /// <summary>In game time, and not beyond the scene's end.</summary>
    private void After(float seconds, Action action)
    {
        Wait().Forget(Log);

        async Task Wait()
        {
            if (await Scheduler.Delay(seconds, scene.Token).Quietly())
                action();
        }
    }
}
