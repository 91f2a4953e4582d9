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

    /// <summary>The server or its relay didn't answer for a while, and there is no result yet.</summary>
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

    /// <summary>
    /// How much longer a client waits for what the host or the server may still say. By then the lobby of a host who has gone is gone, too.
    /// </summary>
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

    /// <summary>
    /// For a host that was silent for long: whether the server has ended the battle meanwhile. If an answer was missing, it may have been
    /// away itself, and only a result counts.
    /// </summary>
    public async Task<bool> IsEndedWithoutHostAsync(CancellationToken token)
    {
        for (var hasMissed = false; ; hasMissed = true)
        {
            var (found, hasAnswered) = await lobby.Read(token);
            if (hasAnswered)
                return found is null ? !hasMissed : found.Get(LobbyKeys.Result) == LobbyResults.HostGone;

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

    /// <summary>
    /// The way back into the match. When an answer is missing, the server's or the relay's, they may be away for everybody. Then only a
    /// result or the host's goodbye says that somebody has left.
    /// </summary>
    /// <param name="ticket">Of a client.</param>
    /// <param name="until">In real seconds of this run.</param>
    /// <param name="token">Cancelled when the player won't wait.</param>
    public async Task<PvPReturn> ReturnAsync(PvPBattleTicket ticket, double until, CancellationToken token)
    {
        var (hasMissed, isHostMissed) = (false, false);
        while (true)
        {
            isHostMissed |= runtime.Network.IsHostMissed;
            var asked = Now;
            var (found, hasAnswered) = await lobby.Read(token);
            hasMissed |= !hasAnswered;
            if (ResultIn(found) is { } end)
                return end;
            if (runtime.Network.HasHostLeft)
                return PvPReturn.HostLeft;

            // A host who leaves closes the lobby. A server that is back gives lines only after a moment.
            var isClosed = hasAnswered && found is null;
            var patience = isHostMissed || (hasMissed && hasAnswered) ? SecondsForHost : 0;
            if (isClosed || Now >= until + patience)
                return hasMissed ? PvPReturn.Offline : isClosed || isHostMissed ? PvPReturn.HostLeft : PvPReturn.TooLate;
            if (found?.Get(LobbyKeys.RelayJoinCode) is { Length: > 0 } code && await session.JoinAsync(code, IdOf(ticket)))
            {
                if (await IsConnectedSoon(token))
                    return PvPReturn.Back;
                hasMissed |= !runtime.Network.IsHostMissed;
            }

            token.ThrowIfCancellationRequested();
            if (session.IsConnected)
                session.Leave();

            // Trying in vain was a pause, too. The line may be back, and the time nearly over.
            await runtime.Scheduler.Delay(Math.Max(0, (float)(asked + PauseSeconds - Now)), TimeKind.Real, token);
        }
    }

    /// <summary>
    /// For a client who has missed an answer and isn't back in time: the end of the match, as soon as the server can be asked again.
    /// Offline when it no longer knows.
    /// </summary>
    /// <param name="until">As for <see cref="ReturnAsync"/>.</param>
    /// <param name="token">Cancelled when the player won't wait.</param>
    public async Task<PvPReturn> LearnEndAsync(double until, CancellationToken token)
    {
        while (true)
        {
            var isHostThere = Now >= until + SecondsForHost;
            var (found, hasAnswered) = await lobby.Read(token);
            if (ResultIn(found) is { } end)
                return end;
            if (hasAnswered && (found is null || isHostThere))
                return found is null ? PvPReturn.Offline : PvPReturn.TooLate;

            await runtime.Scheduler.Delay(PauseSeconds, TimeKind.Real, token);
        }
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
