using System.Globalization;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>What the HUD of a match says, and in which colour.</summary>
public sealed class PvPHudTexts(TextTables texts)
{
    public static readonly Color GoodColor = Color.Hex(0x3CE81B);
    public static readonly Color BadColor = Color.Hex(0xE81010);

    private const float FlashSeconds = 1.2f;
    private const float FlashOpacity = 0.8f;

    /// <summary>Of the red veil, so long after the player was taken out.</summary>
    public static float FlashAlpha(double seconds) =>
        seconds is >= 0 and < FlashSeconds ? FlashOpacity * (1 - (float)seconds / FlashSeconds) : 0;

    /// <summary>Until the player is back, and never 0.</summary>
    public static int OutSecondsLeft(float outSeconds, double waited) => Math.Max(1, (int)Math.Ceiling(outSeconds - waited));

    public static Color EventColor(PvPMatchEvent happened, PvPBase own) =>
        happened.Type != PvPMatchEventType.Captured ? Color.White : happened.Subject == own ? GoodColor : BadColor;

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

    public string NoAmmo(PvPWeaponId weapon) => texts.Get(weapon == PvPWeaponId.AppleGun ? "OUT_OF_APPLES" : "NO_BATTERIES");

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

    public string Result(PvPLocalOutcome outcome, string reason)
    {
        var title = outcome switch
        {
            PvPLocalOutcome.Win => texts.Get("PvP/YOU_WIN"),
            PvPLocalOutcome.Loss => texts.Get("PvP/YOU_LOSE"),
            PvPLocalOutcome.Draw => texts.Get("PvP/DRAW"),
            _ => "",
        };
        var line = reason switch
        {
            "Forfeit" or "opponent_left" => "\nOpponent left",
            "OvertimeCapture" => "\nOvertime capture",
            "TimeUp" => "\nTime is up",
            "OvertimeDraw" => "\nOvertime without a capture",
            _ => "",
        };
        return title + line;
    }
}
