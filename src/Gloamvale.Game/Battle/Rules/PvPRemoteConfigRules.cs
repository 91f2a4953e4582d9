/*
 * Turns the remote record into the PvPMatchConfig that a match runs on. ToMatchConfig starts from
 * the built-in defaults and decides field by field whether the remote value may replace them, with
 * Gun judging a weapon as a whole and Positive judging a single number. MissingWeaponKeys changes
 * nothing: it names, in a comma list, those of the five guns it checks whose remote bullet speed
 * is not above 0, and gives an empty string when there are none.
 */
using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>Makes a match of a remote record. What the record lacks, or what would make a match impossible, is as built in.</summary>
public static class PvPRemoteConfigRules
{
    /// <summary>
    /// The team size matters only for the siege captures, where it picks an entry from a list.
    /// Everything else is the same for teams of any size.
    /// </summary>
    public static PvPMatchConfig ToMatchConfig(this PvPRemoteConfig record, int teamSize = 1)
    {
        var builtIn = PvPMatchConfig.Defaults;
        // A fixed number of 1 or more goes before the list by team size. Teams of two read the
        // entry at index 1, so a list of 1, 2, 3 gives 2. A missing list gives null, and a size
        // outside the list gives the default entry. The check for at least 1 further down turns
        // both, like an entry of 0, into the built-in number.
        var siegeCaptures = record.pvp_siege_captures_to_win >= 1
            ? record.pvp_siege_captures_to_win
            : record.pvp_siege_captures_by_team_size?.ElementAtOrDefault(teamSize - 1);
        // The three slowing values work only as a set, so one that is not above 0 discards the
        // other two. A remote step of 0.1 and minimum of 0.5 with 0 seconds gives the built-in
        // 0.2, 0.3 and 4.
        var hasSlowing = record is { pvp_slow_step: > 0, pvp_slow_min: > 0, pvp_bubble_seconds: > 0 };
        // A field that is not named below keeps its built-in value, as MoveSpeed does. Numbers
        // that a match cannot do without go through Positive, and angles also get an upper limit.
        // Where 0 means "no limit", as in TfScoreToWin and CapturesToWin, a negative number is
        // raised to 0. Values copied straight over, such as InvulnSeconds, may be 0. The apple
        // gun's 1 shot and 0 reload seconds are fixed because it fires apples and takes no
        // battery. The saber does not go through Gun: only its hit time and cooldown come from the
        // record, each with its own fallback.
        return builtIn with
        {
            AppleGun = Gun(builtIn.AppleGun, new(
                record.pvp_applegun_freeze_seconds, 1, 0, record.pvp_applegun_fire_interval,
                record.pvp_applegun_bullet_speed, record.pvp_applegun_bullet_lifetime)),
            CryoBlaster = Gun(builtIn.CryoBlaster, new(
                record.pvp_freeze_seconds, record.pvp_cryo_shots_per_battery, record.pvp_cryo_reload_seconds, record.pvp_fire_interval,
                record.pvp_bullet_speed, record.pvp_bullet_lifetime)),
            ChakraGun = Gun(builtIn.ChakraGun, new(
                record.pvp_chakra_freeze_seconds, record.pvp_chakra_shots_per_battery, record.pvp_chakra_reload_seconds,
                record.pvp_chakra_fire_interval, record.pvp_chakra_bullet_speed, record.pvp_chakra_bullet_lifetime)),
            Shocker = Gun(builtIn.Shocker, new(
                record.pvp_shocker_hit_seconds, record.pvp_shocker_shots_per_battery, record.pvp_shocker_reload_seconds,
                record.pvp_shocker_fire_interval, record.pvp_shocker_bullet_speed, record.pvp_shocker_bullet_lifetime)),
            EggGun = Gun(builtIn.EggGun, new(
                record.pvp_egg_hit_seconds, record.pvp_egg_shots_per_battery, record.pvp_egg_reload_seconds,
                record.pvp_egg_fire_interval, record.pvp_egg_bullet_speed, record.pvp_egg_bullet_lifetime)),
            FlowerGun = Gun(builtIn.FlowerGun, new(
                record.pvp_flower_hit_seconds, record.pvp_flower_shots_per_battery, record.pvp_flower_reload_seconds,
                record.pvp_flower_fire_interval, record.pvp_flower_bullet_speed, record.pvp_flower_bullet_lifetime)),
            BubbleGun = Gun(builtIn.BubbleGun, new(
                record.pvp_bubble_hit_seconds, record.pvp_bubble_shots_per_battery, record.pvp_bubble_reload_seconds,
                record.pvp_bubble_fire_interval, record.pvp_bubble_bullet_speed, record.pvp_bubble_bullet_lifetime,
                record.pvp_bubble_burst, record.pvp_bubble_burst_interval, record.pvp_bubble_spread)),
            StickyGun = Gun(builtIn.StickyGun, new(
                record.pvp_sticky_hit_seconds, record.pvp_sticky_shots_per_battery, record.pvp_sticky_reload_seconds,
                record.pvp_sticky_fire_interval, record.pvp_sticky_bullet_speed, record.pvp_sticky_bullet_lifetime)),
            Lightsaber = builtIn.Lightsaber with
            {
                FreezeSeconds = Positive(record.pvp_lightsaber_hit_seconds, builtIn.Lightsaber.FreezeSeconds),
                FireInterval = Positive(record.pvp_lightsaber_cooldown, builtIn.Lightsaber.FireInterval),
            },
            LightsaberRange = Positive(record.pvp_lightsaber_range, builtIn.LightsaberRange),
            LightsaberAngle = Math.Min(360, Positive(record.pvp_lightsaber_angle, builtIn.LightsaberAngle)),

            SlowStep = hasSlowing ? record.pvp_slow_step : builtIn.SlowStep,
            SlowMin = hasSlowing ? record.pvp_slow_min : builtIn.SlowMin,
            BubbleSeconds = hasSlowing ? record.pvp_bubble_seconds : builtIn.BubbleSeconds,
            StickyStartDarts = record.pvp_sticky_start_darts >= 1 ? record.pvp_sticky_start_darts : builtIn.StickyStartDarts,

            TfMatchSeconds = Positive(record.pvp_tf_match_seconds, builtIn.TfMatchSeconds),
            TfOutSeconds = Positive(record.pvp_tf_out_seconds, builtIn.TfOutSeconds),
            TfScoreToWin = Math.Max(0, record.pvp_tf_score_to_win),
            SiegeSeconds = Positive(record.pvp_siege_seconds, builtIn.SiegeSeconds),
            SiegeCapturesToWin = siegeCaptures is >= 1 and var needed ? needed : builtIn.SiegeCapturesToWin,
            CatapultRadius = Positive(record.pvp_catapult_radius, builtIn.CatapultRadius),
            CatapultFreezeSeconds = Positive(record.pvp_catapult_freeze_seconds, builtIn.CatapultFreezeSeconds),
            CatapultReloadSeconds = Positive(record.pvp_catapult_reload_seconds, builtIn.CatapultReloadSeconds),
            CatapultTurnAngle = Math.Min(180, Positive(record.pvp_catapult_turn_angle, builtIn.CatapultTurnAngle)),
            CatapultTiltUp = Math.Min(80, Positive(record.pvp_catapult_tilt_up, builtIn.CatapultTiltUp)),
            CatapultTiltDown = Math.Min(80, Positive(record.pvp_catapult_tilt_down, builtIn.CatapultTiltDown)),

            WeaponSwitchSeconds = record.pvp_weapon_switch_seconds,
            InvulnSeconds = record.pvp_invuln_seconds,
            BatteryRespawnSeconds = Positive(record.pvp_battery_respawn, builtIn.BatteryRespawnSeconds),
            CarrierCanShoot = record.pvp_carrier_can_shoot,
            JumpHeight = Positive(record.pvp_jump_height, builtIn.JumpHeight),
            CrouchSpeedMultiplier = Positive(record.pvp_crouch_speed_multiplier, builtIn.CrouchSpeedMultiplier),
            CapturesToWin = Math.Max(0, record.pvp_captures_to_win),
            MatchSeconds = Positive(record.pvp_match_seconds, builtIn.MatchSeconds),
            OvertimeSeconds = record.pvp_overtime_seconds,
            AppleReturnSeconds = record.pvp_apple_return_seconds,
            RequireOwnAppleHome = record.pvp_require_own_apple_home,
            ReconnectGraceSeconds = record.pvp_reconnect_grace,
            StartApples = record.pvp_start_apples,
            BatteriesPerUnlock = record.pvp_unlock_batteries,
            ThrowStunSeconds = record.pvp_throw_stun_seconds,
            MaxSpeed = Positive(record.pvp_max_speed, builtIn.MaxSpeed),
            InteractRadius = Positive(record.pvp_interact_radius, builtIn.InteractRadius),
            QuickChatOff = record.pvp_quick_chat_off,
            QuickChatCooldown = QuickChatRules.Cooldown(record.pvp_quick_chat_cooldown),
        };
    }

    /// <summary>The guns that the record says nothing of.</summary>
    public static string MissingWeaponKeys(this PvPRemoteConfig record) => string.Join(',',
        from gun in new (string Name, float BulletSpeed)[]
        {
            ("shocker", record.pvp_shocker_bullet_speed), ("egg", record.pvp_egg_bullet_speed), ("flower", record.pvp_flower_bullet_speed),
            ("bubble", record.pvp_bubble_bullet_speed), ("sticky", record.pvp_sticky_bullet_speed),
        }
        where gun.BulletSpeed <= 0
        select gun.Name);

    /// <summary>
    /// Zero and negative numbers give way to the built-in value. So does NaN, since no comparison
    /// with it is true.
    /// </summary>
    private static float Positive(float value, float builtIn) => value > 0 ? value : builtIn;

    /// <summary>
    /// A gun is taken whole, so that built-in and remote numbers do not mix: if the remote one
    /// counts as missing, all its numbers are the built-in ones. Otherwise they stand even at 0,
    /// such as a freeze time of 0 for the bubble gun. The fire interval is the exception: a cryo
    /// blaster that is present but has an interval of 0 gets the built-in 0.6 s and keeps the rest.
    /// </summary>
    private static WeaponStats Gun(WeaponStats builtIn, WeaponStats remote) => remote.IsMissing
        ? builtIn
        : remote with { FireInterval = Positive(remote.FireInterval, builtIn.FireInterval) };
}
