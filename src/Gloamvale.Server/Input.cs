namespace Gloamvale.Server;

/// <summary>What requests may hold.</summary>
internal static class Input
{
    private const int MaxTextLength = 128;
    private const int MaxEntries = 16;

    /// <summary>No control characters, among which is one that a database can't store.</summary>
    public static bool IsText(string? text) => text?.Length <= MaxTextLength && !text.Any(char.IsControl);

    /// <summary>No other letters are read, and unknown ones would end in an error.</summary>
    public static bool IsUtf8(HttpRequest request) =>
        request.GetTypedHeaders().ContentType is not { Charset: { Length: > 0 } letters }
            || letters.Equals("utf-8", StringComparison.OrdinalIgnoreCase);

    public static bool IsId(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigitLower);

    public static bool AreEntries(Dictionary<string, string> entries) =>
        entries.Count <= MaxEntries && entries.All(entry => IsText(entry.Key) && IsText(entry.Value));
}
