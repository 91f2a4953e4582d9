using System.Text.Json;

namespace Gloamvale.Wire.Api;

/// <summary>
/// The calls of a server. All but the first of a line take "Authorization: Bearer TOKEN"; bodies are JSON in <see cref="Json"/>'s form.
/// <code>
/// open      POST   sessions                    DeviceSecret   -> PlayerSession; an unknown secret makes a player
///           POST   transfers                   NewTransfer    -> Transfer
///           POST   transfers/claim             TransferClaim  -> PlayerSession; 202 until the code is confirmed, 404 when it has expired
/// account   POST   transfers/{code}/confirm                   -> 204; 404: no such code
///           POST   players/me/devices          DeviceSecret   -> 204; the device belongs to this account from now on
///           DELETE players/me                                 -> 204; with all saves
/// lobbies   GET    regions                                    -> RelayRegion[]
///           GET    lobbies?version=&amp;region=                    -> LobbyInfo[]; up to 100 with a free place, of each household one
///                                                           before a second: that region first, oldest first
///           POST   lobbies                     NewLobby       -> LobbyInfo; the player leaves every other, and closes his own
///           GET    lobbies/{id}                               -> LobbyInfo; 404: gone
///           PATCH  lobbies/{id}                LobbyChange    -> LobbyInfo; the host only
///           DELETE lobbies/{id}                               -> 204; the host only
///           POST   lobbies/{id}/members        LobbyEntry     -> LobbyInfo; so here. 403: wrong password, 429: too many wrong ones,
///                                                           410: gone, full or locked, or with "Retry-After" left by him too lately
///           DELETE lobbies/{id}/members/me                    -> 204
///           POST   lobbies/{id}/heartbeat      LobbyHeartbeat -> 204; 404: gone
/// relays    POST   relays                      NewRelay       -> RelayAllocation
///           POST   relays/{joinCode}/lines                    -> RelayLine; 404: no such code, 403: not a member of its lobby
/// saves     GET    saves/{key}                                -> the bytes, with their ETag; 404: none
///           PUT    saves/{key}                 the bytes      -> 204 with the new ETag; 507: no room,
///                                                           412: "If-Match" or "If-None-Match: *" doesn't hold
///           DELETE saves/{key}                                -> 204, also when there was none; 412 as above
/// </code>
/// Everywhere: 400 is a wrong request, 401 asks for a new session, 413 is too long, and 429 came too often. It names the time to
/// wait in "Retry-After" when that is long.
/// Every call may be repeated when its answer was lost.
/// </summary>
public static class OnlineApi
{
    /// <summary>Where the paths above begin.</summary>
    public const string Root = "/v1/";

    /// <summary>TCP and UDP, when the settings name no other.</summary>
    public const int DefaultPort = 47700;

    public static JsonSerializerOptions Json { get; } = Tighten(new JsonSerializerOptions(JsonSerializerDefaults.Web));

    /// <summary>A missing or null value that a record needs is an error, so that nobody meets it later.</summary>
    public static JsonSerializerOptions Tighten(JsonSerializerOptions options)
    {
        options.RespectNullableAnnotations = true;
        options.RespectRequiredConstructorParameters = true;
        return options;
    }
}
