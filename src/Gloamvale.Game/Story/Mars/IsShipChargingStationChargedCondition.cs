/*
 * Meets a quest condition once the charging station is full, with each charge update copied into a
 * progress counter before the condition is refreshed.
 */
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Conditions;

namespace Gloamvale.Game.Story.Mars;

public sealed class IsShipChargingStationChargedCondition : FollowingCondition, IQuestConditionProgress
{
    [Inject] private readonly ShipChargingStationDataHolder _station = null!;

    /// <summary>Only to be shown: the station saves its own charge.</summary>
    public IProgress Progress => Charge;

    protected override bool IsMet => _station.IsStationChargeFilled;

    /// <summary>
    /// Made on first use, because _station is injected only after construction.
    /// </summary>
    private CountProgress Charge => field ??= new(_station.CurrentChargeValue, _station.MaxChargeValue);

    protected override void Subscribe()
    {
        _station.OnChargeInfoUpdated += Count;
        // Picks up charge from before the subscription.
        Count();
    }

    protected override void StopTracking() => _station.OnChargeInfoUpdated -= Count;

    private void Count()
    {
        Charge.Count = Math.Min(_station.CurrentChargeValue, Charge.Max);
        Refresh();
    }
}
