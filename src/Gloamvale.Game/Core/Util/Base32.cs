/*
 * Converts bytes to Base32 text and back; the string methods wrap the byte methods with UTF-8.
 * Both directions push input into an int from the right and take finished groups from its upper
 * end, with bits counting those not yet used. Null text is treated as empty.
 */
using System.Text;

namespace Gloamvale.Game.Core.Util;

/// <summary>RFC 4648 Base32, which the game shows as alien writing.</summary>
public static class Base32
{
    private const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";

    public static string EncodeAsBase32String(this string? text, bool addPadding = true) =>
        ToBase32String(Encoding.UTF8.GetBytes(text ?? ""), addPadding);

    public static string DecodeFromBase32String(this string? text) => Encoding.UTF8.GetString(ToByteArray(text));

    public static string ToBase32String(ReadOnlySpan<byte> bytes, bool addPadding = true)
    {
        var text = new StringBuilder();
        var (buffer, bits) = (0, 0);
        foreach (var next in bytes)
        {
            // Used bits are never cleared. They drop out at the top, and the mask of 31 hides
            // them; at most 12 bits are waiting at a time.
            buffer = buffer << 8 | next;
            for (bits += 8; bits >= 5; bits -= 5)
                text.Append(Alphabet[buffer >> (bits - 5) & 31]);
        }
        // Fills the last group with zeros on the right. The letter "f" is 01100110: 01100 gives M,
        // and the remaining 110 becomes 11000, which gives Y.
        if (bits > 0)
            text.Append(Alphabet[buffer << (5 - bits) & 31]);
        // "MY" gets 6 signs. The outer remainder turns 8 into 0 when the length is already a
        // multiple of 8.
        if (addPadding)
            text.Append('=', (8 - text.Length % 8) % 8);
        return text.ToString();
    }

    public static byte[] ToByteArray(string? text)
    {
        var bytes = new List<byte>();
        var (buffer, bits) = (0, 0);
        // Lower case and missing padding are accepted; an equals sign before the end throws.
        foreach (var letter in (text ?? "").TrimEnd('=').ToUpperInvariant())
        {
            var value = Alphabet.IndexOf(letter);
            buffer = buffer << 5 | (value >= 0 ? value : throw new FormatException($"'{letter}' is no Base32 letter."));
            for (bits += 5; bits >= 8; bits -= 8)
                bytes.Add((byte)(buffer >> (bits - 8)));
        }
        // Fewer than 8 bits left over are the encoder's filling, and are dropped.
        return [.. bytes];
    }
}
