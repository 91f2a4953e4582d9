using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Progress;

namespace Gloamvale.Game.Story.Mars;

/// <summary>How full the station is. The maximum is that of the mode in which the level began.</summary>
public sealed class ShipChargingStationDataHolder(
    DifficultyDataHolder difficulty, EnergyCellModel cells, AnalyticProvider analytics, LaunchAnalytics launch, Log log)
{
    public event Action? OnChargeInfoUpdated;

    /// <summary>After every change that leaves it full.</summary>
    public event Action? OnChargeFilledSuccessfully;

    public int CurrentChargeValue => cells.GetEnergyCellStatuses();

    public int MaxChargeValue { get; } = difficulty.GetCurrentDifficultySettings.shipChargingStationSettings.maxChargeValue;

    public bool IsStationChargeFilled => CurrentChargeValue >= MaxChargeValue;

    /// <summary>As every counter shows it.</summary>
    public string Reading => $"{CurrentChargeValue}/{MaxChargeValue}";

    public void AddCharge(string uid)
    {
        cells.SetCollectedEnergyCell(uid);
        log.Raise(OnChargeInfoUpdated);
        if (IsStationChargeFilled)
            log.Raise(OnChargeFilledSuccessfully);
        analytics.GetEvent<ISpentEnergyCellDesignAe>().Publish((int)launch.GetElapsedTimeFromSpawn().TotalSeconds, uid);
    }
}
