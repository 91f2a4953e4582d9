using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>The saves belong to the account that also plays battles, so it isn't left while one is going on.</summary>
public sealed class OnlineCloudSession(
    PvPServicesBootstrap services, OnlineAccount account, SaveKeyTransfer saveKeys, Scheduler scheduler, Log log) : ICloudSession
{
    private const float PollSeconds = 1;

    private Transfer? _transfer;
    private TransferCode? _code;

    public bool IsSignedIn => account.IsSignedIn;

    public string? PlayerId => account.PlayerId;

    public async Task<bool> SignInAsync()
    {
        await services.EnsureSignedInAsync();
        log.Info($"CloudSave: signed in as {PlayerId}");
        return true;
    }

    public async Task DeleteAccountAsync()
    {
        await EndOfBattle();
        await account.DeleteAsync();
        log.Info("CloudSave: the online account was deleted");
    }

    public async Task SignOutAsync()
    {
        await EndOfBattle();
        account.SignOut();
    }

    public async Task<string> GenerateTransferCodeAsync(string deviceName)
    {
        _transfer = await account.AskForTransferAsync(deviceName);
        log.Info($"CloudSave: a transfer code was issued, valid until {_transfer.ExpiresUtc:HH:mm} UTC");
        _code = TransferCode.For(_transfer.Code);
        return _code.ToString();
    }

    /// <summary>A player who gives up waiting is no failure.</summary>
    public async Task<bool> SignInWithTransferCodeAsync(CancellationToken token)
    {
        var transfer = _transfer ?? throw new InvalidOperationException("There is no transfer code.");
        try
        {
            while (!await account.TryTakeTransferAsync(transfer, token))
                await scheduler.Delay(PollSeconds, TimeKind.Real, token);
        }
        catch (Exception ended) when (ended is OperationCanceledException or OnlineException { Status: not null })
        {
            log.Info($"CloudSave: transfer code sign-in ended: {ended.Message}");
            return false;
        }

        try
        {
            await saveKeys.TakeAsync(_code!);
        }
        catch
        {
            // Without the key this device could neither read the account's saves nor write any that the others can read.
            account.SignOut();
            throw;
        }

        log.Info($"CloudSave: signed in with a transfer code as {PlayerId}");
        return true;
    }

    public async Task ConfirmTransferCodeAsync(string code)
    {
        var typed = TransferCode.Parse(code) ?? throw new InvalidOperationException("That is no transfer code.");
        await saveKeys.SendAsync(typed);
        await account.ConfirmTransferAsync(typed.Code);
    }

    public async Task<bool> LinkPlatformAccountAsync()
    {
        try
        {
            await account.LinkDeviceAsync();
            log.Info("CloudSave: platform account linked to the transferred account");
            return true;
        }
        catch (OnlineException error)
        {
            log.Warning($"CloudSave: linking the platform account failed: {error.Message}");
            return false;
        }
    }

    private async Task EndOfBattle() => await scheduler.Until(() => !account.IsPlaying);
}
