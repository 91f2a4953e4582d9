using System.Buffers;
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Web;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Connection;

/// <summary>Where the server is: at the address in the settings, or on this computer.</summary>
public sealed class ServerAddress
{
    public const string PortKey = "Online.Port";

    private const int FingerprintLength = 32;

    private readonly Uri? _address;
    private bool _isAnother;

    public ServerAddress(ServiceAddresses addresses, StoredSettings settings)
    {
        var chosen = settings.GetString(ServiceAddresses.OnlineKey);
        IsChosen = chosen != "";
        LocalPort = settings.GetInt(PortKey, OnlineApi.DefaultPort);
        _address = IsChosen ? addresses.Online : new Uri($"http://127.0.0.1:{LocalPort}");
        Name = _address?.Authority ?? chosen;
        if (_address?.Fragment is not { Length: > 1 } fragment)
            return;

        Fingerprint = new byte[FingerprintLength];
        if (Convert.FromHexString(fragment.AsSpan(1), Fingerprint, out _, out var length) != OperationStatus.Done
            || length < FingerprintLength)
            _address = null;
    }

    /// <summary>Somebody runs it. Otherwise the game may start one for this computer.</summary>
    public bool IsChosen { get; }

    public int LocalPort { get; }

    /// <exception cref="FormatException">What stands in the settings is no address.</exception>
    public Uri Root => _address is null
        ? throw new FormatException(
            $"\"{ServiceAddresses.OnlineKey}\" in {StoredSettings.FileName} is no address like https://HOST:{OnlineApi.DefaultPort}")
        : new Uri(_address.GetLeftPart(UriPartial.Path));

    /// <summary>For people: without the certificate's fingerprint.</summary>
    public string Name { get; }

    /// <summary>There can be no server, or another one than is meant. Nothing gets better by waiting.</summary>
    public bool IsWrong => _address is null || _isAnother;

    /// <summary>The SHA-256 of the server's self-made certificate. Null when it has to have a real one.</summary>
    public byte[]? Fingerprint { get; }

    /// <summary>Which server this is, also after it has moved to another address with its certificate.</summary>
    public string Identity => Fingerprint is { } fingerprint ? Convert.ToHexString(fingerprint) : Name;

    /// <summary>Whether the server that has answered is the one that is meant.</summary>
    public bool Accepts(X509Certificate? certificate, SslPolicyErrors errors)
    {
        if (Fingerprint is { } expected)
        {
            _isAnother = certificate is null || !SHA256.HashData(certificate.GetRawCertData()).AsSpan().SequenceEqual(expected);
            return !_isAnother;
        }

        // One that has expired, or a clock that is wrong, is no mistake in the address.
        _isAnother = errors.HasFlag(SslPolicyErrors.RemoteCertificateNameMismatch);
        return errors == SslPolicyErrors.None;
    }
}
