/*
 * Checks how PvPBattleTickets looks after the one current battle: it keeps a host's lobby alive,
 * replaces or ends the ticket, and leaves the lobby. The tests run a TestGame without its services
 * and pass a FakeLobbies to Begin. That fake notes each heartbeat and holds back the answer to a
 * leave until the test completes Leaving, so late answers and failures come at a chosen moment.
 */
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Tests.Game.Battle.Lobbies;

public sealed class BattleTicketTests
{
    private static PvPBattleTicket Ticket(PvPRole role, string lobby) =>
        new(role, new PvPLobbyInfo { Id = lobby }, "home", "123456", PvPMatchVia.Host, QueuedAt: 0);

    [Fact]
    public void AHostsLobbyIsKeptAliveThroughPausesAndFailuresUntilTheTicketEnds()
    {
        using var game = new TestGame(startServices: false);
        var (test, tickets) = (game.Test, game.Get<PvPBattleTickets>());
        var lobbies = new FakeLobbies(test.Runtime.Clock) { Failure = new IOException("no network") };
        // The game clock stands still here, but the fake stamps heartbeats with RealTime, so beats
        // at 15, 30 and 45 show that a pause doesn't stop them.
        test.Runtime.Clock.IsStopped = true;

        tickets.Begin(Ticket(PvPRole.Host, "first"), lobbies);
        tickets.Present = () => ["me", "you"];
        test.Run(46);
        // The second ticket begins without an end of the first. The run goes on to about 66
        // seconds, so a host's beat at 60 would show in the list if the first ticket were still
        // served or a client sent beats too.
        tickets.Begin(Ticket(PvPRole.Client, "second"), lobbies);
        test.Run(20);

        Assert.Equal(["15 first me,you", "30 first me,you", "45 first me,you"], lobbies.Heartbeats);
        Assert.Single(test.Logged(LogKind.Warning), line => line.Contains("a new battle replaces"));
        Assert.DoesNotContain(test.Logged(LogKind.Info), line => line.Contains("123456"));
    }

    [Fact]
    public void ANewBattleOutlastsALateFailureToLeaveTheOldOne()
    {
        using var game = new TestGame(startServices: false);
        var (test, tickets) = (game.Test, game.Get<PvPBattleTickets>());
        var lobbies = new FakeLobbies(test.Runtime.Clock);
        tickets.Begin(Ticket(PvPRole.Host, "first"), lobbies);

        var leaving = tickets.EndAsync("finished");
        // The ticket is gone at once, although Leaving is still open and the server has not
        // answered.
        Assert.Null(tickets.Current);
        tickets.Begin(Ticket(PvPRole.Client, "second"), lobbies);
        // The old leave fails only now, with the second ticket already current. Clean-up that
        // cleared Current without looking whose it is would lose the new battle.
        lobbies.Leaving.SetException(new IOException("no network"));
        test.Await(leaving);

        Assert.Equal("second", tickets.Current?.Lobby?.Id);
    }

    [Fact]
    public void WhoClosesTheGameInTheArenaLeavesNoLobbyBehind()
    {
        using var game = new TestGame(startServices: false);
        var tickets = game.Get<PvPBattleTickets>();
        var lobbies = new FakeLobbies(game.Runtime.Clock);
        tickets.Begin(Ticket(PvPRole.Host, "first"), lobbies);

        // When the game is closed, the arena ends first. The server only answers some time later.
        _ = tickets.EndAsync("scene_ended");
        // Answers once, after 100 ms, from another thread. Dispose has to wait for that answer, or
        // the log line would still be missing when it is looked for.
        using var answer = new Timer(_ => lobbies.Leaving.SetResult(), null, 100, Timeout.Infinite);
        tickets.Dispose();

        Assert.Contains(game.Test.Logged(LogKind.Info), line => line.Contains("left lobby first"));
    }

    private sealed class FakeLobbies(Clock clock) : IPvPLobbyApi
    {
        public string PlayerId => "me";

        public Exception? Failure { get; init; }

        public List<string> Heartbeats { get; } = [];

        /// <summary>
        /// One source serves all leaves of this fake, so it can be completed or failed only once.
        /// </summary>
        public TaskCompletionSource Leaving { get; } = new();

        public Task<bool> HeartbeatAsync(string lobbyId, IReadOnlyCollection<string>? present)
        {
            // Noted before the failure is returned, so failed beats are in the list as well.
            Heartbeats.Add($"{clock.RealTime:0} {lobbyId} {string.Join(',', present ?? [])}");
            return Failure is null ? Task.FromResult(true) : Task.FromException<bool>(Failure);
        }

        public Task LeaveAsync(PvPLobbyInfo lobby) => Leaving.Task;

        public Task<PvPLobbyInfo> CreateAsync(PvPNewBattle battle) => throw new NotSupportedException();

        public Task<PvPJoinResult> JoinAsync(string lobbyId, string? password) => throw new NotSupportedException();

        public Task<PvPLobbyInfo?> GetAsync(string lobbyId) => throw new NotSupportedException();

        public Task<IReadOnlyList<PvPLobbyInfo>> QueryOpenAsync(string appVersion) => throw new NotSupportedException();

        public Task SetDataAsync(string lobbyId, string key, string value) => throw new NotSupportedException();

        public Task LockAsync(string lobbyId) => throw new NotSupportedException();
    }
}
