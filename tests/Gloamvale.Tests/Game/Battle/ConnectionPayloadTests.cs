using System.Text;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class ConnectionPayloadTests
{
    private const string Good = "5\n0.1\nSKIN_DEFAULT\n1\nann_1-2\nAnn";

    [Fact]
    public void APayloadIsSixLinesAndReadBack()
    {
        var sent = new PvPConnectionPayload("0.1", "SKIN_DEFAULT", PvPWeapons.Bit(PvPWeaponId.AppleGun), "ann_1-2", " Ann\n ");

        Assert.Equal(Good.Replace("\n1\n", "\n257\n"), Encoding.UTF8.GetString(sent.ToBytes()));
        Assert.True(PvPConnectionPayload.TryParse(sent.ToBytes(), out var read));
        Assert.Equal(sent, read);
        Assert.Equal("app=0.1 skin=SKIN_DEFAULT weapons=257 player=ann_1-2 name=Ann", read.ToString());
    }

    [Theory]
    [InlineData(Good, 0, ApprovalReject.None)]
    [InlineData(Good, 4, ApprovalReject.Full)]
    [InlineData("", 4, ApprovalReject.Full)]
    [InlineData("", 0, ApprovalReject.BadPayload)]
    [InlineData(Good + "\n", 0, ApprovalReject.BadPayload)]
    [InlineData("5\r\n0.1\r\nSKIN\r\n1\r\nann\r\nAnn", 0, ApprovalReject.BadPayload)]
    [InlineData("4\n0.1\nSKIN\n1\nann\nAnn", 0, ApprovalReject.BadPayload)]
    [InlineData("5\n0.1\nSKIN\n65536\nann\nAnn", 0, ApprovalReject.BadPayload)]
    [InlineData("5\n0.1\nSKIN\n1\nann/..\nAnn", 0, ApprovalReject.BadPayload)]
    [InlineData("5\n0.1b\nSKIN/\n1\nann\nAnn", 0, ApprovalReject.VersionMismatch)]
    [InlineData("5\n0.1\nSKIN/\n1\nann\nAnn", 0, ApprovalReject.BadSkin)]
    [InlineData("5\n0.1\n\n1\nann\nAnn", 0, ApprovalReject.BadSkin)]
    public void TheHostRefusesForTheFirstReasonThatApplies(string payload, int connected, ApprovalReject expected) =>
        Assert.Equal(expected, PvPApprovalRules.Evaluate(Encoding.UTF8.GetBytes(payload), "0.1", connected, 4, false, null, out _));

    [Fact]
    public void OnlyWhoHadASeatEntersARunningMatch()
    {
        Assert.Equal(ApprovalReject.None, Enter(Good, id => id == "ann_1-2"));
        Assert.Equal(ApprovalReject.Started, Enter(Good, _ => false));
        Assert.Equal(ApprovalReject.Started, Enter(Good, null));
        Assert.Equal(ApprovalReject.Started, Enter("5\n0.1\nSKIN\n1\n\nAnn", _ => true));

        static ApprovalReject Enter(string payload, Func<string, bool>? mayReturn) =>
            PvPApprovalRules.Evaluate(Encoding.UTF8.GetBytes(payload), "0.1", 1, 4, true, mayReturn, out _);
    }

    [Theory]
    [InlineData("  two \t\n words ", "two words")]
    [InlineData("abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrst")]
    [InlineData("abcdefghijklmnopqrs tuv", "abcdefghijklmnopqrs t")]
    [InlineData("🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎", "🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎🍎")]
    [InlineData("漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢", "漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢漢")]
    [InlineData("\u202Eevil\u202C \u200Bm\u00ADe\u3164", "evil me")]
    [InlineData(null, "")]
    public void ANicknameIsMadeFitToBeShown(string? name, string clean) => Assert.Equal(clean, PvPNameRules.Clean(name));

    [Fact]
    public void BrokenPairsAndControlCharactersVanishFromANickname() =>
        Assert.Equal("abc\ufffd", PvPNameRules.Clean(new string(['a', '\ud800', 'b', '\u0007', 'c', '\ufffd', '\udc00'])));
}
