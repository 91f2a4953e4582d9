using System.Text.RegularExpressions;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Scripting.Checks;

/// <summary>
/// Compares each language with English. A new English text must not stop anybody's work, so what a language still lacks is only a note;
/// what would show a player a lost gap, a broken tag or the wrong key is a mistake.
/// </summary>
public sealed partial class TranslationCheck : IContentCheck
{
    private const string PadSuffix = "_PAD";

    /// <summary>Names, signs and words that may be the same in another language.</summary>
    private static readonly HashSet<string> Shared =
    [
        "OK", "REC", "Mary", "Peter", "Agatha", "Brancy", "Mr Cao", "Cao", "Code",
        "Pause", "Normal", "Ha ha!", "Psst", "Magnet", "Katana", "{0} min",
        "ABCDEFGHIJKLMNOPQRSTUVWXYZ",
    ];

    public IEnumerable<string> InGame(Runtime runtime) =>
        from language in Translations(runtime)
        from fault in Faults(runtime.Texts.TermsOf(Language.English), runtime.Texts.TermsOf(language))
        select $"{language.Name}: {fault}";

    public IEnumerable<string> Notes(Runtime runtime)
    {
        var english = runtime.Texts.TermsOf(Language.English).Where(entry => !Gallery().IsMatch(entry.Key)).ToDictionary();
        foreach (var language in Translations(runtime))
        {
            var own = runtime.Texts.TermsOf(language);
            var same = own.Where(entry => entry.Value == english.GetValueOrDefault(entry.Key) && HasWords(entry.Value));
            if (english.Keys.Except(own.Keys).ToList() is { Count: > 0 } missing)
                yield return $"{language.Name} lacks {missing.Count} texts: {Listed(missing)}";
            if (same.Select(entry => entry.Key).ToList() is { Count: > 0 } untranslated)
                yield return $"{language.Name} has {untranslated.Count} texts in English: {Listed(untranslated)}";
        }
    }

    public static IEnumerable<string> Faults(IReadOnlyDictionary<string, string> english, IReadOnlyDictionary<string, string> own)
    {
        foreach (var (term, text) in own)
        {
            if (!english.TryGetValue(term, out var original))
            {
                yield return $"{term} is no term.";
                continue;
            }

            var (here, there) = (Marks(text), Marks(original));
            if (!here.SetEquals(there))
                yield return $"{term} differs from English in {string.Join(", ", here.Except(there).Concat(there.Except(here)))}.";

            // A single letter more may be a word, as E and O are in some languages.
            var namesKeys = term.EndsWith(PadSuffix, StringComparison.Ordinal) || english.ContainsKey(term + PadSuffix);
            if (namesKeys && Keys(original).Except(Keys(text)).ToList() is { Count: > 0 } lost)
                yield return $"{term} doesn't name {string.Join(", ", lost)}.";
        }
    }

    private static IEnumerable<Language> Translations(Runtime runtime) =>
        runtime.Texts.Languages.Where(language => language != Language.English);

    private static bool HasWords(string text) => !Shared.Contains(text) && Placeholder().Replace(text, "").Any(char.IsLetter);

    private static string Listed(List<string> terms) => string.Join(", ", terms.Take(12)) + (terms.Count > 12 ? ", ..." : "");

    private static HashSet<string> Marks(string text) =>
        [.. Placeholder().Matches(text).Concat(Tag().Matches(text)).Select(mark => mark.Value)];

    private static IEnumerable<string> Keys(string text) => Key().Matches(text).Select(key => key.Value);

    // Only developers see those.
    [GeneratedRegex("^(GALLERY|Gallery|QUEST_9[0-9][0-9])")]
    private static partial Regex Gallery();

    [GeneratedRegex(@"\{\w+")]
    private static partial Regex Placeholder();

    [GeneratedRegex("</?[a-z][^>]*>")]
    private static partial Regex Tag();

    // Not A, which is also a word.
    [GeneratedRegex(@"(?<![\w-[\u0250-\uFFFF]])([B-Z]|[LR][BT])(?![\w-[\u0250-\uFFFF]])")]
    private static partial Regex Key();
}
