using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Battle.Menu;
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
    public void AnAddressThatIsNotSafeIsAMistakeAndNotThisComputer(string address)
    {
        Assert.Throws<FormatException>(() => Read(address).Root);
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, address));
        Assert.Contains("settings.json: Address.Online", game.Get<PvPMenuTexts>().Status("PvP/OFFLINE"));
    }

    [Theory]
    [InlineData("", SslPolicyErrors.RemoteCertificateNameMismatch, true)]
    [InlineData("", SslPolicyErrors.RemoteCertificateChainErrors, false)]
    [InlineData("#" + Fingerprint, SslPolicyErrors.None, true)]
    public void AnothersCertificateIsAMistakeInTheAddressAndAnExpiredOneIsNot(string end, SslPolicyErrors errors, bool isMistake)
    {
        using var key = ECDsa.Create();
        using var certificate = new CertificateRequest("CN=Gloamvale", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.UtcNow, DateTimeOffset.UtcNow.AddDays(1));
        var server = Read($"https://play.example/{end}");
        Assert.False(server.IsWrong);
        Assert.False(server.Accepts(certificate, errors));
        Assert.Equal(isMistake, server.IsWrong);

        var right = Read($"https://play.example/#{certificate.GetCertHashString(HashAlgorithmName.SHA256)}");
        Assert.True(right.Accepts(certificate, SslPolicyErrors.RemoteCertificateChainErrors));
        Assert.False(right.IsWrong);
    }
}
