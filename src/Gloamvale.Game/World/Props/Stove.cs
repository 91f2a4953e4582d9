/*
 * Runs a stove whose knobs and door simply open and shut, until a quest makes presses cook
 * instead. Presses on the parts and on the body meet in Stove.Interact, which handles one at a
 * time. While the quest is active it tries Cook first, and moves the pressed part only if nothing
 * was placed. Cook fetches pot and capsule from the inventory, lights the burner and waits for
 * Heat, which swaps the capsule for a plant. How far the cooking has come can be read from the
 * body's State.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.World.Props;

/// <summary>The oven's door or a knob. It begins shut, at its closed angles.</summary>
public class StoveInteractablePart(Vector3 openedRotation, Vector3 closedRotation = default) : Component
{
    public float RotationDuration { get; init; } = 0.35f;

    /// <summary>
    /// The open or shut state is kept in this flow and not in the part, so whoever sets its State
    /// also changes what IsOpened answers.
    /// </summary>
    public InteractableFlow InteractableFlow => Object.Require<InteractableFlow>();

    public bool IsOpened() => InteractableFlow.State == InteractableFlowStateNames.Opened;

    public virtual void SetState(bool opened)
    {
        InteractableFlow.State = opened ? InteractableFlowStateNames.Opened : InteractableFlowStateNames.Closed;
        Animate(opened ? openedRotation : closedRotation);
    }

    /// <summary>
    /// Toggles, but only between the two plain states; if the flow is in some other state, the
    /// press leaves it alone.
    /// </summary>
    public void PlayInteraction()
    {
        if (InteractableFlow.State is InteractableFlowStateNames.Opened or InteractableFlowStateNames.Closed)
            SetState(!IsOpened());
    }

    public void SetInteractable(bool isUsable) => InteractableFlow.Enabled = isUsable;

    public void Animate(Vector3 rotation)
    {
        // A turn still under way is ended first, or two tweens would set the same angles.
        Runtime.Tweens.StopFor(Object);
        Object.RotateLocalTo(rotation, RotationDuration);
    }
}

/// <summary>A knob with its burner.</summary>
public sealed class StoveHandle(SceneObject flame, SceneObject heatingRoot) : StoveInteractablePart(new Vector3(0, 0, 90))
{
    public SceneObject HeatingRoot => heatingRoot;

    /// <summary>
    /// Since PlayInteraction goes through SetState too, the flame follows the knob whether the
    /// player turns it or Cook does.
    /// </summary>
    public override void SetState(bool opened)
    {
        base.SetState(opened);
        flame.IsActive = opened;
    }
}

/// <summary>While its quest works it, a press puts the pot on a burner and the capsule into the pot, where it becomes a plant.</summary>
public sealed class Stove(IReadOnlyList<StoveHandle> handles, StoveInteractablePart door, InteractableFlow body) : View, IViewWorker
{
    public const string Cooking = "StoveCooking";
    public const string Done = "StoveDone";

    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private bool _questActive;
    private bool _isBusy;
    private Pot? _pot;
    private StoveHandle? _burner;

    public float HeatingEffectDuration { get; init; } = 10;

    public float HeatingEffectPostDelay { get; init; } = 2;

    /// <summary>
    /// Asks the scene each time, so a pot that was hidden or moved off its burner no longer counts
    /// and the next press may place one again. Cook sets _burner before _pot, so a pot that isn't
    /// null has a burner.
    /// </summary>
    private bool HasPot => _pot is { Object.IsActive: true } && _pot.Object.Parent == _burner!.HeatingRoot;

    public void StartWork() => _questActive = body.Enabled = true;

    public void StopWork() => _questActive = body.Enabled = false;

    public void SetInteractable(bool isUsable)
    {
        foreach (var part in handles.Append(door))
            part.SetInteractable(isUsable);
        // The body serves only the quest, so unlocking must not bring it back after StopWork, for
        // example when the quest stops during the heating.
        body.Enabled = isUsable && _questActive;
        _pot?.Object.GetAllInChildren<WorldItem>().ForEach(item => item.Enabled = isUsable);
        _hands.UpdateHud();
    }

    protected override void OnStart()
    {
        foreach (var part in handles.Append(door))
            part.InteractableFlow.OnInteracted += () => Interact(part).Forget(Log);
        // The body has no part to turn, so a press on it does nothing if Cook places nothing.
        body.OnInteracted += () => Interact(null).Forget(Log);
        // Applies a StartWork that may have come before this; otherwise the body starts switched
        // off.
        body.Enabled = _questActive;
    }

    private async Task Interact(StoveInteractablePart? part)
    {
        if (_isBusy)
            return;

        // Stays set until Cook has ended, heating included, so presses in the meantime are dropped
        // and not queued.
        _isBusy = true;
        try
        {
            if ((!_questActive || !await Cook()) && part is not null)
            {
                part.PlayInteraction();
                _audio.PlaySound3DAtPosition(part == door ? WorldSounds.Lid : "event:/Things/Switch", Object.Position);
            }
        }
        finally
        {
            _isBusy = false;
        }
    }

    /// <summary>Whether anything was placed.</summary>
    private async Task<bool> Cook()
    {
        // Remembered from before the placing, since the result must tell whether this very press
        // put the pot there.
        var hadPot = HasPot;

        // Said before they leave the pockets, so that the quest doesn't ask for them again.
        if ((hadPot || _items.IsInInventory(ItemType.Pot)) && _items.IsInInventory(ItemType.CryoCapsule))
            body.State = Cooking;
        if (!hadPot)
        {
            // Prefers the first burner that is already on and otherwise takes the first of the
            // list, which therefore must not be empty.
            _burner = handles.FirstOrDefault(handle => handle.IsOpened()) ?? handles[0];
            if ((_pot = await Place(ItemType.Pot, _burner.HeatingRoot) as Pot) is null)
                return false;

            // Lifts the pot so that its underside is level with the heating root: with a Min.Y of
            // -0.1 it goes up by 0.1.
            _pot.Object.LocalPosition = -Vector3.UnitY * _pot.WorldItem.Shape.Min.Y;
        }

        // With no capsule at hand, a press that has just placed the pot still counts as used. If
        // the pot stood there before, the answer is false and the pressed part turns as usual.
        if (await Place(ItemType.CryoCapsule, _pot!.HeatingRoot) is not { } capsule)
            return !hadPot;

        // Sets the state outright, because a toggle would turn off a burner that was already on.
        _burner!.SetState(opened: true);
        await Heat(_pot, capsule);
        return true;
    }

    private async Task<BackpackItem?> Place(ItemType type, SceneObject destination)
    {
        if (!_items.IsInInventory(type, out var item))
            return null;

        var view = await _references.FindReferenceAsync(item);
        _hands.InsertItemFromInventory(view, destination);
        return view;
    }

    private async Task Heat(Pot pot, BackpackItem capsule)
    {
        body.State = Cooking;
        // Locks the knobs, the door, the body and the world items under the pot until the delay is
        // over, so that they can't be used halfway.
        SetInteractable(false);
        pot.HeatingEffect.Play();
        await Scheduler.Delay(HeatingEffectDuration, Token);

        SetInteractable(true);
        _references.Destroy(capsule);
        var plant = _inventory.CreateItem(ItemType.CryoPlant);
        plant.AddAttribute(ItemAttribute.Story);
        var view = await _references.FindReferenceAsync(plant);
        _references.AddToScene(view);
        view.InsertIntoParent(pot.HeatingRoot, makeColliderTrigger: false);
        // Set only once the plant is in the pot, so whoever waits for this state finds it there.
        body.State = Done;
        // Not awaited: the stove takes presses again while the effect fades out. With the defaults
        // it plays for about 10 + 2 = 12 seconds.
        _ = Runtime.Tweens.After(HeatingEffectPostDelay, () => pot.HeatingEffect.Stop()).For(pot);
    }
}
