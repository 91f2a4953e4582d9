/*
 * Connects quest graphs to the ship's charging station and the alien tablet. The condition listens
 * to the station's charge updates, copies the charge into a counter for display and then refreshes
 * itself, while its answer comes straight from the station. The action node marks the tablet as
 * taken, shows it in the HUD and unlocks the chest.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Level.Hud;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsShipChargingStationChargedCondition : FollowingCondition, IQuestConditionProgress
{
    [Inject] private readonly ShipChargingStationDataHolder _station = null!;

    /// <summary>Only to be shown: the station saves its own charge.</summary>
    public IProgress Progress => Charge;

    protected override bool IsMet => _station.IsStationChargeFilled;

    /// <summary>
    /// Built on first use, when the injected station can be read; the same counter then serves
    /// every update, and the station's maximum is read just this once.
    /// </summary>
    private CountProgress Charge => field ??= new(_station.CurrentChargeValue, _station.MaxChargeValue);

    protected override void Subscribe()
    {
        _station.OnChargeInfoUpdated += Count;
        // Counts at once, so a charge reached before the subscription shows without waiting for
        // the next event.
        Count();
    }

    protected override void StopTracking() => _station.OnChargeInfoUpdated -= Count;

    private void Count()
    {
        // Capped at the counter's maximum: with a maximum of 100, a charge of 120 counts as 100.
        Charge.Count = Math.Min(_station.CurrentChargeValue, Charge.Max);
        Refresh();
    }
}

public sealed class IsShipChargingStationChargedConditionNode : ConditionNode<IsShipChargingStationChargedCondition>
{
    protected override IsShipChargingStationChargedCondition Create() => new();
}

/// <summary>The tablet is his from now on, and the luggage chest unlocks.</summary>
public sealed class TakeAlienTabletNode : ActionNode
{
    [Inject] private readonly HudHandler _hud = null!;
    [Inject] private readonly Level3ProgressDataHolder _progress = null!;

    public required Value<SceneObject> ChestController { get; init; }

    protected override void Run(ref Flow flow)
    {
        // Looked up before anything changes, so a failure here leaves the tablet unrecorded.
        var mechanism = ChestController.Read().Require<LaunchMechanismController>();
        _progress.SetTabletTaken();
        _hud.AlienTabletActiveSet(true);
        mechanism.UnlockChest();
    }
}
