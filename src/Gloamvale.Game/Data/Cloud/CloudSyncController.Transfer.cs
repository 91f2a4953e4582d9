/*
 * Both sides of the transfer start only from Idle while signed in, and hold the status at Busy so
 * that no other sync operation starts meanwhile. The receiver leaves its account, publishes a code
 * and waits for the sign-in, then lets the usual start decision settle which progress stays. The
 * sender first brings its cloud copy up to date and only then confirms the code.
 */
namespace Gloamvale.Game.Data.Cloud;

// Moving an account to another device: the new one shows a code, the old one confirms it.
public sealed partial class CloudSyncController
{
    /// <summary>The code to show to the player. It is never logged.</summary>
    public event Action<string>? TransferCodeReceived;

    public bool CanTransfer => IsReady;

    public async Task<CloudTransferResult> ReceiveProgressAsync(string deviceName, CancellationToken token)
    {
        if (!CanTransfer)
            return CloudTransferResult.Failed;

        Status = CloudSyncStatus.Busy;
        try
        {
            await session.SignOutAsync();
            var code = await session.GenerateTransferCodeAsync(deviceName);
            Report(CloudSyncEvent.Transfer, "code");
            log.Raise(TransferCodeReceived, code);
            if (await session.SignInWithTransferCodeAsync(token))
            {
                // The status is left to the sync decision, which may end in Conflict or
                // RestartPending as well as Idle; Done speaks only of the account.
                await TakeOverAccountAsync();
                return CloudTransferResult.Done;
            }

            log.Info("CloudSync: transfer code not confirmed, back to this device's account");
            // The device signed out before asking for the code, so it needs an account again
            // before Idle is of use.
            await session.SignInAsync();
            Finish(CloudSyncStatus.Idle, CloudSyncEvent.Transfer, "not_confirmed");
            return CloudTransferResult.NotConfirmed;
        }
        catch (Exception error)
        {
            log.Warning($"CloudSync: transfer failed: {error.Message}");
            Report(CloudSyncEvent.Transfer, "failed");
            await ReturnToOwnAccountAsync();
            // Set last and not Idle, so IsReady stays false and no upload follows a half-finished
            // transfer. Cancellation ends here too.
            Status = CloudSyncStatus.Error;
            return CloudTransferResult.Failed;
        }
    }

    public async Task<bool> SendProgressAsync(string? code)
    {
        if (!CanTransfer || string.IsNullOrWhiteSpace(code))
            return false;

        Status = CloudSyncStatus.Busy;
        try
        {
            // The other device will read the cloud copy, so progress must be there before the code
            // is confirmed.
            await UploadChangesAsync();
            // An upload can stop without throwing, for example in Conflict or GameOutdated. That
            // status is kept for the player to deal with, and the code stays unconfirmed.
            if (Status != CloudSyncStatus.Idle)
            {
                Report(CloudSyncEvent.Transfer, "confirm_failed");
                return false;
            }

            // The upload has put the status back to Idle, which would let another operation start
            // during the confirmation.
            Status = CloudSyncStatus.Busy;
            await session.ConfirmTransferCodeAsync(code.Trim());
            log.Info("CloudSync: transfer code confirmed for the other device");
            Finish(CloudSyncStatus.Idle, CloudSyncEvent.Transfer, "confirmed");
            return true;
        }
        catch (Exception error)
        {
            log.Warning($"CloudSync: confirming the transfer code failed: {error.Message}");
            Finish(CloudSyncStatus.Idle, CloudSyncEvent.Transfer, "confirm_failed");
            return false;
        }
    }

    private async Task TakeOverAccountAsync()
    {
        // A failed link is only reported; the transfer goes on.
        if (!await session.LinkPlatformAccountAsync())
            Report(CloudSyncEvent.Transfer, "link_failed");

        log.Info($"CloudSync: transferred to account {session.PlayerId}");
        // With mayRestart true, the account's copy can replace the saves without a question, if
        // the decision is to restore. The default token means that the caller can't cancel from
        // here on.
        await DecideAndApplyAsync(mayRestart: true, default);
        Report(CloudSyncEvent.Transfer, "ok");
    }

    private async Task ReturnToOwnAccountAsync()
    {
        try
        {
            if (!session.IsSignedIn)
                await session.SignInAsync();
        }
        catch (Exception error)
        {
            // Caught here so that the caller still reaches its Error status and returns Failed.
            log.Warning($"CloudSync: sign-in after a failed transfer failed too: {error.Message}");
        }
    }
}
