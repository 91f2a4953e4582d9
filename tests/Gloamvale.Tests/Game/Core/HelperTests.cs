/*
 * Checks small helpers that need no running game: parsing of durations, Base32, the startup
 * language, stepping through enum values and generic arithmetic. Each test passes plain values to
 * a static or extension method and compares the result.
 */
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Tests.Game.Core;

public sealed class HelperTests
{
    /// <summary>
    /// With 5 days a week and 8 hours a day, 1w 2d is 7 days or 56 hours; 3 more make 59 hours,
    /// shown as 2 days and 11 hours.
    /// </summary>
    [Theory]
    [InlineData("1w 2d 3h 4m 5s", 5, 8, "2.11:04:05")]
    [InlineData("1w 2d 3h 4m 5s", 7, 24, "9.03:04:05")]
    [InlineData("\t2h90m ", 7, 24, "03:30:00")]
    public void DurationsAddUpTheirUnits(string text, ushort daysPerWeek, ushort hoursPerDay, string expected) =>
        Assert.Equal(expected, text.ParseJiraTime(daysPerWeek, hoursPerDay).ToString());

    /// <summary>
    /// The refused cases are a capital unit, units out of order, a blank text and a sign.
    /// </summary>
    [Theory]
    [InlineData("3H")]
    [InlineData("1d1w")]
    [InlineData(" ")]
    [InlineData("-1h")]
    public void MalformedDurationsAreRefused(string text) => Assert.Throws<ArgumentOutOfRangeException>(() => text.ParseJiraTime(7, 24));

    /// <summary>
    /// Five bytes fill eight characters and shorter groups are padded with equals signs. Decoding
    /// must also accept lower case.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("f", "MY======")]
    [InlineData("foo", "MZXW6===")]
    [InlineData("fooba", "MZXW6YTB")]
    [InlineData("foobar", "MZXW6YTBOI======")]
    public void Base32FollowsTheStandard(string plain, string encoded)
    {
        Assert.Equal(encoded, plain.EncodeAsBase32String());
        Assert.Equal(plain, encoded.ToLowerInvariant().DecodeFromBase32String());
    }

    [Theory]
    [InlineData("German", "German")]
    [InlineData("croatian (Latin)", "Serbian")]
    [InlineData("Chinese (Simplified)", "English")]
    [InlineData(null, "English")]
    public void TheComputersLanguageFindsItselfARelativeOrEnglish(string? device, string expected) =>
        Assert.Equal(expected, StartupLanguage.Resolve(device, name => name is "German" or "Serbian" ? name : ""));

    [Theory]
    [InlineData(SpawnType.None, SpawnType.Main)]
    [InlineData(SpawnType.BrancyQuest3, SpawnType.None)]
    [InlineData((SpawnType)77, SpawnType.None)]
    public void TheNextValueGoesByNumberAndWraps(SpawnType value, SpawnType next) => Assert.Equal(next, value.GetNextValue());

    /// <summary>
    /// TimeSpan has its own multiplication by a double. For int, 3 times 1.5 gives 4.5, which ends
    /// as 4.
    /// </summary>
    [Fact]
    public void ArithmeticUsesATypesOwnOperatorOrGoesThroughDouble() => Assert.Equal(
        (TimeSpan.FromSeconds(3), 4, 4.5f, 5),
        (Scale<TimeSpan>.Do(TimeSpan.FromSeconds(2), 1.5), Scale<int>.Do(3, 1.5), Scale<float>.Do(3, 1.5), Add<int>.Do(2, 3)));
}
