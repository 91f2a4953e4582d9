using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Online.Connection;

namespace Gloamvale.Tests.Game.Online;

public sealed class ServerAddressTests
{
    private const string Fingerprint = "00112233445566778899AABBCCDDEEFF00112233445566778899AABBCCDDEEFF";

    private static ServerAddress Read(string address)
    {
        using var folder = new TempFolder();
        var settings = new StoredSettings(folder.Path, new Log());
        settings.SetString(ServiceAddresses.OnlineKey, address);
        return new ServerAddress(new ServiceAddresses(settings), settings);
    }

    [Theory]
    [InlineData("", "http://127.0.0.1:47700/", false)]
    [InlineData("http://127.0.0.1:5000", "http://127.0.0.1:5000/", true)]
    [InlineData("https://play.example/gloamvale", "https://play.example/gloamvale", true)]
    [InlineData("https://play.example:47700/#" + Fingerprint, "https://play.example:47700/", true)]
    public void WithoutAnAddressTheGameTalksToThisComputerAlone(string address, string root, bool isChosen)
    {
        var server = Read(address);

        Assert.Equal((root, isChosen), (server.Root.AbsoluteUri, server.IsChosen));
        Assert.Equal(address.Contains('#'), server.Fingerprint is not null);
    }

    [Theory]
    [InlineData("http://play.example")]
    [InlineData("play.example")]
    [InlineData("https://play.example/#0011")]
    [InlineData("https://play.example/#" + "no fingerprint at all, though as long as one, which is 64 letters")]
    public void AnAddressThatIsNotSafeIsAMistakeAndNotThisComputer(string address) =>
        Assert.Throws<FormatException>(() => Read(address).Root);
}
