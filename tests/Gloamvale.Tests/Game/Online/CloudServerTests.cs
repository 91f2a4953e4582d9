/*
 * Runs the cloud saves against a real server process instead of a fake store. ServerCloud is the
 * cloud that the two devices of TwoDeviceTests, desk and laptop, are connected to; it also lets a
 * test read and replace the saves, either as the raw bytes on the server or opened with the
 * account's key. CloudServerTests adds the cases that need a server: sealing, forged copies,
 * races, transfers, deletion and outages. The server process is a class fixture shared by these
 * tests, so a test that kills or freezes it must bring it back.
 */
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Cloud;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Tests.Game.Boot;
using Gloamvale.Tests.Game.Data.Cloud;
using Gloamvale.Wire.Api;

namespace Gloamvale.Tests.Game.Online;

/// <summary>The server as a cloud. All devices without a key get the same one, as after a transfer.</summary>
public sealed class ServerCloud(ServerProcess server) : TestCloud
{
    /// <summary>
    /// Holds the key file that devices without one receive. This class signs in with it too, and so
    /// sees the same account as they do.
    /// </summary>
    private readonly TempFolder _key = new();
    private readonly HttpClient _http = new();
    /// <summary>
    /// Empty until the first sign-in, which fills it.
    /// </summary>
    private string _account = "";

    /// <summary>The saves as they lie on the server, where its operator can see them.</summary>
    public byte[]? Open
    {
        get
        {
            // An unsuccessful answer of any kind reads as null, the same as no save.
            using var answer = Send(HttpMethod.Get);
            return answer.IsSuccessStatusCode ? answer.Content.ReadAsByteArrayAsync().Result : null;
        }
        set
        {
            using var answer = Send(value is null ? HttpMethod.Delete : HttpMethod.Put, value is null ? null : new ByteArrayContent(value));
            answer.EnsureSuccessStatusCode();
        }
    }

    public override (CloudSnapshotMeta Meta, byte[] Snapshot)? Content
    {
        get
        {
            if (Open is not { } bytes)
                return null;

            // Reading Open has just signed in, so the account is known here and the matching key
            // can be derived.
            var package = SealedPackage.Open(Key.SaveKeyOf(_account), bytes);
            return (SavePackage.ReadMeta(package), SavePackage.ReadSnapshot(package));
        }
        // Uses the Account property, which signs in if needed, because the package is sealed
        // before anything is sent.
        set => Open = value is var (meta, snapshot) ? SealedPackage.Pack(Key.SaveKeyOf(Account), meta, snapshot) : null;
    }

    public string Account => _account == "" ? SignIn().PlayerId : _account;

    private OnlineKey Key => new(new StorageRoots(_key.Path, ""), new StoredSettings(_key.Path, new Log()));

    public override void Connect(Runtime device)
    {
        device.Settings.SetString(ServiceAddresses.OnlineKey, server.Address);
        device.Settings.SetInt(OnlineCloudInstaller.Setting, 1);
        // Asking for a secret makes sure that the shared key file exists before it is copied. A
        // device that already has a key keeps it and thereby its own account.
        Key.SecretFor("");
        if (!File.Exists(Path.Combine(device.DataFolder, OnlineKey.FileName)))
            File.Copy(_key[OnlineKey.FileName], Path.Combine(device.DataFolder, OnlineKey.FileName));
    }

    public override void Dispose()
    {
        _http.Dispose();
        _key.Dispose();
    }

    private PlayerSession SignIn()
    {
        var secret = Key.SecretFor(new Uri(server.Address).Authority);
        using var signIn = _http.PostAsJsonAsync($"{server.Address}/v1/sessions", new DeviceSecret(secret), OnlineApi.Json).Result;
        var session = signIn.Content.ReadFromJsonAsync<PlayerSession>(OnlineApi.Json).Result!;
        _account = session.PlayerId;
        return session;
    }

    /// <summary>
    /// Signs in anew for every request, so no token has to outlive a restart of the server. The
    /// answer belongs to the caller, who disposes of it.
    /// </summary>
    private HttpResponseMessage Send(HttpMethod method, HttpContent? content = null)
    {
        var token = SignIn().Token;
        using var request =
            new HttpRequestMessage(method, $"{server.Address}/v1/saves/{OnlineCloudSaveBackend.SnapshotFileKey}") { Content = content };
        request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);
        return _http.Send(request);
    }
}

[MayLog("could not be loaded", "is denied", "CloudSync: ", "svc: failed")]
public sealed class CloudServerTests(ServerProcess server) : TwoDeviceTests(new ServerCloud(server)), IClassFixture<ServerProcess>
{
    private ServerCloud Cloud => (ServerCloud)_desk.Cloud;

    [Fact]
    public void AServerThatIsOnlyUsedForBattlesGetsNoSaves()
    {
        // Only the address is set and not the switch for online saves. Signing in for battles must
        // then leave the saves in the cloud folder and nothing on the server.
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, server.Address));
        game.Test.Await(game.Get<CloudSyncController>().SyncAtStartAsync());
        game.Test.Await(game.Get<PvPServicesBootstrap>().EnsureSignedInAsync());

        Assert.Null(game.Test.Await(game.Runtime.Project.Create<OnlineCloudSaveBackend>().LoadMetaAsync()));
        Assert.IsType<CloudFolder>(game.Get<ICloudPlace>());
    }

    [Fact]
    public void TheServerCannotReadTheSaves()
    {
        _desk.Begin();
        var seen = Cloud.Open!;

        // A sealed package shows an empty meta to a reader without the key. Latin1 maps every byte
        // to one character, so the search below covers the whole snapshot.
        Assert.True(Records.Equal(default(CloudSnapshotMeta), SavePackage.ReadMeta(seen)));
        Assert.DoesNotContain("PlayerData", Encoding.Latin1.GetString(SavePackage.ReadSnapshot(seen)));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void ACopyThatTheServerCouldHaveMadeUpIsNeitherTakenNorReplaced(bool isSealed, bool isFreshDevice)
    {
        _desk.Begin();
        _desk.Quit();
        var (meta, snapshot) = Cloud.Content!.Value;
        // The content is genuine in both cases; what is missing is a seal made with the account's
        // key. One copy is sealed under another key, the other not at all.
        var madeUp = isSealed ? SealedPackage.Pack(new byte[SaveSeal.KeyLength], meta, snapshot) : SavePackage.Pack(meta, snapshot);
        Cloud.Open = madeUp;

        var device = isFreshDevice ? _laptop : _desk;
        Assert.Equal(CloudSyncAction.None, device.Start());
        device.Apples = 5;
        device.Await(device.Sync.SyncNowAsync());
        // The error must come without a wish to restart, which would mean that the copy had been
        // taken. The bytes compared after quitting show that it was not overwritten either,
        // despite the changed apples.
        Assert.Equal((CloudSyncStatus.Error, false), (device.Sync.Status, device.Game.Runtime.WantsRestart));

        device.Quit();
        Assert.Equal(madeUp, Cloud.Open);
    }

    [Fact]
    public void OfTwoDevicesThatFillAnEmptyCloudAtOnceOneWinsAndTheOtherAsks()
    {
        // A cancelled token starts the laptop without letting its first sync run, so the cloud is
        // still empty when the race begins.
        _laptop.Start(new CancellationToken(canceled: true));
        _laptop.Start(new CancellationToken(canceled: true));
        var race = new WatchedBackend(_laptop.Game.Get<ICloudSaveBackend>())
        {
            Saving = () =>
            {
                _desk.Begin();
                _laptop.Game.Runtime.Enter();
            },
        };
        var sync = _laptop.Game.Runtime.Project.Create<CloudSyncController>(race, new CloudClient("0.1.0", "Test"));

        _laptop.Game.Runtime.Enter();
        _laptop.Await(sync.SyncAtStartAsync());

        Assert.Equal((CloudSyncStatus.Idle, CloudSyncStatus.Conflict), (_desk.Sync.Status, sync.Status));
        // The laptop's client calls itself "Test", so the save on the server is the desk's and was
        // not overwritten.
        Assert.NotEqual("Test", Meta.platform);
    }

    [Fact]
    public void ATransferMovesADeviceIntoTheOtherAccountForGood()
    {
        // Written before the start, so Connect does not copy the shared key and the laptop gets an
        // account of its own.
        File.WriteAllBytes(_laptop.Folder[OnlineKey.FileName], new byte[32]);
        _laptop.Start();
        _desk.Start();
        var account = _desk.Game.Get<OnlineAccount>();
        Assert.NotEqual(account.PlayerId, _laptop.Game.Get<OnlineAccount>().PlayerId);
        string? code = null;
        _laptop.Sync.TransferCodeReceived += shown => code = shown;

        // Not awaited, because the transfer needs both sides: the laptop shows a code, and only
        // when the desk sends with that code can the receiving end.
        var receiving = _laptop.Sync.ReceiveProgressAsync("laptop", default);
        _laptop.Game.Test.Until(() => code is not null);
        Assert.True(_desk.Await(_desk.Sync.SendProgressAsync(code)));
        Assert.Equal(CloudTransferResult.Done, _laptop.Await(receiving));

        // A new start reads the key from disk, which shows that the move was stored and not only
        // held in memory.
        _laptop.Start();
        Assert.Equal(account.PlayerId, _laptop.Game.Get<OnlineAccount>().PlayerId);
    }

    [Fact]
    public void AnAccountIsNotDeletedInTheMiddleOfABattle()
    {
        _desk.Start();
        var account = _desk.Game.Get<OnlineAccount>();
        account.IsPlaying = true;

        // The deletion is started but not awaited: it has to hold back for as long as IsPlaying is
        // set and go through once that is cleared.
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
        _desk.Begin();
        _desk.Apples = 5;
        server.Kill();
        _desk.Await(_desk.Sync.SyncNowAsync());
        Assert.Equal("Upload failed", _desk.Events[^1]);

        // The end of a run waits five seconds for the server, which on a busy machine may take longer for its first answer.
        server.StartAgain();
        // The old value shows that the earlier save survived the kill and that the 5 is still
        // missing. Reading it also gets a first answer out of the new process before the run ends.
        Assert.Equal(0, Meta.summary.apples);
        _desk.Quit();

        Assert.Equal(5, Meta.summary.apples);
    }

    [Fact]
    public void ASaveThatTheServerFindsTooLongLeavesTheLastOneThere()
    {
        _desk.Start();
        var seen = Cloud.Open;

        // 2 << 20 is 2,097,152 bytes. The server must refuse them as a whole and keep the previous
        // save byte for byte.
        var upload = _desk.Game.Get<ICloudSaveBackend>().SaveAsync(RandomNumberGenerator.GetBytes(2 << 20), default);

        Assert.Throws<OnlineException>(() => _desk.Await(upload));
        Assert.Equal(seen, Cloud.Open);
    }

    [Fact]
    public void AServerThatHangsHoldsUpTheEndForAFewSecondsAndCostsNothing()
    {
        _desk.Begin();
        _desk.Apples = 5;
        server.Freeze(true);
        var began = Environment.TickCount64;
        _desk.Quit();

        // The lower bound shows that the end did wait for the server, the upper one that it gave
        // up. The apples were kept on the device, so the next start uploads them.
        Assert.InRange(Environment.TickCount64 - began, 4_000, 12_000);
        server.Freeze(false);
        _desk.Start();
        Assert.Equal((5, CloudSyncStatus.Idle, 5), (_desk.Apples, _desk.Sync.Status, Meta.summary.apples));
    }
}
