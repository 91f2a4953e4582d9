/*
 * Holds the record of online-mode numbers that Current hands out. Until Set has put another in its
 * place, the first read of Current loads the bundled JSON and keeps it. ReadRemote passes a usable
 * remote record on to Set, which puts it in force and logs what it holds or lacks.
 */
using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Online.Logging;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Battle;

/// <summary>The online mode's record in force: the built-in one until a remote one is set.</summary>
public sealed class PvPConfigSource(Runtime runtime, IRemoteHolder remote, PvPLog log)
{
    private PvPRemoteConfig? _current;

    public PvPRemoteConfig Current => _current ??= LoadDefault();

    public PvPRemoteConfig LoadDefault() =>
        Json.Read<PvPRemoteConfig>(runtime.Content.Require<string>($"RemoteConfigs/{PvPEntryConfig.Key}"));

    /// <summary>Takes over what the remote record says now. Without one, what was in force stays.</summary>
    public void ReadRemote()
    {
        // The marker has to be true as well: a record that was found but came without it is turned
        // down, and _current stays untouched.
        if (remote.IsInit && remote.Get(out PvPRemoteConfig config, PvPEntryConfig.Key) && config.correctParseMarker)
            Set(config);
        else
            log.Warn($"config: Remote Config '{PvPEntryConfig.Key}' not available (init={remote.IsInit}), using the bundled defaults");
    }

    public void Set(PvPRemoteConfig config)
    {
        // In force before the checks below, which only log: a record with a speed of 0 gives an
        // error line and still applies.
        _current = config;
        if (config.pvp_max_speed <= 0 || config.pvp_interact_radius <= 0)
        {
            log.Error(string.Create(
                CultureInfo.InvariantCulture,
                $"config: remote PvPConfig lacks pvp_max_speed / pvp_interact_radius "
                + $"(read {config.pvp_max_speed} / {config.pvp_interact_radius}): add them as in PvPConfig.json"));
        }
        if (config.MissingWeaponKeys() is { Length: > 0 } missing)
            log.Warn($"config: remote PvPConfig has no keys for pvp_{{{missing}}}_*: bundled numbers used (add them as in PvPConfig.json)");
        log.Info(
            $"config: remote match={config.ToMatchConfig()} "
            + $"reward={config.pvp_reward_win}/{config.pvp_reward_loss} cap={config.pvp_reward_daily_cap} "
            + $"unlock={config.pvp_weapon_unlock_matches}");
    }
}
