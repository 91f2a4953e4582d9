/*
 * Lets a PvP task through only if the configs are ready, the PvP entry is there and parsed, and
 * the rules accept the player's country; other types pass unchecked. Nothing is cached, so the
 * answer can change once the configs arrive.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Time;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

/// <summary>Leaves out the tasks for matches where there are none.</summary>
public sealed class VexelPassTaskAvailability(IConfigHolder configHolder, ILocaleHolder localeHolder) : ITaskAvailability
{
    private bool IsPvPAvailable =>
        configHolder.IsInit && configHolder.Get(out PvPEntryConfig config, PvPEntryConfig.Key) && config.correctParseMarker
        && PvPEntryRules.IsAvailable(config.pvp_enabled, config.pvp_countries, localeHolder.CountryCode);

    public bool IsAvailable(DailyTaskConfig config) => config.type != TaskType.PvP || IsPvPAvailable;
}
