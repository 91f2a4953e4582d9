/*
 * Holds two integers as AES-128 ciphertexts together with their key. Encrypt packs a number into
 * four big-endian bytes, and Decrypt must read them in the same order.
 */
using System.Buffers.Binary;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Records;

/// <summary>Numbers that a memory scanner must not find, each encrypted under a key that changes at every start.</summary>
public struct ProtectedData : IValidated, IHasBookkeeping
{
    public byte[]? key;
    public byte[]? apples;
    public byte[]? boughtSlotsNumber;

    public readonly void Validate()
    {
        // Null apples are rejected, but an empty array passes and counts as 0.
        Decrypt(apples ?? throw new InvalidDataException("The record holds no apples."));
        Decrypt(boughtSlotsNumber);
    }

    public readonly int Decrypt(byte[]? value) =>
        value is null or [] ? 0 : BinaryPrimitives.ReadInt32BigEndian(AES.DecryptAES128(value, key));

    public readonly byte[] Encrypt(int value)
    {
        var packed = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32BigEndian(packed, value);
        return AES.EncryptAES128(packed, key);
    }

    /// <summary>
    /// Compares as plain numbers, since the ciphertexts change with each key.
    /// </summary>
    public readonly object? GetProgress() => (Decrypt(apples), Decrypt(boughtSlotsNumber));
}
