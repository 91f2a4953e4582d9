/*
 * Turns a snapshot into JSON bytes and back, and hashes bytes to the 64 lowercase hex digits of
 * SHA-256.
 */
using System.Security.Cryptography;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Cloud;

public static class SnapshotCodec
{
    public static byte[] Encode(SaveSnapshot snapshot) => Json.WriteBytes(snapshot);

    public static SaveSnapshot Decode(byte[] bytes) => Json.Read<SaveSnapshot>(bytes);

    public static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));
}
