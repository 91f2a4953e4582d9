using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Game.Core.Util;

/// <summary>Keeps the current language's extra font loaded. Where the content has none, the system's fonts serve.</summary>
/// <param name="fontKeys">By language code.</param>
public sealed class LocalizationFontAssetManager(IReadOnlyDictionary<string, string> fontKeys, Runtime runtime)
    : IInitializable, IDisposable
{
    /// <summary>Small ones, since the languages' own names are always in their scripts.</summary>
    private FallbackFont[] _nameFonts = [];
    private string? _loadedKey;

    public void Initialize()
    {
        runtime.Interface.Fonts.Fallbacks = _nameFonts =
            [.. Const.LanguageNameFonts.Where(runtime.Content.Has<FallbackFont>).Select(key => runtime.Content.Require<FallbackFont>(key))];
        runtime.Texts.LanguageLoading += Follow;
        Follow(runtime.Texts.Language);
    }

    public void Dispose() => runtime.Texts.LanguageLoading -= Follow;

    private void Follow(Language language)
    {
        var key = fontKeys.GetValueOrDefault(language.Code);
        if (key == _loadedKey)
            return;

        var content = runtime.Content;
        if (_loadedKey is not null)
            content.Unload<FallbackFont>(_loadedKey);
        _loadedKey = key;
        runtime.Interface.Fonts.Fallbacks = key is not null && content.Has<FallbackFont>(key)
            ? [content.Require<FallbackFont>(key), .. _nameFonts]
            : _nameFonts;
    }
}
