using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Core.Web;

/// <summary>The pages that the game links to, from stored settings such as "Link.PrivacyPolicy".</summary>
public sealed class UrlHelper(StoredSettings settings, IDesktop desktop)
{
    public static string KeyOf(SocialNetworks page) => $"Link.{page}";

    /// <summary>Null unless an https address is set.</summary>
    public string? Get(SocialNetworks page) =>
        WebLinks.TryParse(settings.GetString(KeyOf(page)), out var link) && link.StartsWith("https:", StringComparison.Ordinal)
            ? link
            : null;

    public string? GetRateUsUrl() => Get(SocialNetworks.Store);

    public bool Has(SocialNetworks page) => Get(page) is not null;

    public bool Open(SocialNetworks page) => Get(page) is { } link && desktop.OpenLink(link);
}
