/*
 * Holds the settings of one match as plain fields, so that assigning the struct copies the whole
 * set. Defaults supplies the built-in numbers, and PvPRemoteConfigRules.ToMatchConfig lays the
 * remote record over a copy of them. NetworkSerialize then passes the fields on by ref in a fixed
 * order. A new setting needs a field, a line in NetworkSerialize and, unless zero or false suits
 * it, a value in Defaults.
 */
using System.Globalization;
using Gloamvale.Engine.Network;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>Every number of a running match. The host makes it from its remote record, and all players get it.</summary>
public record struct PvPMatchConfig : INetRecord
{
    /// <summary>
    /// A gun's numbers run: freeze seconds, shots per battery, reload seconds, fire interval,
    /// bullet speed, bullet lifetime. The cryo blaster thus freezes for 4 s, has 4 shots per
    /// battery, reloads in 2 s and fires every 0.6 s. TfScoreToWin and QuickChatOff are not set, so
    /// by default only the time ends a team fight, and quick chat is on.
    /// </summary>
    public static readonly PvPMatchConfig Defaults = new()
    {
        AppleGun = new(2, 1, 0, 0.4f, 20, 2),
        CryoBlaster = new(4, 4, 2, 0.6f, 25, 2),
        ChakraGun = new(4, 1, 0, 0.8f, 40, 1.5f),
        Shocker = new(3, 1, 1, 0.6f, 30, 0.6f),
        EggGun = new(2.5f, 3, 0.8f, 0.5f, 18, 2),
        FlowerGun = new(3, 1, 0.8f, 0.6f, 25, 2),
        BubbleGun = new(0, 9, 0.5f, 0.5f, 15, 2, burst: 3, burstInterval: 0.1f, spreadDegrees: 3),
        StickyGun = new(2, 0, 0, 0.7f, 30, 1.5f),
        Lightsaber = new(3, 1, 0, 1, 0, 0),
        LightsaberRange = 3.5f,
        LightsaberAngle = 90,
        SlowStep = 0.2f,
        SlowMin = 0.3f,
        BubbleSeconds = 4,
        StickyStartDarts = 3,
        TfMatchSeconds = 180,
        TfOutSeconds = 5,
        SiegeSeconds = 240,
        SiegeCapturesToWin = 1,
        CatapultRadius = 4,
        CatapultFreezeSeconds = 3,
        CatapultReloadSeconds = 6,
        CatapultTurnAngle = 75,
        CatapultTiltUp = 10,
        CatapultTiltDown = 13,
        WeaponSwitchSeconds = 0.5f,
        InvulnSeconds = 1,
        BatteryRespawnSeconds = 30,
        CarrierCanShoot = true,
        MoveSpeed = 7,
        JumpHeight = 1.5f,
        CrouchSpeedMultiplier = 0.5f,
        CapturesToWin = 3,
        MatchSeconds = 300,
        OvertimeSeconds = 60,
        AppleReturnSeconds = 15,
        RequireOwnAppleHome = true,
        ReconnectGraceSeconds = 15,
        StartApples = 10,
        BatteriesPerUnlock = 3,
        ThrowStunSeconds = 1.5f,
        MaxSpeed = 7,
        InteractRadius = 2,
        QuickChatCooldown = 2,
    };

    public WeaponStats AppleGun;
    public WeaponStats CryoBlaster;
    public WeaponStats ChakraGun;
    public WeaponStats Shocker;
    public WeaponStats EggGun;
    public WeaponStats FlowerGun;
    /// <summary>
    /// The built-in freeze time is 0, since bubbles slow a player through SlowStep instead of
    /// stopping him.
    /// </summary>
    public WeaponStats BubbleGun;
    public WeaponStats StickyGun;
    /// <summary>
    /// Its bullet speed and lifetime are 0 by default. How far and how wide it reaches is kept in
    /// the two fields below.
    /// </summary>
    public WeaponStats Lightsaber;
    public float LightsaberRange;
    /// <summary>
    /// In degrees. ToMatchConfig caps it at a full circle: a remote 400 becomes 360, and a remote 0
    /// becomes the built-in 90.
    /// </summary>
    public float LightsaberAngle;

    /// <summary>How much of his speed a player loses for each bubble on him, and how much he keeps in any case.</summary>
    public float SlowStep;

    /// <summary>
    /// ToMatchConfig takes this from the record only together with SlowStep and BubbleSeconds.
    /// </summary>
    public float SlowMin;
    public float BubbleSeconds;
    /// <summary>
    /// PvPInventoryRules.Start gives darts only to a player who owns the sticky gun.
    /// </summary>
    public int StickyStartDarts;
    public float TfMatchSeconds;
    /// <summary>
    /// Holds where the mode's OutLastsTheHit is false. Siege sets it, and there the hit's own time
    /// counts.
    /// </summary>
    public float TfOutSeconds;

    /// <summary>0: only the time ends a team fight.</summary>
    public int TfScoreToWin;

    /// <summary>
    /// When this has run out, the siege rules name base A as the winner, whatever the score.
    /// </summary>
    public float SiegeSeconds;
    /// <summary>
    /// Unlike CapturesToWin, 0 does not stand for "no limit": ToMatchConfig lets only 1 or more
    /// through.
    /// </summary>
    public int SiegeCapturesToWin;
    public float CatapultRadius;
    public float CatapultFreezeSeconds;
    public float CatapultReloadSeconds;

    /// <summary>How far a rider may turn the catapult to either side, in degrees.</summary>
    public float CatapultTurnAngle;

    /// <summary>
    /// Both tilts are in degrees, and ToMatchConfig keeps them above 0 and at most 80.
    /// </summary>
    public float CatapultTiltUp;
    public float CatapultTiltDown;
    /// <summary>
    /// Taken from the record as it stands, so a remote 0 stays 0 and does not bring back the
    /// built-in half second.
    /// </summary>
    public float WeaponSwitchSeconds;

    /// <summary>How long nothing hits a player who has just recovered.</summary>
    public float InvulnSeconds;

    public float BatteryRespawnSeconds;
    public bool CarrierCanShoot;
    /// <summary>
    /// ToMatchConfig reads no value for this from the record, so its matches keep the built-in
    /// speed. MaxSpeed, in contrast, can be set remotely.
    /// </summary>
    public float MoveSpeed;
    public float JumpHeight;
    public float CrouchSpeedMultiplier;

    /// <summary>0: only the time ends the match.</summary>
    public int CapturesToWin;

    public float MatchSeconds;
    /// <summary>
    /// A remote 0 is kept, as it is for AppleReturnSeconds. MatchSeconds falls back to the built-in
    /// time instead.
    /// </summary>
    public float OvertimeSeconds;
    public float AppleReturnSeconds;

    /// <summary>No capture counts while the team's own apple is away.</summary>
    public bool RequireOwnAppleHome;

    /// <summary>How long a team that has lost its last player is waited for.</summary>
    public float ReconnectGraceSeconds;

    /// <summary>
    /// Start treats a negative number as 0.
    /// </summary>
    public int StartApples;
    /// <summary>
    /// Not a total: Start multiplies it by the number of owned guns that take batteries.
    /// </summary>
    public int BatteriesPerUnlock;
    public float ThrowStunSeconds;

    /// <summary>The speed up to which the host believes a player's movement.</summary>
    public float MaxSpeed;

    /// <summary>How near a player must be to an apple.</summary>
    public float InteractRadius;

    /// <summary>
    /// Worded as a negative, so that an unset false leaves the chat on.
    /// </summary>
    public bool QuickChatOff;
    public float QuickChatCooldown;

    /// <summary>
    /// Returns a copy, so changing the result does not change the match. An undefined weapon gets
    /// the apple gun's numbers.
    /// </summary>
    public readonly WeaponStats Weapon(PvPWeaponId weapon) => weapon switch
    {
        PvPWeaponId.CryoBlaster => CryoBlaster,
        PvPWeaponId.ChakraGun => ChakraGun,
        PvPWeaponId.Shocker => Shocker,
        PvPWeaponId.EggGun => EggGun,
        PvPWeaponId.FlowerGun => FlowerGun,
        PvPWeaponId.BubbleGun => BubbleGun,
        PvPWeaponId.StickyGun => StickyGun,
        PvPWeaponId.Lightsaber => Lightsaber,
        _ => AppleGun,
    };

    /// <summary>
    /// The order of these lines is the format. Both ends have to use the same one, or values land
    /// in the wrong fields, and a field left out here does not reach the other players.
    /// </summary>
    public void NetworkSerialize(NetSerializer fields)
    {
        fields.Value(ref AppleGun);
        fields.Value(ref CryoBlaster);
        fields.Value(ref ChakraGun);
        fields.Value(ref Shocker);
        fields.Value(ref EggGun);
        fields.Value(ref FlowerGun);
        fields.Value(ref BubbleGun);
        fields.Value(ref StickyGun);
        fields.Value(ref SlowStep);
        fields.Value(ref SlowMin);
        fields.Value(ref BubbleSeconds);
        fields.Value(ref StickyStartDarts);
        fields.Value(ref TfMatchSeconds);
        fields.Value(ref TfOutSeconds);
        fields.Value(ref TfScoreToWin);
        fields.Value(ref SiegeSeconds);
        fields.Value(ref SiegeCapturesToWin);
        fields.Value(ref CatapultRadius);
        fields.Value(ref CatapultFreezeSeconds);
        fields.Value(ref CatapultReloadSeconds);
        fields.Value(ref CatapultTurnAngle);
        fields.Value(ref CatapultTiltUp);
        fields.Value(ref CatapultTiltDown);
        fields.Value(ref WeaponSwitchSeconds);
        fields.Value(ref InvulnSeconds);
        fields.Value(ref BatteryRespawnSeconds);
        fields.Value(ref CarrierCanShoot);
        fields.Value(ref MoveSpeed);
        fields.Value(ref JumpHeight);
        fields.Value(ref CrouchSpeedMultiplier);
        fields.Value(ref CapturesToWin);
        fields.Value(ref MatchSeconds);
        fields.Value(ref OvertimeSeconds);
        fields.Value(ref AppleReturnSeconds);
        fields.Value(ref RequireOwnAppleHome);
        fields.Value(ref ReconnectGraceSeconds);
        fields.Value(ref StartApples);
        fields.Value(ref BatteriesPerUnlock);
        fields.Value(ref ThrowStunSeconds);
        fields.Value(ref MaxSpeed);
        fields.Value(ref InteractRadius);
        fields.Value(ref QuickChatOff);
        fields.Value(ref QuickChatCooldown);
        // The saber's three fields come last, although they are declared before SlowStep. The
        // order here counts, not the order of declaration.
        fields.Value(ref Lightsaber);
        fields.Value(ref LightsaberRange);
        fields.Value(ref LightsaberAngle);
    }

    /// <summary>
    /// The invariant culture makes 0.5 read the same on every computer, never as 0,5. Of the saber
    /// only hit time, cooldown, range and angle are shown, as it has no projectile.
    /// </summary>
    public override readonly string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"applegun[{AppleGun}] cryo[{CryoBlaster}] chakra[{ChakraGun}] shocker[{Shocker}] egg[{EggGun}] "
        + $"flower[{FlowerGun}] bubble[{BubbleGun}] sticky[{StickyGun}] "
        + $"saber[hit={Lightsaber.FreezeSeconds}s cooldown={Lightsaber.FireInterval}s {LightsaberRange}m {LightsaberAngle}°] "
        + $"slow={SlowStep}/min {SlowMin}/{BubbleSeconds}s darts={StickyStartDarts} "
        + $"tf={TfMatchSeconds}s out={TfOutSeconds}s toWin={TfScoreToWin} "
        + $"siege={SiegeSeconds}s toWin={SiegeCapturesToWin} "
        + $"catapult r={CatapultRadius} freeze={CatapultFreezeSeconds}s reload={CatapultReloadSeconds}s "
        + $"switch={WeaponSwitchSeconds}s invuln={InvulnSeconds} battery@{BatteryRespawnSeconds}s "
        + $"carrierShoots={CarrierCanShoot} speed={MoveSpeed} jump={JumpHeight} crouch×{CrouchSpeedMultiplier} "
        + $"captures={CapturesToWin} match={MatchSeconds}s overtime={OvertimeSeconds}s "
        + $"appleReturn={AppleReturnSeconds}s ownAppleHome={RequireOwnAppleHome} grace={ReconnectGraceSeconds}s "
        + $"startApples={StartApples} batteries/unlock={BatteriesPerUnlock} throwStun={ThrowStunSeconds}s "
        + $"maxSpeed={MaxSpeed} interact={InteractRadius}m quickChat={(QuickChatOff ? "off" : "on")}/{QuickChatCooldown}s");
}
