using System.Security.Cryptography;
using Dapper;

namespace Gloamvale.Server.Data;

/// <summary>Keys that every node must have, so that any of them can check what another has signed.</summary>
public sealed class SharedKeys(byte[] root)
{
    /// <summary>For the passes that relays check.</summary>
    public byte[] Passes { get; } = Derive(root, "passes");

    /// <summary>For the passwords of lobbies.</summary>
    public byte[] Passwords { get; } = Derive(root, "passwords");

    private readonly byte[] _allocations = Derive(root, "allocations");
    private readonly byte[] _names = Derive(root, "names");

    public static async Task<SharedKeys> ReadAsync(Database database)
    {
        var own = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        var root = await database.KeepAsync(async db =>
        {
            await db.ExecuteAsync("INSERT INTO Secrets (Name, Value) VALUES ('root', @own) ON CONFLICT DO NOTHING", new { own });
            return await db.QuerySingleAsync<string>("SELECT Value FROM Secrets WHERE Name = 'root'");
        });
        return new SharedKeys(Convert.FromHexString(root));
    }

    /// <summary>Made anew whenever it is needed, so that no table holds the secrets of matches.</summary>
    public byte[] SecretOf(Guid allocation) => HMACSHA256.HashData(_allocations, allocation.ToByteArray());

    /// <summary>For what has to be told apart, and is nobody's business.</summary>
    public string NameOf(ReadOnlySpan<byte> bytes) => Convert.ToHexString(HMACSHA256.HashData(_names, bytes), 0, 16);

    private static byte[] Derive(byte[] root, string use) =>
        HKDF.DeriveKey(HashAlgorithmName.SHA256, root, 32, info: System.Text.Encoding.UTF8.GetBytes(use));
}
