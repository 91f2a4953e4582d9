using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>Signed in as long as the cloud folder can be reached. A transfer is a handshake of two empty files in that folder.</summary>
public sealed class EditorCloudSession(CloudFolder folder, Scheduler scheduler, Log log) : ICloudSession
{
    public const string TransferCode = "EDITOR";

    private const string WaitingFile = "transfer.waiting";
    private const string ConfirmedFile = "transfer.confirmed";
    private const float PollSeconds = 0.5f;

    public bool IsSignedIn => true;

    public string PlayerId => folder.Account;

    public Task<bool> SignInAsync() => Task.FromResult(true);

    public Task SignOutAsync() => Task.CompletedTask;

    public Task<bool> LinkPlatformAccountAsync() => Task.FromResult(true);

    public Task DeleteAccountAsync()
    {
        log.Info("CloudSave: editor account has nothing to delete");
        return Task.CompletedTask;
    }

    public Task<string> GenerateTransferCodeAsync(string deviceName)
    {
        SafeFile.Write(folder[WaitingFile], []);
        File.Delete(folder[ConfirmedFile]);
        return Task.FromResult(TransferCode);
    }

    public Task ConfirmTransferCodeAsync(string code)
    {
        if (code != TransferCode || !File.Exists(folder[WaitingFile]))
            throw new InvalidOperationException("wrong editor transfer code");

        File.Move(folder[WaitingFile], folder[ConfirmedFile], overwrite: true);
        return Task.CompletedTask;
    }

    public async Task<bool> SignInWithTransferCodeAsync(CancellationToken token)
    {
        while (!File.Exists(folder[ConfirmedFile]) && !token.IsCancellationRequested)
            await scheduler.Delay(PollSeconds, TimeKind.Real, token).Quietly();

        var isConfirmed = File.Exists(folder[ConfirmedFile]);
        File.Delete(folder[isConfirmed ? ConfirmedFile : WaitingFile]);
        return isConfirmed;
    }
}
