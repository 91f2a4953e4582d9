using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Gloamvale.Server;

/// <summary>A certificate made by the server itself; games know it by the fingerprint in the address that they are given.</summary>
internal static class OwnCertificate
{
    private static readonly TimeSpan Life = TimeSpan.FromDays(3650);

    public static X509Certificate2 Load(ServerSettings settings, TimeProvider time)
    {
        if (settings.Certificate is { } configured)
            return Usable(X509Certificate2.CreateFromPemFile(configured, settings.CertificateKey));

        var file = Path.Combine(settings.Data, "certificate.pem");
        if (!File.Exists(file))
            Write(file, Make(time));
        return Usable(X509Certificate2.CreateFromPemFile(file));
    }

    public static string Fingerprint(X509Certificate2 certificate) => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <summary>All on which other computers may reach this one.</summary>
    public static IPAddress[] Addresses() =>
    [
        .. from card in NetworkInterface.GetAllNetworkInterfaces()
           where card.OperationalStatus == OperationalStatus.Up
           from own in card.GetIPProperties().UnicastAddresses
           where !IPAddress.IsLoopback(own.Address) && !own.Address.IsIPv6LinkLocal
           orderby own.Address.AddressFamily == AddressFamily.InterNetworkV6
           select own.Address,
    ];

    private static string Make(TimeProvider time)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Gloamvale", key, HashAlgorithmName.SHA256);
        using var certificate = request.CreateSelfSigned(time.GetUtcNow().AddDays(-1), time.GetUtcNow() + Life);
        return $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n";
    }

    private static void Write(string file, string text)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var writer = new StreamWriter(file, options);
        writer.Write(text);
    }

    /// <summary>Windows can't serve with a key that was only read from text.</summary>
    private static X509Certificate2 Usable(X509Certificate2 certificate) =>
        OperatingSystem.IsWindows() ? X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pfx), null) : certificate;
}
