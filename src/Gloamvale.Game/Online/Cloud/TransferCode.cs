using System.Security.Cryptography;
using System.Text;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>
/// What is typed on one device to let another into the account: the server's code, and behind it a secret that the server never sees.
/// Under that the key of the saves travels.
/// </summary>
public sealed record TransferCode(string Code, string Secret)
{
    private const int SecretLength = 12;
    private const int GroupLength = 4;

    // The server could try all secrets at home, so each try has to cost.
    private const int Rounds = 600_000;

    public static TransferCode For(string code) => new(code, RandomNumberGenerator.GetString(Transfer.Letters, SecretLength));

    /// <summary>However it was typed. Null when it is too short.</summary>
    public static TransferCode? Parse(string typed)
    {
        string letters = new([.. typed.Where(char.IsAsciiLetterOrDigit).Select(char.ToUpperInvariant)]);
        return letters.Length > SecretLength ? new(letters[..^SecretLength], letters[^SecretLength..]) : null;
    }

    public byte[] DeriveKey() =>
        Rfc2898DeriveBytes.Pbkdf2(Secret, Encoding.UTF8.GetBytes(Code), Rounds, HashAlgorithmName.SHA256, SaveSeal.KeyLength);

    public override string ToString() => string.Join('-', (Code + Secret).Chunk(GroupLength).Select(group => new string(group)));
}
