using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Game.Skins;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>How the way back into a match ended.</summary>
public enum PvPReturn
{
    Back,

    /// <summary>The match has ended meanwhile, and <see cref="PvPBattleEntrance.Verdict"/> says how.</summary>
    Over,

    /// <summary>The host has gone, which ends the match.</summary>
    HostLeft,

    /// <summary>The match goes on without this player.</summary>
    TooLate,

    /// <summary>Not even the server was reached.</summary>
    Offline,
}

/// <summary>The way into the battle of a ticket, and back in for a client whose line broke. The lobby tells where its host is.</summary>
public sealed class PvPBattleEntrance(
    Runtime runtime, PvPArenaSession session, PvPBattleLobby lobby,
    SkinsController skins, PvPLocalAlias alias, PvPProgress progress, PvPLog log)
{
    private const float CodeWaitSeconds = 60;
    private const float CodePollSeconds = 1;
    private const float ConnectSeconds = 5;
    private const float PauseSeconds = 2;
    private const int AnswersToBelieve = 3;

    /// <summary>How much longer a client waits when the host is missed, too: the server then decides how the match ended.</summary>
    private const float SecondsForHost = 20;

    private bool _isCounted;

    /// <summary>How the match ended while the player was on his way back.</summary>
    public PvPVerdict? Verdict { get; private set; }

    private double Now => runtime.Clock.RealTime;

    /// <summary>False when the battle can't be reached, or its relay not be announced.</summary>
    public async Task<bool> EnterAsync(PvPBattleTicket ticket, CancellationToken token)
    {
        Equip(ticket);
        var isIn = ticket.Role == PvPRole.Host
            ? await session.HostAsync(ticket.Region, IdOf(ticket))
            : await WaitForRelayCodeAsync(token) is { } code && await session.JoinAsync(code, IdOf(ticket));
        token.ThrowIfCancellationRequested();
        if (isIn && ticket.Role == PvPRole.Host && !await lobby.AnnounceRelay(session.JoinCode!))
        {
            session.Leave();
            return false;
        }

        return isIn;
    }

    /// <summary>For a host that was silent for long: whether the server has ended the battle meanwhile.</summary>
    public async Task<bool> IsEndedWithoutHostAsync(CancellationToken token)
    {
        while (true)
        {
            var (found, hasAnswered) = await lobby.Read(token);
            if (hasAnswered)
                return found is null || found.Get(LobbyKeys.Result) == LobbyResults.HostGone;

            await runtime.Scheduler.Delay(CodePollSeconds, TimeKind.Real, token);
        }
    }

    /// <summary>
    /// Takes a battle from each of the player's weapons, once. That happens when the match begins: waiting for players costs none.
    /// </summary>
    public void CountBattle()
    {
        if (_isCounted)
            return;

        _isCounted = true;
        progress.EnterBattle(session.WeaponMask);
    }

    /// <param name="ticket">Of a client.</param>
    /// <param name="until">In real seconds of this run.</param>
    /// <param name="token">Cancelled when the player won't wait.</param>
    public async Task<PvPReturn> ReturnAsync(PvPBattleTicket ticket, double until, CancellationToken token)
    {
        var (isReached, isHostMissed) = (false, false);
        while (true)
        {
            isHostMissed |= runtime.Network.IsHostMissed;
            var (found, hasAnswered) = await lobby.Read(token);
            isReached |= hasAnswered;
            if (ResultIn(found) is { } end)
                return end;

            // A host who leaves closes the lobby.
            if ((hasAnswered && found is null) || runtime.Network.HasHostLeft)
                return PvPReturn.HostLeft;

            // Checked only after the lobby was read: its result comes first.
            if (Now >= until + (isHostMissed ? SecondsForHost : 0))
                return !isReached ? PvPReturn.Offline : isHostMissed ? PvPReturn.HostLeft : PvPReturn.TooLate;
            if (found?.Get(LobbyKeys.RelayJoinCode) is { Length: > 0 } code && await session.JoinAsync(code, IdOf(ticket))
                && await IsConnectedSoon(token))
                return PvPReturn.Back;

            token.ThrowIfCancellationRequested();
            if (session.IsConnected)
                session.Leave();
            await runtime.Scheduler.Delay(PauseSeconds, TimeKind.Real, token);
        }
    }

    /// <summary>
    /// For a client who has reached nobody in time: the end of the match, as soon as the server can be asked again. Offline when it no
    /// longer knows.
    /// </summary>
    public async Task<PvPReturn> LearnEndAsync(CancellationToken token)
    {
        // The host may still be about to tell how it ended.
        for (var answers = 0; answers < AnswersToBelieve;)
        {
            var (found, hasAnswered) = await lobby.Read(token);
            if (ResultIn(found) is { } end)
                return end;
            if (hasAnswered && found is null)
                return PvPReturn.Offline;

            answers += hasAnswered ? 1 : 0;
            await runtime.Scheduler.Delay(PauseSeconds, TimeKind.Real, token);
        }

        return PvPReturn.TooLate;
    }

    private static string IdOf(PvPBattleTicket ticket) => PvPMatchIds.ForLobby(ticket.MatchId ?? "");

    private PvPReturn? ResultIn(PvPLobbyInfo? found)
    {
        var result = found?.Get(LobbyKeys.Result);
        if (PvPVerdict.TryParse(result, out var verdict))
        {
            Verdict = verdict;
            return PvPReturn.Over;
        }

        // The server writes this when the host has been silent for the whole grace period.
        return result == LobbyResults.HostGone ? PvPReturn.HostLeft : null;
    }

    private void Equip(PvPBattleTicket ticket)
    {
        (session.Settings, session.PlayerId, session.Nickname) = (ticket.Settings, lobby.PlayerId, alias.Get());
        (session.SkinId, session.WeaponMask) = (skins.GetSelectedSkin(NpcType.Neighbor).Id, progress.BattleWeaponMask);
        log.Info($"mode: nickname '{session.Nickname}' skin {session.SkinId}");
    }

    /// <summary>The host is still on his way into the arena, as this player was.</summary>
    private async Task<string?> WaitForRelayCodeAsync(CancellationToken token)
    {
        for (var deadline = Now + CodeWaitSeconds; Now < deadline;)
        {
            var (found, hasAnswered) = await lobby.Read(token);
            if (hasAnswered && found is null)
            {
                log.Warn("mode: the lobby is gone before the relay code");
                return null;
            }
            if (found?.Get(LobbyKeys.RelayJoinCode) is { Length: > 0 } code)
                return code;

            await runtime.Scheduler.Delay(CodePollSeconds, TimeKind.Real, token);
        }

        log.Warn($"mode: no relay code after {CodeWaitSeconds}s");
        return null;
    }

    private async Task<bool> IsConnectedSoon(CancellationToken token)
    {
        var deadline = Now + ConnectSeconds;
        await runtime.Scheduler.Until(
            () => runtime.Network.IsConnected || !runtime.Network.IsListening || Now >= deadline, token);
        return runtime.Network.IsConnected;
    }
}
