/*
 * Checks the rules that need no server: which lobbies a player sees and in what order, which codes
 * and numbers are accepted, and how a lobby describes itself in the log. Lobby builds one that can
 * be joined, and each case changes only what it is about.
 */
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Tests.Game.Battle.Lobbies;

public sealed class LobbyRulesTests
{
    /// <summary>
    /// By default one of two places is taken and somebody else is the host, so the lobby is visible
    /// and open.
    /// </summary>
    private static PvPLobbyInfo Lobby(string id, string region = "",
        int players = 1, string teamSize = "1", string host = "somebody") => new()
        {
            Id = id,
            HostId = host,
            PlayerCount = players,
            MaxPlayers = 2,
            Data = new Dictionary<string, string> { [LobbyKeys.Region] = region, [LobbyKeys.TeamSize] = teamSize },
        };

    [Theory]
    [InlineData("r1", "BDAC")]
    [InlineData("", "ABCD")]
    public void TheOwnRegionsBattlesComeFirstAndOnlyThoseThatCanBeJoined(string ownRegion, string expected)
    {
        // For r1 the result is B and D, then A and C, with the given order kept inside each group.
        // The full, begun, own and unreadable lobbies drop out, and so does the null. Without a
        // region the order stays as it came.
        PvPLobbyInfo?[] lobbies =
        [
            Lobby("A", "r2"), Lobby("full", "r1", players: 2), Lobby("B", "r1"), null, Lobby("own", "r1", host: "me"), Lobby("C", "r2"),
            Lobby("begun", "r1") with { IsLocked = true }, Lobby("from a later version", "r1", teamSize: "5"), Lobby("D", "r1"),
        ];

        Assert.Equal(expected, string.Concat(PvPBattleRules.Visible(lobbies, "me", ownRegion).Select(lobby => lobby.Id)));
    }

    /// <summary>
    /// Spaces around the code are cut off. The full-width digits are refused although Unicode, and
    /// so char.IsDigit, counts them as digits.
    /// </summary>
    [Theory]
    [InlineData(" 012345 ", "012345")]
    [InlineData("12345", null)]
    [InlineData("1234567", null)]
    [InlineData("12345A", null)]
    [InlineData("１２３４５６", null)]
    [InlineData(null, null)]
    public void ABattleCodeIsSixDigitsAndOpensAPrivateBattle(string? typed, string? expected)
    {
        var isCode = PvPBattleCode.TryNormalize(typed, out var code);
        var closed = Lobby("A") with { HasPassword = true };

        Assert.Equal((expected is not null, expected), (isCode, code));
        // For a private battle the two rules must agree with the code check: it can be joined just
        // when the text is a code, and the password sent is the trimmed one.
        Assert.Equal((isCode, code), (PvPBattleRules.CanJoin(closed, typed), PvPBattleRules.JoinPassword(closed, typed)));
        // An open battle can be joined whatever stands in the code field.
        Assert.True(PvPBattleRules.CanJoin(Lobby("A"), typed));
    }

    /// <summary>
    /// Small letters are made capitals and outer spaces are cut off. The ä is a letter too, but not
    /// one that a code may contain.
    /// </summary>
    [Theory]
    [InlineData(" ab12cd ", "AB12CD")]
    [InlineData("AB12C", null)]
    [InlineData("AB12CDE", null)]
    [InlineData("AB-2CD", null)]
    [InlineData("äB12CD", null)]
    public void AJoinCodeIsSixLettersAndDigits(string typed, string? expected) =>
        Assert.Equal((expected is not null, expected), (PvPJoinCode.TryNormalize(typed, out var code), code));

    /// <summary>
    /// Another player's game writes this value, so markup or an overlong number such as 51234 must
    /// become empty text and not reach the screen.
    /// </summary>
    [Theory]
    [InlineData("512", "512")]
    [InlineData("<color=red>BUY</color>", "")]
    [InlineData("51234", "")]
    [InlineData(null, "")]
    public void OnlyANumberIsShownAsABattlesNumber(string? written, string shown) =>
        Assert.Equal(shown, new PvPLobbyInfo
        {
            Data = written is null
            ? new Dictionary<string, string>()
            : new Dictionary<string, string> { [LobbyKeys.Number] = written }
        }.Number);

    [Fact]
    public void ALobbyThatThisVersionDoesNotKnowSaysSoInTheLog()
    {
        // A lobby without data counts as one with default settings, while a team size of 5 is
        // reported as invalid. Nothing follows the # because this lobby has no number.
        Assert.Equal(PvPBattleSettings.Default, new PvPLobbyInfo().Settings);
        Assert.Equal(
            "lobby=A # players=1/2 password=False locked=False region=r1 settings=invalid", $"{Lobby("A", "r1", teamSize: "5")}");
    }
}
