/*
 * Carries the rules of an online match and the numbers of its weapons in one flat record. The
 * field names serve as the record's keys, so renaming a field cuts it off from its value.
 * PvPEntryConfig reads the same record for the menu, and the two structs share the marker, the
 * switch and the country list. No defaults are set here: an absent number is 0, and an absent text
 * or array is null.
 */
namespace Gloamvale.Game.Configs;

/// <summary>Every tunable number of an online match, read under <see cref="PvPEntryConfig.Key"/>.</summary>
public struct PvPRemoteConfig
{
    /// <summary>
    /// PvPEntryConfig.TryParse returns its own copy of this key, so a record without it is refused
    /// at the menu.
    /// </summary>
    public bool correctParseMarker;

    // The menu's gate and what a match can be set to. Texts are comma lists.
    public bool pvp_enabled; // Not read.
    /// <summary>
    /// The menu takes this key through PvPEntryConfig. With the mode enabled,
    /// PvPEntryRules.IsAvailable trims the codes and ignores case, so "de, FR" admits "fr".
    /// </summary>
    public string? pvp_countries; // Not read.
    public string? pvp_team_sizes;
    public string? pvp_modes;
    public string? pvp_maps;

    // Progress.
    public int pvp_weapon_unlock_matches;
    public int pvp_reward_win;
    public int pvp_reward_loss;
    public int pvp_reward_daily_cap;

    // Matches.
    public int pvp_captures_to_win;
    public float pvp_match_seconds;
    public float pvp_overtime_seconds;
    public float pvp_invuln_seconds;
    public float pvp_battery_respawn;
    public float pvp_weapon_switch_seconds;
    public int pvp_start_apples;
    public int pvp_unlock_batteries;
    public float pvp_throw_stun_seconds;
    public float pvp_jump_height;
    public float pvp_crouch_speed_multiplier;
    public float pvp_apple_return_seconds;
    public bool pvp_require_own_apple_home;
    public bool pvp_carrier_can_shoot;
    public float pvp_reconnect_grace;
    public float pvp_max_speed;
    public float pvp_interact_radius;
    public bool pvp_quick_chat_off;
    public float pvp_quick_chat_cooldown;
    public float pvp_slow_step;
    public float pvp_slow_min;
    public float pvp_bubble_seconds;
    public int pvp_sticky_start_darts;
    /// <summary>
    /// The tf and siege keys hold their own length and winning score, separate from
    /// pvp_match_seconds and pvp_captures_to_win.
    /// </summary>
    public float pvp_tf_match_seconds;
    public float pvp_tf_out_seconds;
    public int pvp_tf_score_to_win;
    public float pvp_siege_seconds;
    public int pvp_siege_captures_to_win;
    /// <summary>
    /// An overlay through JsonOverlay.Apply replaces this array whole: [1, 2] laid over [1, 2, 3]
    /// leaves two entries.
    /// </summary>
    public int[]? pvp_siege_captures_by_team_size; // Where there is no one number for all.
    public float pvp_catapult_radius;
    public float pvp_catapult_freeze_seconds;
    public float pvp_catapult_reload_seconds;
    public float pvp_catapult_turn_angle;
    public float pvp_catapult_tilt_up;
    public float pvp_catapult_tilt_down;
    public float pvp_lightsaber_hit_seconds;
    public float pvp_lightsaber_cooldown;
    public float pvp_lightsaber_range;
    public float pvp_lightsaber_angle;

    // The cryo blaster, most of whose keys name no weapon.
    public float pvp_freeze_seconds;
    public int pvp_cryo_shots_per_battery;
    public float pvp_cryo_reload_seconds;
    /// <summary>
    /// This and the next two belong to the cryo blaster; the other guns' keys carry a prefix of
    /// their own.
    /// </summary>
    public float pvp_fire_interval;
    public float pvp_bullet_speed;
    public float pvp_bullet_lifetime;

    // The other guns.
    public float pvp_applegun_freeze_seconds;
    /// <summary>
    /// The applegun keys include no shots per battery and no reload time, unlike those of the guns
    /// below.
    /// </summary>
    public float pvp_applegun_fire_interval;
    public float pvp_applegun_bullet_speed;
    public float pvp_applegun_bullet_lifetime;
    public float pvp_chakra_freeze_seconds;
    public int pvp_chakra_shots_per_battery;
    public float pvp_chakra_reload_seconds;
    public float pvp_chakra_fire_interval;
    public float pvp_chakra_bullet_speed;
    public float pvp_chakra_bullet_lifetime;
    /// <summary>
    /// From here on the effect's key ends in hit_seconds, not freeze_seconds, so it can't be built
    /// from the gun's prefix alone.
    /// </summary>
    public float pvp_shocker_hit_seconds;
    public int pvp_shocker_shots_per_battery;
    public float pvp_shocker_reload_seconds;
    public float pvp_shocker_fire_interval;
    public float pvp_shocker_bullet_speed;
    public float pvp_shocker_bullet_lifetime;
    public float pvp_egg_hit_seconds;
    public int pvp_egg_shots_per_battery;
    public float pvp_egg_reload_seconds;
    public float pvp_egg_fire_interval;
    public float pvp_egg_bullet_speed;
    public float pvp_egg_bullet_lifetime;
    public float pvp_flower_hit_seconds;
    public int pvp_flower_shots_per_battery;
    public float pvp_flower_reload_seconds;
    public float pvp_flower_fire_interval;
    public float pvp_flower_bullet_speed;
    public float pvp_flower_bullet_lifetime;
    public float pvp_bubble_hit_seconds;
    public int pvp_bubble_shots_per_battery;
    public float pvp_bubble_reload_seconds;
    public float pvp_bubble_fire_interval;
    public float pvp_bubble_bullet_speed;
    public float pvp_bubble_bullet_lifetime;
    public float pvp_sticky_hit_seconds;
    public int pvp_sticky_shots_per_battery;
    public float pvp_sticky_reload_seconds;
    public float pvp_sticky_fire_interval;
    public float pvp_sticky_bullet_speed;
    public float pvp_sticky_bullet_lifetime;
    public int pvp_bubble_burst;
    public float pvp_bubble_burst_interval;
    public float pvp_bubble_spread;
}
