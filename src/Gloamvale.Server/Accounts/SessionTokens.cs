using System.Security.Claims;
using Gloamvale.Wire.Api;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.Extensions.Options;

namespace Gloamvale.Server.Accounts;

public sealed class SessionTokens(IOptionsMonitor<BearerTokenOptions> schemes, TimeProvider time)
{
    private const string Scheme = BearerTokenDefaults.AuthenticationScheme;

    public PlayerSession Open(string playerId)
    {
        var options = schemes.Get(Scheme);
        var player = new ClaimsPrincipal(new ClaimsIdentity([new Claim(ClaimTypes.NameIdentifier, playerId)], Scheme));
        var life = new AuthenticationProperties { ExpiresUtc = time.GetUtcNow() + options.BearerTokenExpiration };
        return new PlayerSession(playerId,
            options.BearerTokenProtector.Protect(new AuthenticationTicket(player, life, $"{Scheme}:AccessToken")));
    }
}
