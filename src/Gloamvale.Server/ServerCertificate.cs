using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Gloamvale.Server;

/// <summary>The certificate from the settings, or one that the server has made for itself.</summary>
internal static class ServerCertificate
{
    private static readonly TimeSpan Life = TimeSpan.FromDays(3650);

    public static X509Certificate2 Load(ServerSettings settings, TimeProvider time)
    {
        if (settings.Certificate is { } configured)
            return Usable(X509Certificate2.CreateFromPemFile(configured, settings.CertificateKey));

        var file = Path.Combine(settings.Data, "certificate.pem");
        if (!File.Exists(file))
            Write(file, Make(time));
        try
        {
            return Usable(X509Certificate2.CreateFromPemFile(file));
        }
        catch (CryptographicException)
        {
            // Half of one is of no use to anybody. Players need the new fingerprint, which the start prints.
            File.Move(file, file + ".damaged", overwrite: true);
            Write(file, Make(time));
            return Usable(X509Certificate2.CreateFromPemFile(file));
        }
    }

    private static string Make(TimeProvider time)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Gloamvale", key, HashAlgorithmName.SHA256);
        using var certificate = request.CreateSelfSigned(time.GetUtcNow().AddDays(-1), time.GetUtcNow() + Life);
        return $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n";
    }

    /// <summary>Whole or not at all.</summary>
    private static void Write(string file, string text)
    {
        var draft = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var writer = new StreamWriter(draft, options))
            writer.Write(text);
        File.Move(draft, file);
    }

    /// <summary>Windows can't serve with a key that was only read from text.</summary>
    private static X509Certificate2 Usable(X509Certificate2 certificate) =>
        OperatingSystem.IsWindows() ? X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pfx), null) : certificate;
}
