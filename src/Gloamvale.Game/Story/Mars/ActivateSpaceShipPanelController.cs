/*
 * Ties the launch button to the station's charge. Initialize subscribes to the button and to
 * charge updates; Refresh shows the reading and lifts the glass once the station is full, and a
 * press then sends the charger to the departure zone.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <param name="Glass">Hinged at its back.</param>
public sealed record ActivateSpaceShipPanelData(
    InteractableObject BodyButtonActivationPanel, WorldText ChargeFuelInfoText, SceneObject Glass);

/// <summary>The red button. Its glass lifts when the station is full; what a press leads to is the quest's business.</summary>
public sealed class ActivateSpaceShipPanelController(
    ActivateSpaceShipPanelData data, ShipChargingStationDataHolder charge, ShipChargingStationController station, InputSystem input,
    PlayerControllerNew player) : IInitializable
{
    private static readonly Vector3 Pressed = new(1, 0.35f, 1);

    private readonly Lid _glass = new(data.Glass, -125);

    public void Initialize()
    {
        data.BodyButtonActivationPanel.OnInteracted += Interact;
        data.BodyButtonActivationPanel.OnUpdatedHud += UpdateHud;
        charge.OnChargeInfoUpdated += Refresh;
        // The event tells only of later changes, so this shows the first reading and opens the
        // glass of a station that is already full.
        Refresh();
    }

    private void Refresh()
    {
        data.ChargeFuelInfoText.Text = charge.Reading;
        // Without the second test every update after the filling would turn the glass again.
        if (charge.IsStationChargeFilled && !_glass.IsOpen)
            _glass.Turn(open: true);
    }

    private void UpdateHud() =>
        input.SpecialButtonState = charge.IsStationChargeFilled ? SpecialButtonStates.Interact : SpecialButtonStates.Inactive;

    private void Interact()
    {
        // The HUD state is only a display; this test is what makes an early press do nothing.
        if (!charge.IsStationChargeFilled)
            return;

        player.StopAllEffects();
        station.MoveChargerToDepartureZone();
        data.BodyButtonActivationPanel.Object.ScaleTo(Pressed, 0.15f);
        player.AudioSystem.PlaySound("event:/Level3/ShopClick");
    }
}
