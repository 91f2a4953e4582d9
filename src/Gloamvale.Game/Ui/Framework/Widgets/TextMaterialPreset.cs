using Gloamvale.Engine.Interface.Typography;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>
/// Gives the label on its object another style in some languages, by language code: a thinner outline for a dense script.
/// </summary>
public sealed class TextMaterialPreset(IReadOnlyDictionary<string, TextStyle> presets) : Component
{
    private TextStyle? _defaultPreset;

    public void SetMaterialPreset(string languageCode)
    {
        var label = Object.Require<Label>();
        _defaultPreset ??= label.Style;
        label.Style = presets.GetValueOrDefault(languageCode, _defaultPreset);
    }

    protected override void OnEnable()
    {
        FollowLanguage();
        Runtime.Texts.LanguageChanged += FollowLanguage;
    }

    protected override void OnDisable() => Runtime.Texts.LanguageChanged -= FollowLanguage;

    private void FollowLanguage() => SetMaterialPreset(Runtime.Texts.Language.Code);
}
