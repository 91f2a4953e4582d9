using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Online.Account;

namespace Gloamvale.Tests.Game.Online;

public sealed class OnlineKeyTests
{
    private static OnlineKey Open(TempFolder folder) =>
        new(new StorageRoots(folder.Path, ""), new StoredSettings(folder.Path, new Log()));

    [Fact]
    public void EachServerKnowsTheDeviceByAnotherSecretAndAlwaysByTheSame()
    {
        using var folder = new TempFolder();
        var first = Open(folder);
        var next = Open(folder);

        Assert.Equal(first.SecretFor("home"), next.SecretFor("home"));
        Assert.NotEqual(first.SecretFor("home"), first.SecretFor("elsewhere"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(folder[OnlineKey.FileName]));
    }

    [Fact]
    public void WhoseKeyIsGoneIsToldButNotWhoNeverHadOne()
    {
        using var folder = new TempFolder();
        var settings = new StoredSettings(folder.Path, new Log());
        foreach (var expected in (bool[])[false, true])
        {
            var key = new OnlineKey(new StorageRoots(folder.Path, ""), settings);
            key.SecretFor("home");
            Assert.Equal(expected, key.IsLossUntold);
            File.Delete(key.FilePath);
        }
    }

    [Fact]
    public void ADamagedKeyIsReplacedAndKept()
    {
        using var folder = new TempFolder();
        folder.Write(OnlineKey.FileName, "cut");
        var key = Open(folder);
        key.SecretFor("home");
        Assert.True(key.IsLossUntold);

        Assert.Equal(key.SecretFor("home"), key.SecretFor("home"));
        Assert.Equal("cut", File.ReadAllText(folder[OnlineKey.FileName + ".damaged"]));
    }
}
