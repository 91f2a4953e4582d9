using System.Net;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>One sealed file on the server, so that no device ever meets the halves of two uploads, and nobody there reads it.</summary>
public sealed class OnlineCloudSaveBackend(OnlineAccount account, OnlineKey key) : ICloudSaveBackend
{
    public const string SnapshotFileKey = "progress_v1";
    public const int UploadTimeoutSeconds = 60;

    private const string Path = $"saves/{SnapshotFileKey}";

    /// <summary>The tag of what this device has last seen there.</summary>
    private string _seen = OnlineRequest.Nothing;

    private byte[] Key => key.SaveKeyOf(account.PlayerId ?? "");

    public async Task<CloudSnapshotMeta?> LoadMetaAsync()
    {
        var file = await Load();
        _seen = file?.Tag ?? OnlineRequest.Nothing;
        return file is null ? null : SavePackage.ReadMeta(SealedPackage.Open(Key, file.Body));
    }

    public async Task<byte[]?> LoadSnapshotAsync() =>
        await Load() is { } file ? SavePackage.ReadSnapshot(SealedPackage.Open(Key, file.Body)) : null;

    public async Task SaveAsync(byte[] snapshot, CloudSnapshotMeta meta)
    {
        var answer = await account.Send(new(HttpMethod.Put, Path, SealedPackage.Pack(Key, meta, snapshot))
        {
            Replaces = _seen,
            Patience = TimeSpan.FromSeconds(UploadTimeoutSeconds),
        });
        if (answer.Status == HttpStatusCode.PreconditionFailed)
            throw new CloudChangedException();
        _seen = answer.Accepted().Tag ?? OnlineRequest.Nothing;
    }

    public async Task DeleteAllAsync() => (await account.Send(new(HttpMethod.Delete, Path))).Accepted();

    private async Task<OnlineAnswer?> Load()
    {
        var answer = await account.Send(new(HttpMethod.Get, Path));
        return answer.Status == HttpStatusCode.NotFound ? null : answer.Accepted();
    }
}
