using Gloamvale.Engine.Storage;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Game.Core.Util;

/// <summary>Chooses the language before the first scene: the player's own choice, else the computer's, else English.</summary>
public static class StartupLanguage
{
    public const string Fallback = "English";

    private static readonly IReadOnlyDictionary<string, string> Aliases = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase)
    {
        ["Croatian"] = "Serbian",
        ["Bosnian"] = "Serbian",
        ["Montenegrin"] = "Serbian",
        ["SerboCroatian"] = "Serbian",
    };

    public static void Apply(TextTables texts, StoredSettings settings)
    {
        // Not remembered, so that the game follows the computer until the player picks a language.
        if (texts.Match(settings.GetString(TextTables.SavedLanguageKey)) is null)
            texts.SetLanguage(Resolve(TextTables.DeviceLanguage, name => texts.Match(name)?.Name), remember: false);
    }

    public static string Resolve(string? deviceLanguage, Func<string, string?> findSupported)
    {
        if (string.IsNullOrEmpty(deviceLanguage))
            return Fallback;
        if (findSupported(deviceLanguage) is { Length: > 0 } direct)
            return direct;
        return Aliases.TryGetValue(BaseName(deviceLanguage), out var alias) && findSupported(alias) is { Length: > 0 } related
            ? related
            : Fallback;
    }

    /// <summary>"French (France)" gives "French".</summary>
    public static string BaseName(string? language)
    {
        language ??= "";
        var end = language.IndexOfAny(['(', '/']);
        return (end > 0 ? language[..end] : language).Trim();
    }
}
