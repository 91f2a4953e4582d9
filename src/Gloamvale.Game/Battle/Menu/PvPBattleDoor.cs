using System.Net;
using System.Security.Cryptography;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Menu;

/// <param name="Term">What to tell the player.</param>
/// <param name="Until">When it holds no longer, by the real clock.</param>
public sealed record PvPRefusal(string Term, double Until = double.PositiveInfinity);

/// <summary>Leads the player into a battle of the list, or into one of his own. A cancelled attempt leaves its lobby again.</summary>
public sealed class PvPBattleDoor(
    IPvPLobbyApi lobbies, PvPBattleList list, PvPArenas arenas, PvPArenaRoad road, Clock clock, Random random, PvPLog log)
{
    public const string Gone = "PvP/BATTLE_GONE";

    private const string Offline = "PvP/OFFLINE";
    private const string WrongPassword = "PvP/WRONG_PASSWORD";
    private const string TooManyCodes = "PvP/TOO_MANY_CODES";
    private const string PlaceLost = "PvP/PLACE_LOST";
    private const string CreateFailed = "PvP/CREATE_FAILED";
    private const string TooManyWaiting = "PvP/TOO_MANY_WAITING";
    private const int MatchIdLength = 32;

    /// <summary>Shown for longer, it would seem to be said of the next battle in the list.</summary>
    private const double GoneSeconds = 4;

    /// <returns>Null when the player is on his way into the arena.</returns>
    public async Task<PvPRefusal?> Join(PvPLobbyInfo lobby, string? typedCode, CancellationToken token)
    {
        if (!await arenas.Ready)
            return new(Offline);

        token.ThrowIfCancellationRequested();
        try
        {
            var code = PvPBattleRules.JoinPassword(lobby, typedCode);
            var answer = await lobbies.JoinAsync(lobby.Id, code);
            if (answer.Lobby is not { } joined)
            {
                return answer.Error switch
                {
                    PvPJoinError.WrongPassword => new(WrongPassword),
                    PvPJoinError.TooManyTries => new(TooManyCodes, clock.RealTime + answer.Wait.TotalSeconds),
                    PvPJoinError.WasAbsent => new(PlaceLost, clock.RealTime + answer.Wait.TotalSeconds),
                    _ => new(Gone, clock.RealTime + GoneSeconds),
                };
            }

            var region = joined.Get(LobbyKeys.Region) is { Length: > 0 } chosen ? chosen : list.Region;
            await Enter(new(PvPRole.Client, joined, region, code, PvPBattleRules.ViaForJoin(lobby), clock.RealTime), token);
            return null;
        }
        catch (Exception error) when (!token.IsCancellationRequested)
        {
            log.Warn($"battle screen: join failed {error.GetType().Name}: {error.Message}");
            return new(IsCrowded(error) ? TooManyWaiting : Offline);
        }
    }

    /// <inheritdoc cref="Join"/>
    public async Task<PvPRefusal?> Create(PvPBattleSettings settings, bool withPassword, CancellationToken token)
    {
        // The list may not have been read yet: the server has perhaps only just been started.
        if (!list.KnowsRegion && !await list.Refresh(token))
            return new(Offline);
        if (!await arenas.Ready)
            return new(Offline);

        token.ThrowIfCancellationRequested();
        try
        {
            var matchId = RandomNumberGenerator.GetHexString(MatchIdLength, lowercase: true);
            var code = withPassword ? PvPBattleCode.Generate() : null;
            log.Info($"battle screen: creating {settings} password={withPassword}");
            var lobby = await lobbies.CreateAsync(
                new(list.Region, PvPVersion.Current, matchId, PvPBattleRules.NewNumber(random), code, withPassword, settings));
            await Enter(new(PvPRole.Host, lobby, list.Region, code, PvPMatchVia.Host, clock.RealTime), token);
            return null;
        }
        catch (Exception error) when (!token.IsCancellationRequested)
        {
            log.Error($"battle screen: create failed {error.GetType().Name}: {error.Message}");
            return new(IsCrowded(error) ? TooManyWaiting : CreateFailed);
        }
    }

    /// <summary>The server lets only so many of one network wait for battles at a time.</summary>
    private static bool IsCrowded(Exception error) => error is OnlineException { Status: HttpStatusCode.TooManyRequests };

    // After a cancelled attempt the player may already be entering another battle: only this lobby is left, and the ticket stays.
    private async Task Enter(PvPBattleTicket ticket, CancellationToken token)
    {
        if (!token.IsCancellationRequested && road.TryTake(ticket, lobbies))
            return;

        log.Info("battle screen: the lobby answered after the screen closed, leaving the battle");
        await lobbies.LeaveAsync(ticket.Lobby!);
    }
}
