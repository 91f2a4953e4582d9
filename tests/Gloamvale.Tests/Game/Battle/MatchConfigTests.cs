/*
 * Checks how the remote PvP record turns into the settings of a match, and how those settings are
 * written for the network. Most tests hand a record to ToMatchConfig and compare the result with
 * PvPMatchConfig.Defaults, changed by a with expression where the record is meant to win. A field
 * added to the settings therefore takes part in these comparisons without further work here. The
 * serializer test pins byte offsets and has to be adapted when fields are added, removed or moved.
 */
using System.Reflection;
using Gloamvale.Engine.Network;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Battle;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Configs;

namespace Gloamvale.Tests.Game.Battle;

public sealed class MatchConfigTests
{
    [Fact]
    public void TheBuiltInRecordGivesTheBuiltInMatch()
    {
        using var game = new TestGame();

        // The record differs from the defaults on purpose: with those, one theft would decide a siege.
        var expected = PvPMatchConfig.Defaults with { SiegeCapturesToWin = 6, SiegeSeconds = 202 };
        // The texts are compared first because a failure then names the differing values; the next
        // line is the exact comparison.
        Assert.Equal(expected.ToString(), game.Get<PvPConfigSource>().Current.ToMatchConfig().ToString());
        Assert.Equal(expected, game.Get<PvPConfigSource>().Current.ToMatchConfig());
    }

    /// <summary>The more guard an apple, the fewer thefts decide a siege, unless the record has one number for all.</summary>
    [Theory]
    [InlineData("""{"pvp_siege_captures_by_team_size": [5, 4, 3, 2]}""", 5, 4, 3, 2)]
    [InlineData("""{"pvp_siege_captures_to_win": 3}""", 3, 3, 3, 3)]
    [InlineData("""{"pvp_siege_captures_to_win": 3, "pvp_siege_captures_by_team_size": [6, 5, 4, 3]}""", 3, 3, 3, 3)]
    [InlineData("""{"pvp_siege_captures_to_win": 0, "pvp_siege_captures_by_team_size": [6, 0]}""", 6, 1, 1, 1)]
    [InlineData("{}", 1, 1, 1, 1)]
    public void TheRecordSaysHowManyTheftsDecideASiege(string record, params int[] needed) => Assert.Equal(
        needed, Enumerable.Range(1, 4).Select(teamSize => Json.Read<PvPRemoteConfig>(record).ToMatchConfig(teamSize).SiegeCapturesToWin));

    [Fact]
    public void ARecordWithoutNumbersStillGivesAMatchThatCanBePlayed()
    {
        using var game = new TestGame();
        var source = game.Get<PvPConfigSource>();
        // The negative capture count has to come out as 0. The expected settings below leave the
        // slow values out, so those must equal the defaults in spite of the 0.1 and 0.5 given
        // here.
        source.Set(new PvPRemoteConfig { correctParseMarker = true, pvp_captures_to_win = -1, pvp_slow_step = 0.1f, pvp_slow_min = 0.5f });
        var match = source.Current.ToMatchConfig();

        // Where 0 or "off" makes sense, it is taken from the record.
        Assert.Equal(
            PvPMatchConfig.Defaults with
            {
                WeaponSwitchSeconds = 0,
                InvulnSeconds = 0,
                CarrierCanShoot = false,
                CapturesToWin = 0,
                OvertimeSeconds = 0,
                AppleReturnSeconds = 0,
                RequireOwnAppleHome = false,
                ReconnectGraceSeconds = 0,
                StartApples = 0,
                BatteriesPerUnlock = 0,
                ThrowStunSeconds = 0,
            },
            match);
        // Single also demands that the unusable numbers are reported in one error, not one for
        // each field.
        Assert.Contains("pvp_max_speed / pvp_interact_radius (read 0 / 0)", Assert.Single(game.Test.TakeErrors()));
        Assert.Contains(game.Test.Logged(LogKind.Warning), line => line.Contains("pvp_{shocker,egg,flower,bubble,sticky}_*"));
    }

    [Fact]
    public void RemoteAnglesAreLimitedAndAnIncompleteGunIsIgnored()
    {
        var match = new PvPRemoteConfig
        {
            pvp_catapult_turn_angle = 400,
            pvp_catapult_tilt_up = -5,
            pvp_lightsaber_angle = 720,
            pvp_sticky_bullet_speed = 99,
            pvp_egg_bullet_speed = 99,
            pvp_egg_bullet_lifetime = 1,
        }.ToMatchConfig();

        // Each angle is pulled to the nearer end of its range: 400 becomes 180, -5 becomes 10 and
        // 720 becomes 360.
        Assert.Equal((180, 10, 360), (match.CatapultTurnAngle, match.CatapultTiltUp, match.LightsaberAngle));
        // The sticky gun has a speed but no lifetime, so its speed of 99 is dropped and the whole
        // default gun stands. The egg gun below has both, so it is taken from the record, and its
        // missing numbers do not bring the default back.
        Assert.Equal(PvPMatchConfig.Defaults.StickyGun, match.StickyGun);
        Assert.Equal(new WeaponStats(0, 0, 0, 0.5f, 99, 1), match.Weapon(PvPWeaponId.EggGun));
    }

    [Fact]
    public void AMatchsSettingsAreSentCompleteAndInAFixedOrder()
    {
        // Every field differs from every other, so a swapped pair would show.
        object filled = PvPMatchConfig.Defaults;
        // Counts through all fields, nested ones included, so that no two numbers are alike. A
        // bool can only take the parity of its number: 1 gives false, 2 gives true.
        var number = 1;
        // Reflection changes the object it is handed. The variable is typed as object so that a
        // value type stays in one box, and the cast below reads what Fill wrote.
        Fill(filled);
        var match = (PvPMatchConfig)filled;

        var bytes = NetSerializer.ToBytes(match);

        // The last float read below starts at 459 and takes four bytes, which ends the message at
        // exactly 463.
        Assert.Equal(463, bytes.Length);
        Assert.True(NetSerializer.TryRead<PvPMatchConfig>(bytes, out var read));
        Assert.Equal(match, read);
        // Reading back proves only that writer and reader agree with each other. The fixed offsets
        // also catch a change of order that both would share.
        Assert.Equal((match.SlowStep, match.MoveSpeed, match.LightsaberAngle), (FloatAt(288), FloatAt(361), FloatAt(459)));
        Assert.Equal(match.Lightsaber.FreezeSeconds, FloatAt(419));
        // Byte 360 lies directly before MoveSpeed at 361, so a field that changes its width before
        // it shows up here as well.
        Assert.Equal((1, 0), (NetSerializer.ToBytes(PvPMatchConfig.Defaults)[360], NetSerializer.ToBytes(PvPMatchConfig.Defaults)[414]));
        Assert.Equal(38, NetSerializer.ToBytes(new PvPInventory()).Length);

        float FloatAt(int offset) => BitConverter.ToSingle(bytes, offset);

        void Fill(object record)
        {
            foreach (var field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                // The nested stats are filled first and then stored again by SetValue, since a
                // boxed value type is a copy. A field whose type Convert.ChangeType cannot make
                // from an int, such as an enum, throws here.
                var value = field.GetValue(record)!;
                if (value is WeaponStats)
                    Fill(value);
                else
                    value = value is bool ? number++ % 2 == 0 : Convert.ChangeType(number++, field.FieldType);
                field.SetValue(record, value);
            }
        }
    }

    /// <summary>
    /// Both types are read under PvPEntryConfig.Key; a separate key for one of them could let the
    /// menu promise something that the match does not play.
    /// </summary>
    [Fact]
    public void TheMenusOfferAndTheMatchReadTheSameRecord()
    {
        using var game = new TestGame();
        var configs = game.Get<Gloamvale.Game.Core.Config.IConfigHolder>();

        Assert.True(configs.Get(out PvPEntryConfig _, PvPEntryConfig.Key));
        Assert.True(configs.Get(out PvPRemoteConfig match, PvPEntryConfig.Key));
        Assert.Equal(300, match.pvp_match_seconds);
    }
}
