using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Game.Battle.Menu;

/// <summary>How an option of the new battle is shown. Numbers count from 1.</summary>
public sealed record PvPFlowOption(string Number, string Name, string Line1 = "", string Line2 = "");

/// <summary>How menus and waiting rooms speak of battles.</summary>
public sealed class PvPMenuTexts(TextTables texts, PvPConfigSource configs, IConfigHolder records, ServerAddress server)
{
    public static string TeamCount(int players, int teamSize) => $"{players}/{teamSize}";

    public static string TeamSizeText(int teamSize) => $"{teamSize} VS {teamSize}";

    public static int Minutes(float seconds) => Math.Max(1, (int)MathF.Round(seconds / 60));

    public static (string First, string Second) TwoLines(string? text)
    {
        var lines = (text ?? "").Split('\n', StringSplitOptions.TrimEntries);
        return (lines[0], lines.ElementAtOrDefault(1) ?? "");
    }

    public string ModeName(PvPModeId mode) => texts.Get(mode switch
    {
        PvPModeId.TeamFight => "PvP/MODE_TEAM_FIGHT",
        PvPModeId.Siege => "PvP/MODE_SIEGE",
        _ => "PvP/MODE_CAPTURE",
    });

    public string MapNameOf(PvPMapId map) => texts.Get(PvPMaps.Get(map).NameTerm);

    public string WeaponName(PvPWeaponId weapon) =>
        records.ItemsConfig.GetConfByItemType(PvPItemLooks.KindOf(weapon)).name is { } name ? texts.Get(name) : "";

    /// <summary>What a hit does, and how long it lasts.</summary>
    public string Effect(PvPWeaponId weapon)
    {
        var (effect, config) = (PvPWeapons.EffectOf(weapon), configs.Current.ToMatchConfig());
        var seconds = effect == HitEffect.Slow ? config.BubbleSeconds : config.Weapon(weapon).FreezeSeconds;
        return texts.Format("PvP/EFFECT_SECONDS", texts.Get($"PvP/EFFECT_{effect}"), seconds);
    }

    public string UnlockHint() => texts.Format("PvP/UNLOCK_HINT", configs.Current.pvp_weapon_unlock_matches);

    /// <summary>How friends find the player.</summary>
    public string Invitation() =>
        server.IsChosen ? texts.Format("PvP/INVITE_SERVER", server.Name) : texts.Get("PvP/INVITE_AFAR");

    /// <summary>Some name the server that is asked, or the setting with its address when that is wrong.</summary>
    public string Status(string term) =>
        texts.Format(term, server.IsWrong ? $"{StoredSettings.FileName}: {ServiceAddresses.OnlineKey}" : server.Name);

    /// <param name="refusal">Some say how many minutes it will last.</param>
    /// <param name="now">By the real clock.</param>
    public string Refusal(PvPRefusal refusal, double now) => double.IsFinite(refusal.Until)
        ? texts.Format(refusal.Term, Math.Ceiling((refusal.Until - now) / 60))
        : Status(refusal.Term);

    public string RedTeam(int players, int teamSize) => texts.Format("PvP/RED_TEAM_PLAYERS", TeamCount(players, teamSize));

    public string GreenTeam(int players, int teamSize) => texts.Format("PvP/GREEN_TEAM_PLAYERS", TeamCount(players, teamSize));

    /// <param name="progress">From 0 to 1.</param>
    public string Downloading(float progress) =>
        texts.Format("PvP/DOWNLOADING_ARENAS", (int)MathF.Round(Maths.Clamp01(progress) * 100));

    public string FlowTitle(PvPNewBattleFlow flow) => flow.Step switch
    {
        PvPNewBattleStep.Mode => texts.Get("PvP/CHOOSE_MODE"),
        PvPNewBattleStep.Scene => texts.Get("PvP/CHOOSE_SCENE"),
        _ => $"{ModeName(flow.Mode)} - {MapNameOf(flow.Map)}",
    };

    public PvPFlowOption ModeOption(int number, PvPModeId mode)
    {
        var (goal, time) = ModeLines(mode, configs.Current.ToMatchConfig());
        return new PvPFlowOption(Digits(number), ModeName(mode), goal, time);
    }

    /// <summary>What the mode is about, and how long it lasts.</summary>
    public (string Goal, string Time) ModeLines(PvPModeId mode, PvPMatchConfig config) => TwoLines(mode switch
    {
        PvPModeId.Siege => texts.Format("PvP/MODE_SIEGE_DESC", Minutes(config.SiegeSeconds)),
        PvPModeId.TeamFight => texts.Format("PvP/MODE_TEAM_FIGHT_DESC", Minutes(config.TfMatchSeconds)),
        _ => texts.Get("PvP/MODE_CAPTURE_DESC"),
    });

    public PvPFlowOption MapOption(int number, PvPMapId map) => new(Digits(number), MapNameOf(map));

    public PvPFlowOption SizeOption(int teamSize) => new("", TeamSizeText(teamSize), texts.Format("PvP/PLAYERS", teamSize * 2));

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
