using System.Globalization;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>What the HUD of a match says, and in which colour.</summary>
public sealed class PvPHudTexts(TextTables texts)
{
    public static readonly Color GoodColor = Color.Hex(0x3CE81B);
    public static readonly Color BadColor = Color.Hex(0xE81010);

    /// <summary>Lighter than bad news, which it isn't.</summary>
    public static readonly Color RedTeam = NetPlayerNameTag.LettersOf(PvPBase.A);

    public static readonly Color BlueTeam = NetPlayerNameTag.LettersOf(PvPBase.B);

    private const float FlashSeconds = 1.2f;
    private const float FlashOpacity = 0.8f;

    /// <summary>Of the veil, so long after the player was hit.</summary>
    public static float FlashAlpha(double seconds) =>
        seconds is >= 0 and < FlashSeconds ? FlashOpacity * (1 - (float)seconds / FlashSeconds) : 0;

    /// <summary>Until the player is back, and never 0.</summary>
    public static int OutSecondsLeft(float outSeconds, double waited) => Math.Max(1, (int)Math.Ceiling(outSeconds - waited));

    public static Color EventColor(PvPMatchEvent happened, PvPBase own) => (happened.Type, happened.Subject == own) switch
    {
        (PvPMatchEventType.Captured, true) => GoodColor,
        (PvPMatchEventType.Captured, false) => BadColor,
        _ => Color.White,
    };

    public static string TitleTerm(PvPLocalOutcome outcome) => outcome switch
    {
        PvPLocalOutcome.Win => "PvP/YOU_WIN",
        PvPLocalOutcome.Loss => "PvP/YOU_LOSE",
        _ => "PvP/DRAW",
    };

    /// <summary>By what the match was decided. The defenders win a siege without a point, so the score alone doesn't tell.</summary>
    public string Reason(PvPMatchSummary summary)
    {
        var reason = texts.Get(ReasonTerm(summary.Outcome, summary.Reason));
        return summary is { Reason: nameof(MatchEndReason.TimeUp), SiegeGoal: { } goal }
            ? $"{reason} {texts.Format("PvP/SIEGE_NEEDED", goal)} {texts.Format("PvP/SIEGE_HELD", summary.Green)}"
            : reason;
    }

    public string Timer(MatchState state, int seconds)
    {
        var clock = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}");
        return state switch
        {
            MatchState.Playing => clock,
            MatchState.Overtime => texts.Format("PvP/OVERTIME_TIMER", clock),
            _ => "",
        };
    }

    public string State(PlayerNetState state) => state switch
    {
        PlayerNetState.Frozen => texts.Get("PvP/FROZEN"),
        PlayerNetState.Invulnerable => texts.Get("PvP/SHIELD"),
        PlayerNetState.Shocked => texts.Get("SELF_SHOCKED"),
        PlayerNetState.Stunned => texts.Get("SELF_STUNNED"),
        _ => "",
    };

    public string Respawn(int seconds) => texts.Format("PvP/OUT_RESPAWN", seconds);

    /// <summary>How the others call the player, and which colour of names his mates have: costumes don't show the team.</summary>
    public string Introduction(string name, PvPBase own, int teamSize)
    {
        var you = texts.Format("PvP/YOU_ARE", name);
        return teamSize == 1 ? you : $"{you}\n{texts.Get(own == PvPBase.B ? "PvP/BLUE_NAMES_ARE_FRIENDS" : "PvP/RED_NAMES_ARE_FRIENDS")}";
    }

    /// <summary>What a player is to do now. There is always something.</summary>
    public string Task(
        PvPModeRules rules, PvPBase team, bool hasApple, AppleState ownApple, AppleState theirApple, bool ownMustBeHome, bool isRiding) =>
        !rules.HasConsoles ? texts.Get("PvP/TASK_FIGHT")
        : Carry(hasApple, ownApple, ownMustBeHome) is { Length: > 0 } urgent ? urgent
        : theirApple == AppleState.Carried ? texts.Get("PvP/TASK_ESCORT")
        : isRiding ? texts.Get(team == PvPBase.B ? "PvP/RIDER_ATTACK" : "PvP/RIDER_DEFEND")
        : rules.OnlyRedConsole ? SiegeTask(team)
        : texts.Get("PvP/TASK_FETCH");

    /// <summary>By what overtime is decided.</summary>
    public string LastPoint(PvPModeRules rules) => texts.Get(rules.HasConsoles ? "PvP/OVERTIME_APPLE" : "PvP/OVERTIME_FIGHT");

    /// <summary>What to do about the apples.</summary>
    public string Carry(bool hasApple, AppleState ownApple, bool ownMustBeHome) => (hasApple, ownApple) switch
    {
        (true, not AppleState.AtBase) when ownMustBeHome => texts.Get("PvP/CARRY_GET_YOURS"),
        (true, _) => texts.Get("PvP/CARRY_BRING_HOME"),
        (false, AppleState.Dropped) => texts.Get("PvP/OWN_DROPPED"),
        (false, AppleState.Carried) => texts.Get("PvP/OWN_STOLEN"),
        _ => "",
    };

    public string SiegeTask(PvPBase team) => texts.Get(team == PvPBase.B ? "PvP/SIEGE_ATTACK" : "PvP/SIEGE_DEFEND");

    public string NoAmmo(PvPWeaponId weapon) => PvPInventoryRules.AmmoOf(weapon) switch
    {
        PvPItemId.Apple => texts.Get("OUT_OF_APPLES"),
        PvPItemId.StickyDart => texts.Get("OUT_OF_BULLETS"),
        _ => texts.Get("NO_BATTERIES"),
    };

    public string Event(PvPMatchEvent happened, PvPBase own)
    {
        var isOwn = happened.Subject == own;
        return happened.Type switch
        {
            PvPMatchEventType.AppleTaken => texts.Get(isOwn ? "PvP/EV_OWN_TAKEN" : "PvP/EV_ENEMY_TAKEN"),
            PvPMatchEventType.AppleDropped => texts.Get(isOwn ? "PvP/EV_OWN_DROPPED" : "PvP/EV_ENEMY_DROPPED"),
            PvPMatchEventType.AppleReturned => texts.Get(isOwn ? "PvP/EV_OWN_RETURNED" : "PvP/EV_ENEMY_RETURNED"),
            PvPMatchEventType.Captured => texts.Get(isOwn ? "PvP/EV_YOU_CAPTURED" : "PvP/EV_ENEMY_CAPTURED"),
            PvPMatchEventType.Overtime => texts.Get("PvP/EV_OVERTIME"),
            _ => "",
        };
    }

    /// <summary>What the player did best, for the end of the match.</summary>
    public IEnumerable<string> BestDeeds(PvPMatchStats? stats)
    {
        var (apples, hits) = (stats?.ApplesBrought ?? 0, stats?.FreezesDealt ?? 0);
        if (apples > 0)
            yield return texts.Format("PvP/BEST_APPLES", apples);
        if (hits > 0)
            yield return texts.Format("PvP/BEST_HITS", hits);
        if (apples + hits == 0)
            yield return texts.Get(stats is { Started: true, FreezesTaken: 0 } ? "PvP/BEST_UNTOUCHED" : "PvP/BEST_THERE");
    }

    public string Reward(PvPRewardGrant grant) => (grant.Amount, grant.Capped) switch
    {
        ( > 0, true) => texts.Format("PvP/REWARD_CAPPED", grant.Amount),
        ( > 0, false) => texts.Format("PvP/REWARD", grant.Amount),
        (_, true) => texts.Get("PvP/DAILY_LIMIT"),
        _ => "",
    };

    /// <summary>For a developer's match, which has no result of its own.</summary>
    public string Result(PvPLocalOutcome outcome, string reason)
    {
        var line = reason switch
        {
            nameof(MatchEndReason.Forfeit) or "opponent_left" => "\nOpponent left",
            nameof(MatchEndReason.OvertimeCapture) => "\nOvertime capture",
            nameof(MatchEndReason.TimeUp) => "\nTime is up",
            nameof(MatchEndReason.OvertimeDraw) => "\nOvertime without a capture",
            _ => "",
        };
        return texts.Get(TitleTerm(outcome)) + line;
    }

    /// <summary>The own team's first.</summary>
    public static string Score(PvPBase own, int red, int green) =>
        own == PvPBase.B ? $"YOU {green} : {red} THEM" : $"YOU {red} : {green} THEM";

    private static string ReasonTerm(PvPLocalOutcome outcome, string reason) => reason switch
    {
        nameof(MatchEndReason.Captures) => outcome == PvPLocalOutcome.Win ? "PvP/END_CAPTURES_WIN" : "PvP/END_CAPTURES_LOSS",
        nameof(MatchEndReason.OvertimeCapture) => "PvP/END_OVERTIME_CAPTURE",
        nameof(MatchEndReason.OvertimeDraw) => "PvP/END_OVERTIME_DRAW",
        nameof(MatchEndReason.Forfeit) when outcome == PvPLocalOutcome.Loss => "PvP/END_WITHOUT_YOU",
        nameof(MatchEndReason.Forfeit) or "opponent_left" => "PvP/END_OTHERS_LEFT",
        "host_left" => "PvP/END_HOST_LEFT",
        _ => "PvP/END_TIME",
    };
}
