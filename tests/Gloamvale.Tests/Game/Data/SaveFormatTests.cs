using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Data;

public sealed class SaveFormatTests : IDisposable
{
    private readonly SaveFiles _saves = new();

    public void Dispose() => _saves.Dispose();

    private static ILocalDataProvider Files(TestRuntime test) => test.Runtime.Project.Resolve<ILocalDataProvider>();

    [Fact]
    public void AFileIsTheMagicTheKindAndTheEncryptedJson()
    {
        using var test = _saves.Start();
        var record = new DataContainer<Gems> { containers = [new() { id = 7, data = new Gems { count = 2 } }] };
        Files(test).Save(record, PathType.Persistent, "0");

        var file = File.ReadAllBytes(_saves["DataContainer[Gems]0"]);
        var passPhrase = File.ReadAllText(_saves.Folder[DeviceId.FileName]).Split(' ')[0];
        var salt = "6c0a3e91d47b25f8"u8.ToArray();
        using var aes = Aes.Create();
        aes.Key = Rfc2898DeriveBytes.Pbkdf2(passPhrase, salt, 1000, HashAlgorithmName.SHA1, 32);

        Assert.Equal("Vorn Group Data\0"u8, file.AsSpan(0, 16));
        Assert.Equal("""{"containers":[{"id":7,"data":{"count":2}}]}""", Encoding.UTF8.GetString(aes.DecryptCbc(file[16..], salt)));
        Assert.DoesNotContain(passPhrase, test.Runtime.Project.Resolve<DeviceId>().GetId());
    }

    [Theory]
    [InlineData("")]
    [InlineData("Vorn Group Data")]
    [InlineData("Vorn Group Data\00123456789abcdef")]
    [InlineData("{\"count\":5} and some more words")]
    public void AFileWithoutARecordIsMovedAsideAndNotDeleted(string content)
    {
        _saves.Folder.Write("AppData/Gems.data", content);
        using var test = _saves.Start();

        Assert.ThrowsAny<Exception>(() => Files(test).Load<Gems>(PathType.Persistent));

        Assert.False(File.Exists(_saves["Gems"]));
        Assert.Equal(content, File.ReadAllText(Assert.Single(_saves.SetAside)));
    }

    [Theory]
    [InlineData(DeviceId.FileName, null)]
    [InlineData(DeviceId.FileName, "0123456789abcdef0123456789abcdef 0123456789abcdef0123456789abcdef")]
    [InlineData(StoredSettings.FileName, "{ broken")]
    public void SavesOutliveTheLossOfEitherCopyOfTheDeviceId(string file, string? content)
    {
        using (var first = _saves.Start())
            Files(first).Save(new Gems { count = 5 }, PathType.Persistent);
        File.Delete(_saves.Folder[file]);
        if (content is not null)
            _saves.Folder.Write(file, content);

        using var second = _saves.Start();

        Assert.Equal(5, Files(second).Load<Gems>(PathType.Persistent).count);
    }

    [Fact]
    [MayLog("is denied")]
    public void ADeviceIdThatFoundNoRoomAtTheFirstStartIsWrittenLater()
    {
        var obstacles = Array.ConvertAll(
            [DeviceId.FileName, StoredSettings.FileName], name => Directory.CreateDirectory(_saves.Folder[name + SafeFile.DraftExtension]));
        using (var first = _saves.Start())
        {
            obstacles[0].Delete();
            Files(first).Save(new Gems { count = 5 }, PathType.Persistent);
        }

        using var second = _saves.Start();

        Assert.Equal(5, Files(second).Load<Gems>(PathType.Persistent).count);
    }

    [Fact]
    [MayLog("device.id")]
    public void ALockedDeviceIdWithoutASpareStopsTheStartAndIsNotReplaced()
    {
        using (var first = _saves.Start())
            Files(first).Save(new Gems { count = 5 }, PathType.Persistent);
        File.Delete(_saves.Folder[StoredSettings.FileName]);

        using (File.Open(_saves.Folder[DeviceId.FileName], FileMode.Open, FileAccess.Read, FileShare.None))
        using (var blocked = new TestRuntime(_saves.Folder.Path))
        {
            Assert.Throws<IOException>(() => GameSetup.Start(blocked.Runtime));
            blocked.TakeExceptions();
        }

        using var next = _saves.Start();
        Assert.Equal(5, Files(next).Load<Gems>(PathType.Persistent).count);
    }

    [Fact]
    public void AUserIdIsReadBackAndUnlocksWhatWasSavedUnderIt()
    {
        using (var first = _saves.Start())
        {
            first.Runtime.Project.Create<DBHolder>().SetUserId("mary");
            Files(first).Save(new Gems { count = 5 }, PathType.Persistent);
        }

        using var second = _saves.Start();

        Assert.Equal("mary", second.Runtime.Project.Create<DBHolder>().GetUserId());
        Assert.Equal(5, Files(second).Load<Gems>(PathType.Persistent).count);
        Assert.Equal((byte)PassPhraseType.UserId, File.ReadAllBytes(_saves["Gems"])[15]);
    }
}
