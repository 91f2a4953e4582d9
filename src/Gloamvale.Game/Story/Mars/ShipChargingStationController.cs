/*
 * Runs the charging station, from the player's press to the alarm. Interact starts InsertCells,
 * which takes the cells out of the inventory one by one and hands each to Insert. Insert adds the
 * charge, and the data holder's event comes back to HandleSuccessfulCharge, which may open an ad
 * and refreshes the counters. When no cell is left, the sparks, the sound, the neighbour and the
 * alarm follow once for the whole pour. A full station gets hints, which
 * MoveChargerToDepartureZone takes away again.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The watering can that takes the cells. It moves as a whole.</summary>
public sealed class ShipChargingStationView(Drawable button, IReadOnlyList<WorldText> counters, ParticleEmitter sparks) : InteractableObject
{
    private const float Blink = 0.5f;

    public SceneObject ChargeLabel => counters[0].Object;

    public string Counter => counters[0].Text;

    public void ShowCharge(string reading)
    {
        foreach (var counter in counters)
            counter.Text = reading;
    }

    public void Sparkle() => sparks.Play();

    /// <summary>
    /// One cycle is two fades of 0.5 seconds, so the number of cycles is also the length in
    /// seconds: 10 cycles make 20 fades and last 10 seconds. The button stays red afterwards, and
    /// with 0 cycles it just turns red.
    /// </summary>
    public void ActivateAlarm(int cycles)
    {
        var blinking = Runtime.Tweens.Sequence(button);
        for (var cycle = 0; cycle < cycles; cycle++)
            blinking.Then(Fade(SignalLamp.Yellow, SignalLamp.Red)).Then(Fade(SignalLamp.Red, SignalLamp.Yellow));
        blinking.Call(() => button.Tint = SignalLamp.Red);
    }

    /// <summary>
    /// The tween drives a share from 0 to 1 instead of the colour, so each fade begins exactly at
    /// its from colour, whatever tint the button has at that moment.
    /// </summary>
    private Tween Fade(Color from, Color to) =>
        Runtime.Tweens.To(button, () => 0f, share => button.Tint = Color.Lerp(from, to, share), 1f, Blink);
}

/// <param name="ActivateShipPanelTarget">Is marked once the station is full, and so is the station.</param>
public sealed record ShipChargingControllerData(
    ShipChargingStationView View, SceneObject DepartureZoneChargingStation, SceneObject ActivateShipPanelTarget,
    OutlineToggler ActivateShipPanelOutlineToggler);

/// <summary>Pours every cell on belt and backpack into the station, which sets off its alarm and brings the neighbour.</summary>
public sealed class ShipChargingStationController(
    ShipChargingControllerData data, ShipChargingStationDataHolder charge, Scene scene, ItemsHolder items,
    ItemsReferencesMediator references, InputSystem input, IWindowHandler windows, IAudioSystem audio, HintModel hints,
    IAdvertisementHandler ads, IConfigHolder config, DifficultyDataHolder difficulty, NpcLevelSpawner enemies) : IInitializable, IDisposable
{
    public const float DepartureSeconds = 2;

    private IClipHolder? _alarmClip;
    private bool _isAlarmActive;
    private bool _isInserting;
    private bool _isAvailableToWatchReward;
    private int _lastNumberOfChargedEnergyCell;

    private SceneObject Station => data.View.Object;

    public void Initialize()
    {
        data.View.OnInteracted += Interact;
        data.View.OnUpdatedHud += UpdateHud;
        charge.OnChargeInfoUpdated += HandleSuccessfulCharge;
        ads.OnInterstitialClosed += SetAvailableToWatchAds;
        // Shows the charge that is already there, and sets the hints at once if the station starts
        // out full.
        UpdateChargeProgress();
    }

    public void Dispose()
    {
        ads.OnInterstitialClosed -= SetAvailableToWatchAds;
        // The alarm may still be sounding if the level ends during its delay.
        _alarmClip?.Stop();
    }

    public void MoveChargerToDepartureZone()
    {
        hints.HideHint(data.View.ChargeLabel);
        hints.HideHint(data.ActivateShipPanelTarget);
        Station.MoveTo(data.DepartureZoneChargingStation.Position, DepartureSeconds);
    }

    private bool CheckHasPlayerEnergyCell() => items.CanTakeFromInventory(ItemType.EnergyCell);

    private void UpdateHud() => input.SpecialButtonState =
        charge.IsStationChargeFilled || CheckHasPlayerEnergyCell() ? SpecialButtonStates.Interact : SpecialButtonStates.Locked;

    private void Interact()
    {
        if (_isInserting || charge.IsStationChargeFilled)
            return;

        if (CheckHasPlayerEnergyCell())
        {
            InsertCells().Forget(scene.Runtime.Log);
            return;
        }
        audio.PlaySound3DAtTransform(WorldSounds.SlidingLocked, Station);
        windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("OUT_OF_ENERGYCELLS"));
    }

    private async Task InsertCells()
    {
        // Set before the first await, so that a second press during the loading of a cell is
        // turned away in Interact and cannot start a parallel pour.
        _isInserting = true;
        try
        {
            // Runs until the inventory has no cell left, not until the station is full, so the
            // charge can pass the maximum. IsStationChargeFilled compares with >= and still holds
            // then.
            while (items.CanTakeFromInventory(ItemType.EnergyCell, out var stack))
                Insert(await references.FindReferenceAsync(stack));
        }
        finally
        {
            // Also reached when loading a cell throws, or the station would refuse every later
            // press. The alarm is awaited after this point, so more cells can go in while it
            // sounds.
            _isInserting = false;
        }

        data.View.Sparkle();
        audio.PlaySound3DAtTransform("event:/Level3/ChargeStation", Station);
        enemies.Neighbor?.WalkToDestination(Station.Position);
        UpdateHud();
        if (!_isAlarmActive)
            await ActivateAlarm();
    }

    // Charges the very unit that leaves the inventory. The player may have lost it while its view was loading.
    private void Insert(BackpackItem cell)
    {
        if (!references.IsConcreteItemInInventory(cell))
        {
            references.ReleaseReference(cell);
            return;
        }
        // Counted before AddCharge, because the event raised there leads to TryToShowAds, which
        // reads this count. The cell is destroyed last, since its Uid is needed for the charge.
        _lastNumberOfChargedEnergyCell++;
        charge.AddCharge(cell.Uid);
        references.Destroy(cell);
    }

    private async Task ActivateAlarm()
    {
        // The same number serves as the blink cycles and as the delay, which works because a cycle
        // takes one second. Lamp and clip therefore end together.
        var seconds = difficulty.GetCurrentDifficultySettings.alarmSettings.alarmDuration;
        (_isAlarmActive, _alarmClip) = (true, audio.PlaySound("event:/Level2/BasementAlarm"));
        data.View.ActivateAlarm(seconds);
        await scene.Runtime.Scheduler.Delay(seconds, scene.Token);
        _isAlarmActive = false;
        _alarmClip?.Stop();
    }

    private void HandleSuccessfulCharge()
    {
        TryToShowAds();
        UpdateChargeProgress();
    }

    private void SetAvailableToWatchAds() => _isAvailableToWatchReward = true;

    private void TryToShowAds()
    {
        // Needs both an interstitial closed since the last reset and enough cells. With a
        // threshold of 3, the third cell opens the timer. Cells go on counting while no ad is due,
        // so the first cell after one closes may be enough. Both values are reset before the
        // window opens, which keeps the next cell of the same pour from opening another.
        if (!_isAvailableToWatchReward || _lastNumberOfChargedEnergyCell < config.AdsConfig.level3Ads.afterEnergyCellsCount)
            return;

        (_isAvailableToWatchReward, _lastNumberOfChargedEnergyCell) = (false, 0);
        windows.OpenWindow(WindowType.PreAdTimer, () => ads.ShowInterstitial(AdPlacement.station_charge));
    }

    private void UpdateChargeProgress()
    {
        data.View.ShowCharge(charge.Reading);
        if (!charge.IsStationChargeFilled)
            return;

        Mark(data.View.ChargeLabel);
        Mark(data.ActivateShipPanelTarget, data.ActivateShipPanelOutlineToggler);
    }

    private void Mark(SceneObject target, OutlineToggler? outline = null) =>
        hints.ShowHint(new HintSettings(target, HintType.AttentionIcon, HintAxis.Top, outline)).Forget(scene.Runtime.Log);
}
