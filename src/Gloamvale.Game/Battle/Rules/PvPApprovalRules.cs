using System.Buffers;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>Why the host lets somebody in or not.</summary>
public enum ApprovalReject : byte
{
    None = 0,
    Full = 1,
    BadPayload = 2,
    VersionMismatch = 3,
    BadSkin = 4,
    Started = 5,
}

/// <summary>The host's decision on everybody who wants to enter.</summary>
public static class PvPApprovalRules
{
    public const int MaxSkinIdLength = 60;
    public const int MaxPlayerIdLength = 64;

    private static readonly SearchValues<char> IdCharacters =
        SearchValues.Create("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-");

    /// <summary>Blank is valid, but such a player can't come back to a running match.</summary>
    public static bool IsValidPlayerId(string? id) => id is { Length: <= MaxPlayerIdLength } && !id.ContainsAnyExcept(IdCharacters);

    public static bool IsValidSkinId(string? id) => id is { Length: > 0 and <= MaxSkinIdLength } && !id.ContainsAnyExcept(IdCharacters);

    /// <param name="mayReturn">Whether the player with that id had a seat in the running match and may take it again.</param>
    public static ApprovalReject Evaluate(
        byte[]? bytes, string hostVersion, int connected, int maxPlayers, bool started, Func<string, bool>? mayReturn,
        out PvPConnectionPayload payload)
    {
        payload = default;
        if (connected >= maxPlayers)
            return ApprovalReject.Full;
        if (!PvPConnectionPayload.TryParse(bytes, out payload))
            return ApprovalReject.BadPayload;
        if (payload.AppVersion != hostVersion)
            return ApprovalReject.VersionMismatch;
        if (!IsValidSkinId(payload.SkinId))
            return ApprovalReject.BadSkin;

        return !started || (payload.PlayerId is { Length: > 0 } id && mayReturn?.Invoke(id) == true)
            ? ApprovalReject.None
            : ApprovalReject.Started;
    }

    /// <summary>What the refused player's game is told.</summary>
    public static string ReasonText(ApprovalReject reject) => reject switch
    {
        ApprovalReject.Full => "full",
        ApprovalReject.BadPayload => "bad_payload",
        ApprovalReject.VersionMismatch => "version_mismatch",
        ApprovalReject.BadSkin => "bad_skin",
        ApprovalReject.Started => "started",
        _ => "",
    };
}
