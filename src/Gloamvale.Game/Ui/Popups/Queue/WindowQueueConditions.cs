using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>Decides once in a session whether the daily bonus may open by itself. Only the main menu has one.</summary>
public interface IDailyBonusShower
{
    bool CanShowOnceBySession { get; }
}

/// <summary>Answers the questions that the entries of the popup queue ask.</summary>
public sealed class WindowQueueConditions(
    GlobalDataHolder globalData,
    IConfigHolder config,
    IInternetStatus internet,
    IDeviceInfo device,
    Runtime runtime,
    IDailyBonusShower? dailyBonus = null)
{
    public bool HaveToShow(WindowQueueCondition queueCondition) => queueCondition switch
    {
        WindowQueueCondition.None or WindowQueueCondition.UpdateAvailable or WindowQueueCondition.RateUsToShow => false,
        WindowQueueCondition.DeviceSuitability => config.DeviceRequirementsConfig.NotEnoughRAM(device),
        WindowQueueCondition.PrivacyPolicyToShow => !globalData.Data.privacyPolicyAccepted,
        WindowQueueCondition.NoInternet => !internet.HasInternet,
        WindowQueueCondition.NoFreeSpace => config.DeviceRequirementsConfig.NoFreeSpace(device),
        WindowQueueCondition.Always => true,
        WindowQueueCondition.DailyBonus => dailyBonus is { CanShowOnceBySession: true },
        _ => throw new ArgumentOutOfRangeException(nameof(queueCondition), queueCondition, null),
    };

    /// <summary>The entry for a full disk is the error popup, and closing it ends the game.</summary>
    public object? OpenDataFor(WindowQueueCondition condition) => condition == WindowQueueCondition.NoFreeSpace
        ? new ErrorPopupData(runtime.Texts.Get("POP_TEXT_NO_SPACE_PHONE"), () => runtime.Quit())
        : null;
}
