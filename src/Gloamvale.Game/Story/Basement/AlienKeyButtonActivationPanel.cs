/*
 * Lets the player seat the star key in the throne and wakes it. Interact either refuses or starts
 * Wake, which plays the film, seats the key, turns the joystick and only then marks the key as
 * activated. Two flags keep the stages apart: _isKeySetup closes the panel as soon as waking
 * begins, and IsAlreadyUsed tells quest conditions that it has finished.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Basement;

/// <summary>The throne of batteries. It wakes the star key, which the player then takes back.</summary>
public sealed class AlienKeyButtonActivationPanel(SceneObject keyPlace, SceneObject playerPlace, SceneObject joystick, Drawable lights)
    : UsableObject
{
    private const float JoystickTravel = 25;

    // Down to the key, so that the next press takes it.
    private const float PitchToKey = 10;

    [Inject] private readonly KeyFilms _films = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;

    private bool _isKeySetup;

    public event Action? OnAlienKeyActivated;

    public bool IsAlreadyUsed { get; private set; }

    protected override bool EnableHighlight => !_isKeySetup;

    public override void Interact()
    {
        // A key that is already activated fails the pattern in the next test, so it is refused
        // like a missing one.
        if (_isKeySetup)
            Refuse("VALVE_DENIED");
        else if (_items.IsInInventory(ItemType.AlienKey, out var key) && key is AlienKeyItem { AdditionalData.isActivated: false })
            Wake().Forget(Log);
        else
            Refuse("NEED_KEY", "event:/Level2/BasementDoor/BasementDoorLocked");
        // Raised after refusals too, and without waiting for Wake to finish.
        InvokeInteractEvent();
    }

    protected override void OnAttach() => lights.Tint = Color.Hex(0xFFB347);

    private async Task Wake()
    {
        // Set before the first await, so a press during the film is refused instead of starting a
        // second Wake.
        _isKeySetup = true;
        var key = (AlienKey)await _films.Take(ItemType.AlienKey);
        if (!await _films.Play<UseAlienKey>(this))
            return;
        KeyFilms.Seat(key, keyPlace);
        _films.Place(playerPlace, PitchToKey);
        AudioSystem.PlaySound("event:/Level2/BasementJoystick");
        if (!await joystick.RotateBy(Vector3.UnitX * JoystickTravel, 1))
            return;

        ((AlienKeyItem)_references.CreateItemWithUid(key)).SetActivated();
        // The item and its view hold the state separately: the item's flag is what Interact tests,
        // and this call switches the view.
        key.SetState(true);
        keyPlace.AddParticles(WorldEffects.Sparks with { Burst = 90, MostParticles = 120, Duration = 1, Speed = (1, 4) }, Vector3.Zero);
        PlayHere(WorldSounds.Electro);
        // BasementKeys.Remind passes over a key whose collider is disabled, so the key counts as
        // takable only from here on.
        key.EnableColliders();
        (lights.Tint, IsAlreadyUsed) = (SignalLamp.Green, true);
        Say("KEY_ACTIVATED");
        // IsAlreadyUsed must be set before this, because the listening condition reads it when the
        // event arrives.
        OnAlienKeyActivated?.Invoke();
    }
}
