using System.Net.Http.Headers;
using System.Net.Http.Json;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Cloud;
using Gloamvale.Tests.Game.Data.Cloud;
using Gloamvale.Wire.Api;

namespace Gloamvale.Tests.Game.Online;

/// <summary>All devices have the same key, as a player gives it to his computers, unless one has got another before.</summary>
public sealed class ServerCloud(ServerProcess server) : TestCloud
{
    private readonly TempFolder _key = new();
    private readonly HttpClient _http = new();

    public override (CloudSnapshotMeta Meta, byte[] Snapshot)? Content
    {
        get
        {
            using var answer = Send(HttpMethod.Get);
            if (!answer.IsSuccessStatusCode)
                return null;

            var package = answer.Content.ReadAsByteArrayAsync().Result;
            return (SavePackage.ReadMeta(package), SavePackage.ReadSnapshot(package));
        }
        set
        {
            var package = value is var (meta, snapshot) ? new ByteArrayContent(SavePackage.Pack(meta, snapshot)) : null;
            using var answer = Send(package is null ? HttpMethod.Delete : HttpMethod.Put, package);
            answer.EnsureSuccessStatusCode();
        }
    }

    public override void Connect(Runtime device)
    {
        device.Settings.SetString(ServiceAddresses.OnlineKey, server.Address);
        var key = new OnlineKey(new StorageRoots(_key.Path, ""));
        key.SecretFor("");
        if (!File.Exists(Path.Combine(device.DataFolder, OnlineKey.FileName)))
            File.Copy(_key[OnlineKey.FileName], Path.Combine(device.DataFolder, OnlineKey.FileName));
    }

    public override void Dispose()
    {
        _http.Dispose();
        _key.Dispose();
    }

    private HttpResponseMessage Send(HttpMethod method, HttpContent? content = null)
    {
        var secret = new OnlineKey(new StorageRoots(_key.Path, "")).SecretFor(new Uri(server.Address).Authority);
        using var signIn = _http.PostAsJsonAsync($"{server.Address}/v1/sessions", new DeviceSecret(secret), OnlineApi.Json).Result;
        var token = signIn.Content.ReadFromJsonAsync<PlayerSession>(OnlineApi.Json).Result!.Token;
        using var request = new HttpRequestMessage(method, $"{server.Address}/v1/saves/{OnlineCloudSaveBackend.SnapshotFileKey}") { Content = content };
        request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);
        return _http.Send(request);
    }
}

[MayLog("could not be loaded", "is denied", "CloudSync: ", "svc: failed")]
public sealed class CloudServerTests(ServerProcess server) : TwoDeviceTests(new ServerCloud(server)), IClassFixture<ServerProcess>
{
    [Fact]
    public void OfTwoDevicesThatFillAnEmptyCloudAtOnceOneWinsAndTheOtherAsks()
    {
        _laptop.Start(new CancellationToken(canceled: true));
        var race = new WatchedBackend(_laptop.Game.Get<ICloudSaveBackend>())
        {
            Saving = () =>
            {
                _desk.Start();
                _laptop.Game.Runtime.Enter();
            },
        };
        var sync = _laptop.Game.Runtime.Project.Create<CloudSyncController>(race, new CloudClient("0.1.0", "Test"));

        _laptop.Game.Runtime.Enter();
        _laptop.Await(sync.SyncAtStartAsync());

        Assert.Equal((CloudSyncStatus.Idle, CloudSyncStatus.Conflict), (_desk.Sync.Status, sync.Status));
        Assert.NotEqual("Test", Meta.platform);
    }

    [Fact]
    public void ATransferMovesADeviceIntoTheOtherAccountForGood()
    {
        File.WriteAllBytes(_laptop.Folder[OnlineKey.FileName], new byte[32]);
        _laptop.Start();
        _desk.Start();
        var account = _desk.Game.Get<OnlineAccount>();
        Assert.NotEqual(account.PlayerId, _laptop.Game.Get<OnlineAccount>().PlayerId);
        string? code = null;
        _laptop.Sync.TransferCodeReceived += shown => code = shown;

        var receiving = _laptop.Sync.ReceiveProgressAsync("laptop", default);
        _laptop.Game.Test.Until(() => code is not null);
        Assert.True(_desk.Await(_desk.Sync.SendProgressAsync(code)));
        Assert.Equal(CloudTransferResult.Done, _laptop.Await(receiving));

        _laptop.Start();
        Assert.Equal(account.PlayerId, _laptop.Game.Get<OnlineAccount>().PlayerId);
    }

    [Fact]
    public void AnAccountIsNotDeletedInTheMiddleOfABattle()
    {
        _desk.Start();
        var account = _desk.Game.Get<OnlineAccount>();
        account.IsPlaying = true;

        var deleting = _desk.Sync.DeleteCloudDataAsync();
        _desk.Game.Test.Run(5);
        Assert.True(account.IsSignedIn);

        account.IsPlaying = false;
        Assert.True(_desk.Await(deleting));
        Assert.False(account.IsSignedIn);
    }

    [Fact]
    public void AServerThatDiesAndComesBackGetsWhatItHasMissed()
    {
        _desk.Start();
        _desk.Apples = 5;
        server.Kill();
        _desk.Await(_desk.Sync.SyncNowAsync());
        Assert.Equal("Upload failed", _desk.Events[^1]);

        server.StartAgain();
        _desk.Quit();

        Assert.Equal(5, Meta.summary.apples);
    }

    [Fact]
    public void AServerThatHangsHoldsUpTheEndForAFewSecondsAndCostsNothing()
    {
        _desk.Start();
        _desk.Apples = 5;
        server.Freeze(true);
        var began = Environment.TickCount64;
        _desk.Game.Runtime.SayFarewell();
        Assert.Contains("Saving your progress...", _desk.Game.Test.Texts());

        _desk.Quit();

        Assert.InRange(Environment.TickCount64 - began, 4_000, 12_000);
        server.Freeze(false);
        _desk.Start();
        Assert.Equal((5, CloudSyncStatus.Idle, 5), (_desk.Apples, _desk.Sync.Status, Meta.summary.apples));
    }
}
