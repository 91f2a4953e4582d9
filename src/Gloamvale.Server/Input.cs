using Gloamvale.Server.Lobbies;

namespace Gloamvale.Server;

/// <summary>What requests may hold.</summary>
internal static class Input
{
    private const int MaxTextLength = 128;

    /// <summary>Much more than games write. The list brings everybody those of a hundred battles.</summary>
    private const int MaxEntriesLength = 600;

    /// <summary>No control characters, among which is one that a database can't store.</summary>
    public static bool IsText(string? text) => text?.Length <= MaxTextLength && !text.Any(char.IsControl);

    /// <summary>No other letters are read, and unknown ones would end in an error.</summary>
    public static bool IsUtf8(HttpRequest request) =>
        request.GetTypedHeaders().ContentType is not { Charset: { Length: > 0 } letters }
            || letters.Equals("utf-8", StringComparison.OrdinalIgnoreCase);

    public static bool IsId(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigitLower);

    public static bool AreEntries(Dictionary<string, string> entries) =>
        entries.All(entry => IsText(entry.Key) && IsText(entry.Value)) && LobbyRow.ToText(entries).Length <= MaxEntriesLength;
}
