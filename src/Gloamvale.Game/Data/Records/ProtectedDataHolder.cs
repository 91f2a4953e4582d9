/*
 * Keeps the apple balance encrypted and replaces the key at construction and after each Clear.
 * Reads and writes of the balance go through SetApples, which clamps and encrypts. The constructor
 * must change the key before it carries over the balance from the old settings, because a default
 * record has an empty key.
 */
using System.Security.Cryptography;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public sealed class ProtectedDataHolder : DataHolder<ProtectedData>
{
    private const string OldPlayerPrefsApplesKey = "GoldenApples";

    public ProtectedDataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry, StoredSettings settings)
        : base(localDataProvider, registry)
    {
        ChangeKey();
        CarryOverOldBalance(settings);
    }

    /// <summary>A negative value spends. The balance stays between 0 and the largest number.</summary>
    public void AddApples(long value) => SetApples(Data.Decrypt(Data.apples) + value);

    public int GetApples()
    {
        // Encrypting anew keeps the bytes in memory moving, whether the balance does or not.
        var apples = Data.Decrypt(Data.apples);
        SetApples(apples);
        return apples;
    }

    public override void Clear()
    {
        base.Clear();
        ChangeKey();
    }

    protected override ProtectedData CreateDefault() => new() { key = [], apples = [], boughtSlotsNumber = [] };

    private static byte[] GenerateEncryptionKey() => RandomNumberGenerator.GetItems("0123456789"u8, 16);

    /// <summary>
    /// Takes a long so that a sum beyond the int range is clamped and doesn't wrap.
    /// </summary>
    private void SetApples(long count) => Data.apples = Data.Encrypt((int)Math.Clamp(count, 0, int.MaxValue));

    private void ChangeKey()
    {
        // A struct copy that still has the old key, needed to decrypt the values once Data.key is
        // replaced. Empty values decrypt to 0 without a key.
        var old = Data;
        Data.key = GenerateEncryptionKey();
        Data.apples = Data.Encrypt(old.Decrypt(old.apples));
        Data.boughtSlotsNumber = Data.Encrypt(old.Decrypt(old.boughtSlotsNumber));
    }

    private void CarryOverOldBalance(StoredSettings settings)
    {
        var balance = settings.GetInt(OldPlayerPrefsApplesKey);
        if (balance == 0)
            return;

        // Replaces the current balance and doesn't add to it.
        SetApples(balance);
        Save();
        // The old setting is zeroed only after a successful save; otherwise it stays and is
        // carried over at the next start.
        if (!IsSaved)
            return;

        settings.SetInt(OldPlayerPrefsApplesKey, 0);
        settings.Flush();
    }
}
