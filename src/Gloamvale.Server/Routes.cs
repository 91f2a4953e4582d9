using Gloamvale.Server.Accounts;
using Gloamvale.Server.Lobbies;
using Gloamvale.Server.Relays;
using Gloamvale.Wire.Api;
using Microsoft.AspNetCore.Mvc;

namespace Gloamvale.Server;

/// <summary>The calls that are described at <see cref="OnlineApi"/>.</summary>
internal static class Routes
{
    public static void Map(IEndpointRouteBuilder app)
    {
        var open = app.MapGroup(OnlineApi.Root).AddEndpointFilter(CheckPath);
        var signedIn = app.MapGroup(OnlineApi.Root).AddEndpointFilter(CheckPath).RequireAuthorization();

        // Whoever waits for a row has a connection to the database that others need.
        var turns = app.ServiceProvider.GetRequiredService<Turns>();
        var changes = signedIn.MapGroup("").AddEndpointFilter(async (call, next) =>
        {
            using var turn = await turns.WaitAsync(Household.Of(call.HttpContext), call.HttpContext.RequestAborted);
            return await next(call);
        });

        // Whether a player is known is only seen then, and others at his address mustn't use up his requests.
        open.MapPost("sessions", (DeviceSecret device, HttpContext http, PlayerAccounts accounts) =>
            accounts.SignInAsync(device, Household.Of(http), http.RequestAborted)).DisableRateLimiting();
        open.MapPost("transfers", (NewTransfer transfer, Transfers transfers) => transfers.StartAsync(transfer));
        open.MapPost("transfers/claim", (TransferClaim claim, Transfers transfers) => transfers.ClaimAsync(claim));

        changes.MapPost("transfers/{code}/confirm", (Caller caller, string code, Transfers transfers) =>
            transfers.ConfirmAsync(caller, code));
        changes.MapPost("players/me/devices", (Caller caller, DeviceSecret device, PlayerAccounts accounts) =>
            accounts.AddDeviceAsync(caller, device));
        changes.MapDelete("players/me", (Caller caller, PlayerAccounts accounts) => accounts.DeleteAsync(caller));

        signedIn.MapGet("lobbies", (string? version, string? region, LobbyList list) => list.GetAsync(version ?? "", region ?? ""));
        changes.MapPost("lobbies", (Caller caller, NewLobby lobby, LobbyService lobbies) => lobbies.CreateAsync(caller, lobby));
        signedIn.MapGet("lobbies/{id}", (Caller caller, string id, LobbyService lobbies) => lobbies.GetAsync(caller, id));
        changes.MapPatch("lobbies/{id}", (Caller caller, string id, LobbyChange change, LobbyService lobbies) =>
            lobbies.ChangeAsync(caller, id, change));
        changes.MapDelete("lobbies/{id}", (Caller caller, string id, LobbyService lobbies) => lobbies.DeleteAsync(caller, id));
        changes.MapPost("lobbies/{id}/members", (Caller caller, string id, LobbyEntry entry, LobbyService lobbies) =>
            lobbies.JoinAsync(caller, id, entry));
        changes.MapDelete("lobbies/{id}/members/me", (Caller caller, string id, LobbyService lobbies) => lobbies.LeaveAsync(caller, id));
        signedIn.MapPost("lobbies/{id}/heartbeat", (Caller caller, string id, LobbyHeartbeat beat, Heartbeats hearts) =>
            hearts.BeatAsync(caller, id, beat));

        signedIn.MapGet("regions", (HttpRequest request, RelayService relays) => relays.GetRegionsAsync(request));
        changes.MapPost("relays", (Caller caller, NewRelay relay, HttpRequest request, RelayService relays) =>
            relays.AllocateAsync(caller, relay, request));
        changes.MapPost("relays/{joinCode}/lines", (Caller caller, string joinCode, HttpRequest request, RelayService relays) =>
            relays.JoinAsync(caller, joinCode, request));

        signedIn.MapGet("saves/{key}", (Caller caller, string key, HttpContext http, Saves saves) => saves.GetAsync(caller, key, http));
        signedIn.MapPut("saves/{key}", (Caller caller, string key, HttpContext http, Saves saves) => saves.PutAsync(caller, key, http))
            .WithMetadata(new RequestSizeLimitAttribute(Saves.MaxLength));
        changes.MapDelete("saves/{key}", (Caller caller, string key, HttpRequest request, Saves saves) =>
            saves.DeleteAsync(caller, key, request));
    }

    private static ValueTask<object?> CheckPath(EndpointFilterInvocationContext call, EndpointFilterDelegate next) =>
        call.HttpContext.Request.RouteValues.Values.All(part => Input.IsText(part as string)) ? next(call) : new(Results.BadRequest());
}
