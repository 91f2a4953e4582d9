/*
 * Checks the lobby and relay services against a real server, without any window. Each test lets
 * two players, each with a TestGame of his own, act in turn through On, and compares what the one
 * has done with what the other is told. The tests cover who may enter, read, change or close a
 * lobby, and that a relay is joined only by its code.
 */
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Tests.Game.Online;

namespace Gloamvale.Tests.Game.Battle.Lobbies;

public sealed class LobbyServiceTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    private const string Version = "1.2.3";
    private const string Code = "012345";

    /// <summary>
    /// Used by more than one test on a shared server, so the tests look for a lobby by its id, not
    /// by its content.
    /// </summary>
    private static readonly PvPNewBattle Battle = new("local", Version, "the match", "321", Code, WithPassword: true);

    private TestGame NewPlayer() =>
        new(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, server.Address), startServices: false);

    [Fact]
    public void OnlyWhoHasTheCodeGetsIntoAPrivateBattleAndLearnsOfItsMatch()
    {
        using TestGame host = NewPlayer(), guest = NewPlayer();
        var (hosting, joining) = (host.Get<IPvPLobbyApi>(), guest.Get<IPvPLobbyApi>());
        var own = On(host, () => hosting.CreateAsync(Battle));
        Assert.Equal(("the match", hosting.PlayerId), (own.Get(LobbyKeys.MatchId), own.HostId));

        var listed = Assert.Single(On(guest, () => joining.QueryOpenAsync(Version)), lobby => lobby.Id == own.Id);
        // The list tells that there is a password but leaves the match id out. The guest learns it
        // only from a successful join.
        Assert.True(listed is { HasPassword: true, PlayerCount: 1, MaxPlayers: 2 } && listed.Get(LobbyKeys.MatchId) is null);
        // Only battles of the version asked for are listed.
        Assert.DoesNotContain(On(guest, () => joining.QueryOpenAsync("1.2.4")), lobby => lobby.Id == own.Id);
        Assert.Equal(PvPJoinError.WrongPassword, On(guest, () => joining.JoinAsync(own.Id, "999999")).Error);
        Assert.Equal(PvPJoinError.WrongPassword, On(guest, () => joining.JoinAsync(own.Id, null)).Error);

        // The spaces around the code are cut off before it is compared.
        Assert.Equal("the match", On(guest, () => joining.JoinAsync(own.Id, $" {Code} ")).Lobby?.Get(LobbyKeys.MatchId));
        // Written after the guest has joined: he gets the relay's code by asking for the lobby
        // again.
        On(host, () => hosting.SetDataAsync(own.Id, LobbyKeys.RelayJoinCode, "ABC123"));
        Assert.Equal("ABC123", On(guest, () => joining.GetAsync(own.Id))?.Get(LobbyKeys.RelayJoinCode));

        // When the host leaves, the lobby closes for the guest too.
        On(host, () => hosting.LeaveAsync(own));
        Assert.Null(On(guest, () => joining.GetAsync(own.Id)));
        // Leaving a lobby that no longer exists must not throw, as a guest can't know that the
        // host was faster.
        On(guest, () => joining.LeaveAsync(own));
        Assert.Equal(PvPJoinError.Gone, On(guest, () => joining.JoinAsync(own.Id, Code)).Error);
    }

    [Fact]
    public void AnotherPlayerCanNeitherChangeNorCloseALobby()
    {
        using TestGame host = NewPlayer(), stranger = NewPlayer();
        var (hosting, other) = (host.Get<IPvPLobbyApi>(), stranger.Get<IPvPLobbyApi>());
        var own = On(host, () => hosting.CreateAsync(Battle));
        // Signed in first, so that the refusals below concern a known player, and PlayerId is set
        // for the next request.
        On(stranger, () => stranger.Get<PvPServicesBootstrap>().EnsureSignedInAsync());

        Assert.Throws<OnlineException>(() => On(stranger, () => other.LockAsync(own.Id)));
        // The copy names the stranger as host, but the server must go by its own record and
        // refuse.
        Assert.Throws<OnlineException>(() => On(stranger, () => other.LeaveAsync(own with { HostId = other.PlayerId! })));

        // The lobby must still be there and unlocked, so neither refused request had an effect.
        Assert.False(On(host, () => hosting.GetAsync(own.Id))!.IsLocked);
    }

    [Fact]
    public void TheNearestRegionIsFoundAndARelayOnlyByItsCode()
    {
        using TestGame host = NewPlayer(), guest = NewPlayer();
        Assert.Equal("local", On(host, () => host.Get<PvPRegion>().NearestAsync()));
        var (hosting, joining) = (host.Get<RelaySessionService>(), guest.Get<RelaySessionService>());

        var code = On(host, () => hosting.HostAsync(maxPlayers: 2, "local"));
        server.AwaitLines();
        // Small letters and outer spaces are accepted, and JoinCode below holds the code in its
        // proper form.
        On(guest, () => joining.JoinAsync($" {code.ToLowerInvariant()} "));

        Assert.Equal((true, false, code), (hosting.Access!.IsHost, joining.Access!.IsHost, joining.JoinCode));
        // Whoever has the code can join the relay, so it must not appear in the log of either
        // player.
        Assert.DoesNotContain(host.Test.Logged(LogKind.Info).Concat(guest.Test.Logged(LogKind.Info)), line => line.Contains(code));
        // The code differs from run to run, so the wrong one is picked to be surely different from
        // it.
        Assert.Throws<OnlineException>(() => On(guest, () => joining.JoinAsync(code == "AAAAAA" ? "BBBBBB" : "AAAAAA")));
        // A failed attempt must leave the session that was joined before as it is.
        Assert.Equal(code, joining.JoinCode);
    }

    /// <summary>Asks within that player's runtime, so that awaits resume in its frames.</summary>
    private static T On<T>(TestGame player, Func<Task<T>> ask)
    {
        using var scope = player.Runtime.Enter();
        return player.Test.Await(ask());
    }

    /// <summary>
    /// The same for requests that return nothing, such as leaving or locking.
    /// </summary>
    private static void On(TestGame player, Func<Task> ask)
    {
        using var scope = player.Runtime.Enter();
        player.Test.Await(ask());
    }
}
