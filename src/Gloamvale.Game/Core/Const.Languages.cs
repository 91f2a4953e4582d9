namespace Gloamvale.Game.Core;

public static partial class Const
{
    /// <summary>Each language's name in the text tables and its own name for itself, in the order of the language list.</summary>
    public static readonly IReadOnlyList<(string Name, string Shown)> Languages =
    [
        ("English", "English"),
        ("Russian", "Русский"),
        ("Turkish", "Türkçe"),
        ("Spanish", "Español"),
        ("Portuguese", "Português"),
        ("Italian", "Italiano"),
        ("French (France)", "Français"),
        ("German", "Deutsch"),
        ("Chinese (Simplified)", "中文"),
        ("Ukrainian", "Українська"),
        ("Japanese", "日本語"),
        ("Czech", "Česky"),
        ("Danish", "Dansk"),
        ("Finnish", "Suomi"),
        ("Indonesian", "Bahasa Indonesia"),
        ("Korean", "한국어"),
        ("Norwegian", "Norsk"),
        ("Dutch", "Nederlands"),
        ("Polish", "Polski"),
        ("Swedish", "Svenska"),
        ("Arabic", "العربية"),
        ("Vietnamese", "Tiếng Việt"),
        ("Persian", "فارسی"),
        ("Azerbaijani", "Azərbaycanca"),
        ("Romanian", "Română"),
        ("Serbian", "Srpski / Hrvatski"),
        ("Greek", "Ελληνικά"),
        ("Georgian", "ქართული"),
        ("Thai", "ไทย"),
    ];

    /// <summary>The extra font of each language whose script the packaged font may lack, by language code.</summary>
    public static readonly IReadOnlyDictionary<string, string> LocalizationFontAssetMap = new Dictionary<string, string>
    {
        ["ar"] = "Fonts/ar_main",
        ["zh-CN"] = "Fonts/cn_main",
        ["ja"] = "Fonts/ja_main",
        ["ko"] = "Fonts/ko_main",
        ["vi"] = "Fonts/vi_main",
        ["fa"] = "Fonts/fa_main",
        ["el"] = "Fonts/el_main",
        ["ka"] = "Fonts/ka_main",
        ["th"] = "Fonts/th_main",
    };

    /// <summary>What the list above needs for names in other scripts.</summary>
    public static readonly IReadOnlyList<string> LanguageNameFonts =
        ["Fonts/names_ar", "Fonts/names_cjk", "Fonts/names_ka", "Fonts/names_th"];
}
