/*
 * Shows an energy cell in the level and decides whether it can be taken. That rests on one
 * attribute in additionalData, UnavailableToTake, which AllowTaking sets and IsAvailable reads;
 * SetAvailabilityToTakeItem also changes the cell's parent and its physics. Interact takes the
 * cell or plays a refusal, and a contact can free a cell that carries CollisionAwake. Views are
 * pooled, so OnPop and OnPush reset the glow, the collider and the highlight that an earlier use
 * has left.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

[Kind(ItemType.EnergyCell, Stacks = true, View = typeof(EnergyCellView))]
public sealed class EnergyCellItem : Item<EnergyCellAdditionalData>;

/// <summary>A cell in the level. While a mechanism holds it, it is fixed and can't be taken.</summary>
public sealed class EnergyCellView : BackpackItem, IInteractable, IContactListener
{
    private const int TimeToHideHighlightEnergyCells = 10;

    private const float GlowSize = 1.1f;

    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly PlayerRaycaster _raycaster = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;
    [Inject] private readonly LaunchAnalytics _launch = null!;

    private OutlineToggler _outline = null!;
    private SpriteRenderer _glow = null!;
    /// <summary>
    /// Kept so that a new highlight, a push or taking the cell in hand can stop the countdown
    /// early.
    /// </summary>
    private Routine? _highlight;

    public event Action? OnInteracted;

    public bool IsAvailable => !additionalData.HasAttribute(BackpackItemViewAttribute.UnavailableToTake);

    public bool IsHighlighted => _outline.IsActive;

    /// <summary>A cell that is set free also leaves what held it, which so can neither catch it again nor hide it.</summary>
    public void SetAvailabilityToTakeItem(bool isAvailable)
    {
        AllowTaking(isAvailable);
        if (isAvailable)
            Object.SetParent(Runtime.Scenes.Active.Root);
        // Comes after the change of parent, so that the cell starts to fall only when it no longer
        // hangs on its holder.
        SetKinematic(!isAvailable);
    }

    /// <summary>It stays where it is, and as fixed as it is.</summary>
    public void AllowTaking(bool isAllowed)
    {
        if (isAllowed)
            additionalData.RemoveAttribute(BackpackItemViewAttribute.UnavailableToTake);
        else
            additionalData.AddAttribute(BackpackItemViewAttribute.UnavailableToTake);
        // If the player is looking at the cell at this moment, the button has to change at once,
        // as when a drone is stunned right in front of them.
        if (_raycaster.FoundTarget == Object)
            UpdateHud();
    }

    public void Interact()
    {
        if (IsAvailable)
            Take();
        else
            _audio.PlaySound(MarsSounds.CanNotTake);
        // Raised after a refusal too, so a listener can't conclude from it that the cell was
        // taken.
        OnInteracted?.Invoke();
    }

    public void UpdateHud() => _input.SpecialButtonState = IsAvailable ? SpecialButtonStates.TakeItem : SpecialButtonStates.Inactive;

    public void ShowHighlightEnergyCells()
    {
        // Stops the countdown of an earlier highlight, which would otherwise cut this one short:
        // shown at second 0 and again at 6, the outline would go out at 10 instead of 16.
        EndHighlight();
        _outline.OutlineOn();
        _highlight = Routines.Start(EndHighlightLater());
    }

    public void OnContactBegan(Contact contact)
    {
        var other = contact.Other.Object;
        if (other.Get<WorldItem>() is not null || other.Layer == Layers.Bullet)
            ShakeLoose();
    }

    /// <summary>False when it isn't one that hangs by a thread.</summary>
    public bool ShakeLoose()
    {
        // A cell in the player's hands is left alone, though it may well touch things there.
        if (IsInHands || !additionalData.HasAttribute(BackpackItemViewAttribute.CollisionAwake))
            return false;

        // Makes this a single event: the next hit finds no attribute and returns false, so it
        // can't pull the cell out of a new holder.
        additionalData.RemoveAttribute(BackpackItemViewAttribute.CollisionAwake);
        SetAvailabilityToTakeItem(true);

        // What has hit the cell passes through it, as it would otherwise carry it off instead of letting it drop.
        Object.Require<Collider>().LetsThrough = LayerMask.Of(Layers.ThrownItem, Layers.Bullet);
        return true;
    }

    public override void OnTookInHands()
    {
        base.OnTookInHands();
        EndHighlight();
        _glow.Enabled = false;
    }

    public override void OnRemoveFromHands()
    {
        base.OnRemoveFromHands();
        _glow.Enabled = true;
    }

    public override void OnPop()
    {
        base.OnPop();
        WorldItem.IgnoreChildInteraction = _glow.Enabled = true;
        // Undoes what ShakeLoose has set, or a reused view would go on letting thrown items and
        // bullets through.
        Object.Require<Collider>().LetsThrough = default;
    }

    public override void OnPush()
    {
        // Without this, the countdown would run on in the pool and could switch off the outline of
        // the view's next use.
        EndHighlight();
        base.OnPush();
    }

    protected override void OnAttach()
    {
        base.OnAttach();

        // A little before the cell, or the ground would cut it off.
        _glow = Object.AddChild("Glow").Add(new SpriteRenderer(Runtime.Drawing.SharedShine)
        {
            Tint = Color.Hex(0xFFE040, 0.6f),
            Size = new Vector2(GlowSize),
            Lead = GlowSize / 2,
        });
        var beam = Object.AddChild("Beam");
        beam.Add<EnergyCellBeam>();
        // Off until the highlight needs it; the toggler below gets it as its special outline
        // object.
        beam.IsActive = false;
        _outline = Object.Add(new OutlineToggler { SpecialOutlineObject = beam });
    }

    private void Take()
    {
        // Read before the interaction, so that the event reports the uid the cell had when it was
        // taken.
        var uid = Uid;
        WorldItem.Interact();
        // The interaction may end without the cell in the inventory, and then nothing is reported.
        if (_references.IsConcreteItemInInventory(this))
            _analytics.GetEvent<ITakeEnergyCellDesignAe>().Publish((int)_launch.GetElapsedTimeFromSpawn().TotalSeconds, uid);
    }

    private IEnumerator<Wait> EndHighlightLater()
    {
        yield return Wait.Seconds(TimeToHideHighlightEnergyCells);
        _outline.OutlineOff();
    }

    private void EndHighlight()
    {
        _highlight?.Stop();
        _outline.OutlineOff();
    }
}
