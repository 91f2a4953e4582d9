using System.Net;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Account;

/// <summary>The player as the server knows him: one account for battles and saves.</summary>
public sealed class OnlineAccount(OnlineClient client, ServerAddress address, OnlineKey key)
{
    private PlayerSession? _session;

    public bool IsSignedIn => _session is not null;

    public string? PlayerId => _session?.PlayerId;

    /// <summary>A battle is going on under this account, so nobody may leave it now.</summary>
    public bool IsPlaying { get; set; }

    private DeviceSecret Secret => new(key.SecretFor(address.Identity));

    /// <summary>A device that the server doesn't know becomes a new player.</summary>
    public async Task SignInAsync() => _session = await BeginSession();

    public void SignOut() => _session = null;

    /// <summary>Deletes the account with all that it has stored.</summary>
    public async Task DeleteAsync()
    {
        (await Send(new(HttpMethod.Delete, "players/me"))).Accepted();
        SignOut();
    }

    /// <summary>As the signed-in player. What the server refuses is in the answer.</summary>
    /// <exception cref="OnlineException">Nobody is signed in, or no answer came.</exception>
    public async Task<OnlineAnswer> Send(OnlineRequest request, CancellationToken cancellation = default)
    {
        var session = _session ?? throw new OnlineException("Nobody is signed in");
        var answer = await client.Send(request, session.Token, cancellation);
        if (answer.Status != HttpStatusCode.Unauthorized)
            return answer;

        // The session has expired. The new one may open another account: a transfer whose device
        // couldn't be linked leaves the old secret in place, and another server may have come to this address.
        var next = await BeginSession();
        if (next.PlayerId != session.PlayerId)
        {
            // Whoever signs in next begins anew. In a battle the old server may still come back.
            if (_session == session && !IsPlaying)
                SignOut();
            throw new OnlineException("The session has ended", HttpStatusCode.Unauthorized);
        }

        // Meanwhile the player may have signed out, or into another account.
        if (_session == session)
            _session = next;
        return await client.Send(request, next.Token, cancellation);
    }

    /// <summary>Asks another device of the player to let this one in.</summary>
    public async Task<Transfer> AskForTransferAsync(string device) =>
        (await client.Send(new(HttpMethod.Post, "transfers", new NewTransfer(device)))).Read<Transfer>();

    /// <summary>False while the other device hasn't confirmed.</summary>
    /// <exception cref="OnlineException">The code has expired.</exception>
    public async Task<bool> TryTakeTransferAsync(Transfer transfer, CancellationToken cancellation)
    {
        var answer = await client.Send(new(HttpMethod.Post, "transfers/claim", new TransferClaim(transfer.Claim)), null, cancellation);
        if (answer.Accepted().Status == HttpStatusCode.Accepted)
            return false;

        _session = answer.Read<PlayerSession>();
        return true;
    }

    public async Task ConfirmTransferAsync(string code) =>
        (await Send(new(HttpMethod.Post, $"transfers/{Uri.EscapeDataString(code)}/confirm"))).Accepted();

    /// <summary>From now on this device's secret opens the account that is signed in.</summary>
    public async Task LinkDeviceAsync() => (await Send(new(HttpMethod.Post, "players/me/devices", Secret))).Accepted();

    private async Task<PlayerSession> BeginSession() => (await client.Send(new(HttpMethod.Post, "sessions", Secret))).Read<PlayerSession>();
}
