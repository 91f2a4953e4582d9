using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Core.Web;

/// <summary>The web services that the stored settings name. Without an address a service is never asked.</summary>
public sealed class ServiceAddresses(StoredSettings settings)
{
    public const string TimeKey = "Address.Time";
    public const string GeolocationKey = "Address.Geolocation";
    public const string ReachabilityKey = "Address.Reachability";

    /// <summary>May end in "#" and the fingerprint of the server's self-made certificate.</summary>
    public const string OnlineKey = "Address.Online";

    /// <summary>May also hold the path of a file.</summary>
    public const string RemoteConfigsKey = "Address.RemoteConfigs";

    public Uri? Time => Secure(TimeKey);
    public Uri? Geolocation => Secure(GeolocationKey);
    public Uri? Reachability => Secure(ReachabilityKey);
    public Uri? Online => Secure(OnlineKey);
    public Uri? RemoteConfigs => Secure(RemoteConfigsKey);

    public string? RemoteConfigsFile => settings.GetString(RemoteConfigsKey) is { Length: > 0 } path && !path.Contains("://") ? path : null;

    public static Uri Below(Uri service, string path) => new(service.AbsoluteUri.TrimEnd('/') + path);

    // Plain http is good enough only for a service on this very computer.
    private Uri? Secure(string key) =>
        Uri.TryCreate(settings.GetString(key), UriKind.Absolute, out var address)
        && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
            ? address
            : null;
}
