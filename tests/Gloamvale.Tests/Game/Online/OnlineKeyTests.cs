using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Online.Account;

namespace Gloamvale.Tests.Game.Online;

public sealed class OnlineKeyTests
{
    [Fact]
    public void EachServerKnowsTheDeviceByAnotherSecretAndAlwaysByTheSame()
    {
        using var folder = new TempFolder();
        var first = new OnlineKey(new StorageRoots(folder.Path, ""));
        var next = new OnlineKey(new StorageRoots(folder.Path, ""));

        Assert.Equal(first.SecretFor("home"), next.SecretFor("home"));
        Assert.NotEqual(first.SecretFor("home"), first.SecretFor("elsewhere"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(folder[OnlineKey.FileName]));
    }

    [Fact]
    public void ADamagedKeyIsReplacedAndKept()
    {
        using var folder = new TempFolder();
        folder.Write(OnlineKey.FileName, "cut");
        var key = new OnlineKey(new StorageRoots(folder.Path, ""));

        Assert.Equal(key.SecretFor("home"), key.SecretFor("home"));
        Assert.Equal("cut", File.ReadAllText(folder[OnlineKey.FileName + ".damaged"]));
    }
}
