using System.Net;
using System.Security.Cryptography;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Battle.Lobbies;

public sealed class LobbyServiceApi(
    PvPServicesBootstrap services, OnlineAccount account, PvPRegion region, PvPLog log) : IPvPLobbyApi
{
    private const string Lobbies = "lobbies";
    private const int IdLength = 32;

    private static readonly TimeSpan ShortPatience = TimeSpan.FromSeconds(3);

    public string? PlayerId => account.PlayerId;

    public async Task<PvPLobbyInfo> CreateAsync(PvPNewBattle battle)
    {
        await services.EnsureSignedInAsync();
        var lobby = new NewLobby(
            RandomNumberGenerator.GetHexString(IdLength, lowercase: true),
            battle.Settings.MaxPlayers,
            battle is { WithPassword: true, Code: { } code } ? PvPBattleCode.LobbyPassword(code) : null,
            new()
            {
                [LobbyKeys.Region] = battle.Region ?? "",
                [LobbyKeys.AppVersion] = battle.AppVersion,
                [LobbyKeys.Number] = battle.Number,
                [LobbyKeys.TeamSize] = battle.Settings.TeamSizeText,
                [LobbyKeys.Mode] = battle.Settings.ModeText,
                [LobbyKeys.Map] = battle.Settings.MapText,
            },
            new() { [LobbyKeys.MatchId] = battle.MatchId });
        return Read(await account.Send(new(HttpMethod.Post, Lobbies, lobby)));
    }

    public async Task<PvPJoinResult> JoinAsync(string lobbyId, string? password)
    {
        await services.EnsureSignedInAsync();
        var entry = new LobbyEntry(PvPBattleCode.TryNormalize(password, out var code) ? PvPBattleCode.LobbyPassword(code) : null);
        var answer = await account.Send(new(HttpMethod.Post, $"{PathOf(lobbyId)}/members", entry));
        switch (answer.Status)
        {
            case HttpStatusCode.Forbidden:
                log.Warn($"lobby: join {lobbyId} refused, wrong password");
                return new(null, PvPJoinError.WrongPassword);
            case HttpStatusCode.TooManyRequests when answer.RetryAfter is { } wait:
                log.Warn($"lobby: join {lobbyId} refused, too many tries, again in {wait.TotalSeconds} s");
                return new(null, PvPJoinError.TooManyTries, wait);
            case HttpStatusCode.Gone when answer.RetryAfter is { } wait:
                log.Warn($"lobby: join {lobbyId} refused, was absent, again in {wait.TotalSeconds} s");
                return new(null, PvPJoinError.WasAbsent, wait);
            case HttpStatusCode.Gone or HttpStatusCode.NotFound:
                log.Warn($"lobby: join {lobbyId} refused {answer.Status}");
                return new(null, PvPJoinError.Gone);
            default:
                return new(Read(answer), PvPJoinError.None);
        }
    }

    public async Task<PvPLobbyInfo?> GetAsync(string lobbyId)
    {
        // It is asked again and again by those who wait for their line.
        var answer = await account.Send(new(HttpMethod.Get, PathOf(lobbyId)) { Patience = ShortPatience });
        return IsGone(answer) ? null : Read(answer);
    }

    public async Task<IReadOnlyList<PvPLobbyInfo>> QueryOpenAsync(string appVersion)
    {
        await services.EnsureSignedInAsync();
        var query = $"{Lobbies}?version={Uri.EscapeDataString(appVersion)}&region={Uri.EscapeDataString(region.Found ?? "")}";
        return [.. (await account.Send(new(HttpMethod.Get, query))).Read<LobbyInfo[]>().Select(PvPLobbyInfo.Of)];
    }

    public async Task<bool> HeartbeatAsync(string lobbyId, IReadOnlyCollection<string>? present = null)
    {
        var answer = await account.Send(new(HttpMethod.Post, $"{PathOf(lobbyId)}/heartbeat", new LobbyHeartbeat(present?.ToArray())));
        if (IsGone(answer))
            return false;

        answer.Accepted();
        return true;
    }

    public Task SetDataAsync(string lobbyId, string key, string value) => Change(lobbyId, new LobbyChange(new() { [key] = value }));

    public Task LockAsync(string lobbyId) => Change(lobbyId, new LobbyChange(Locked: true));

    public async Task LeaveAsync(PvPLobbyInfo lobby)
    {
        var path = PathOf(lobby.Id) + (lobby.HostId == PlayerId ? "" : "/members/me");
        var answer = await account.Send(new(HttpMethod.Delete, path));
        if (!IsGone(answer))
            answer.Accepted();
    }

    private static string PathOf(string lobbyId) => $"{Lobbies}/{Uri.EscapeDataString(lobbyId)}";

    private static bool IsGone(OnlineAnswer answer) => answer.Status is HttpStatusCode.NotFound or HttpStatusCode.Gone;

    private static PvPLobbyInfo Read(OnlineAnswer answer) => PvPLobbyInfo.Of(answer.Read<LobbyInfo>());

    private async Task Change(string lobbyId, LobbyChange change) =>
        (await account.Send(new(HttpMethod.Patch, PathOf(lobbyId), change))).Accepted();
}
