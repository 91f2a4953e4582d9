/*
 * Finds wording problems by patterns and comparisons. InGame runs Faults on each text of each
 * language, English included, and the language's code picks the pattern. Notes holds the other
 * languages against the English tables by way of NotesOn. Both helpers return phrases without a
 * subject, and their callers put the language's name in front.
 */
using System.Text.RegularExpressions;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Scripting.Checks;

/// <summary>What a machine can see of a translation's wording. A reader of the language decides what to make of the notes.</summary>
public sealed partial class WordingCheck : IContentCheck
{
    /// <summary>Two short texts of one table lie side by side on the screen; longer ones tell themselves apart.</summary>
    private const int Short = 30;

    public IEnumerable<string> InGame(Runtime runtime) =>
        from language in runtime.Texts.Languages
        from entry in runtime.Texts.TermsOf(language)
        from fault in Faults(language.Code, entry.Value)
        select $"{language.Name}: {entry.Key} {fault}.";

    public IEnumerable<string> Notes(Runtime runtime)
    {
        var english = runtime.Texts.TablesOf(Language.English);
        return runtime.Texts.Languages.Where(language => language != Language.English).SelectMany(language =>
            NotesOn(english, runtime.Texts.TermsOf(language)).Select(note => $"{language.Name} {note}"));
    }

    public static IEnumerable<string> Faults(string code, string text)
    {
        if (code == "fr" && SpaceThatBreaks().IsMatch(text))
            yield return "may break the line before a sign: it wants a no-break space";
        if (code == "ar" && CountedDual().IsMatch(text))
            yield return "counts a dual, which says two already";
    }

    public static IEnumerable<string> NotesOn(
        IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> english, IReadOnlyDictionary<string, string> own)
    {
        // Each table is compared by itself, so a word that means two things in two tables is no
        // clash.
        foreach (var table in english.Values)
        {
            // The English length decides, 30 included. Terms that the language lacks are dropped
            // here, so the lookup of the own text can't fail.
            var pairs = table.Where(entry => entry.Value.Length <= Short && own.ContainsKey(entry.Key))
                .Select(entry => (English: entry.Value, Own: own[entry.Key])).ToList();
            // Different English texts with one translation: if "Close" and "Shut" are both
            // "Fermer", the note is: says "Fermer" for "Close", "Shut".
            foreach (var same in pairs.GroupBy(pair => pair.Own, StringComparer.OrdinalIgnoreCase)
                .Where(group => Several(group, pair => pair.English)))
                yield return $"says \"{same.Key}\" for {Listed(same.Select(pair => pair.English))}";
            // The other way round: one English text with several translations.
            foreach (var same in pairs.GroupBy(pair => pair.English, StringComparer.OrdinalIgnoreCase)
                .Where(group => Several(group, pair => pair.Own)))
                yield return $"says {Listed(same.Select(pair => pair.Own))} for \"{same.Key}\"";
        }

        var straight = own.Where(entry => StraightMark().IsMatch(entry.Value)).Select(entry => entry.Key).ToList();
        var curly = own.Where(entry => CurlyMark().IsMatch(entry.Value)).Select(entry => entry.Key).ToList();
        // The rarer kind is listed as the exception, the curly one on a tie. If only one kind
        // occurs, the other list is empty and there is no note.
        var fewer = straight.Count < curly.Count ? straight : curly;
        if (fewer.Count > 0)
            yield return $"mixes straight and curly marks: {Listed(fewer.Take(6))}";
    }

    /// <summary>
    /// True as soon as a second distinct text turns up. Case is ignored, so "Close" and "CLOSE"
    /// count as one.
    /// </summary>
    private static bool Several<T>(IEnumerable<T> group, Func<T, string> text) =>
        group.Select(text).Distinct(StringComparer.OrdinalIgnoreCase).Skip(1).Any();

    private static string Listed(IEnumerable<string> texts) => string.Join(", ", texts.Distinct().Select(text => $"\"{text}\""));

    [GeneratedRegex(" [!?:;»]|« ")]
    private static partial Regex SpaceThatBreaks();

    /// <summary>
    /// A number followed by a choice on the same number, whose second form has a dual ending and is
    /// followed by a further form.
    /// </summary>
    [GeneratedRegex(@"\{0\} \{0:[^|}]*\|[^|}]*(ين|ان)\|")]
    private static partial Regex CountedDual();

    /// <summary>
    /// Only a mark that touches a letter counts, as in "don't"; one between digits or spaces does
    /// not.
    /// </summary>
    [GeneratedRegex(@"(?<=\p{L})'|'(?=\p{L})")]
    private static partial Regex StraightMark();

    [GeneratedRegex("[’‘]")]
    private static partial Regex CurlyMark();
}
