using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>Brings the key of an account's saves to a device that is let in: by way of the server, which can't open it.</summary>
public sealed class SaveKeyTransfer(OnlineAccount account, OnlineKey key, Scheduler scheduler)
{
    private const string Path = "saves/transfer_key";

    public async Task SendAsync(TransferCode code)
    {
        var secret = await scheduler.InBackground(code.DeriveKey);
        (await account.Send(new(HttpMethod.Put, Path, SaveSeal.Close(secret, key.SaveKeyOf(account.PlayerId!))))).Accepted();
    }

    public async Task TakeAsync(TransferCode code)
    {
        var secret = await scheduler.InBackground(code.DeriveKey);
        var answer = (await account.Send(new(HttpMethod.Get, Path))).Accepted();
        key.Add(account.PlayerId!, SaveSeal.Open(secret, answer.Body));
        await account.Send(new(HttpMethod.Delete, Path));
    }
}
