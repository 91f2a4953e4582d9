namespace Gloamvale.Wire.Api;

/// <summary>The 32 random bytes by which a device is known.</summary>
public sealed record DeviceSecret(byte[] Secret);

/// <summary>A signed-in player. The token is valid for an hour.</summary>
public sealed record PlayerSession(string PlayerId, string Token);

/// <summary>A device asks to be let into an account that is signed in elsewhere.</summary>
public sealed record NewTransfer(string Device);

/// <summary>
/// The code is typed on the signed-in device; the claim stays on this one, which asks with it until the code is confirmed.
/// </summary>
public sealed record Transfer(string Code, byte[] Claim, DateTime ExpiresUtc)
{
    /// <summary>Of codes that are typed: without those that look alike.</summary>
    public const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
}

public sealed record TransferClaim(byte[] Claim);
