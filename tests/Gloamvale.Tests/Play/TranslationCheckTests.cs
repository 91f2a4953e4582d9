/*
 * Tests the checkers of translated texts. TranslationCheck compares a text with its English
 * source, WordingCheck.Faults judges it by the language code alone, and WordingCheck.NotesOn
 * compares wordings across whole tables. In both theories a text counts as right when the checker
 * yields no fault at all.
 */
using Gloamvale.Scripting.Checks;

namespace Gloamvale.Tests.Play;

public sealed class TranslationCheckTests
{
    /// <summary>
    /// USE and USE_PAD differ only in the key, E or X, so one German text passes for the first and
    /// fails for the second. The B in TUNE is a musical note and may become H.
    /// </summary>
    private static readonly Dictionary<string, string> English = new()
    {
        ["JUMP"] = "Jump {0} times",
        ["SKIP"] = "Hold <b>Space</b>",
        ["USE"] = "A note: press E",
        ["USE_PAD"] = "A note: press X",
        ["TUNE"] = "It's in B flat",
    };

    [Theory]
    [InlineData("JUMP", "Spring {0:Mal|Male}", true)]
    [InlineData("JUMP", "Spring", false)]
    [InlineData("SKIP", "Halte <b>Leertaste</b>", true)]
    [InlineData("SKIP", "Halte <b>Leertaste", false)]
    [InlineData("USE", "Drück E: ein Zettel", true)]
    [InlineData("USE_PAD", "Drück E: ein Zettel", false)]
    [InlineData("TUNE", "Es ist in H", true)]
    [InlineData("GONE", "Weg", false)]
    public void ATranslationMustKeepPlaceholdersTagsAndKeys(string term, string text, bool isRight) =>
        Assert.Equal(isRight, !TranslationCheck.Faults(English, new Dictionary<string, string> { [term] = text }).Any());

    /// <summary>
    /// French needs the no-break space before the question mark, German does not. The Arabic dual
    /// already says "two", so it is a fault only where {0} also writes the number in front.
    /// </summary>
    [Theory]
    [InlineData("fr", "Quoi\u00a0?", true)]
    [InlineData("fr", "Quoi ?", false)]
    [InlineData("de", "Was ?", true)]
    [InlineData("ar", "{0} {0:مرة|مرة|مرات|مرة}", true)]
    [InlineData("ar", "{0} {0:مرة|مرتين|مرات|مرة}", false)]
    [InlineData("ar", "{0:مرة|مرتين|مرات|مرة}", true)]
    public void PunctuationAndPluralFormsFollowTheRulesOfTheLanguage(string code, string text, bool isRight) =>
        Assert.Equal(isRight, !WordingCheck.Faults(code, text).Any());

    [Fact]
    public void TheCheckNotesOneWordForTwoButtonsAndTwoWordsForOne()
    {
        // RATTLE gets the same translation as SHOCK and SHAKE but sits in another table, so the
        // expected note leaves it out.
        Dictionary<string, IReadOnlyDictionary<string, string>> english = new()
        {
            ["Hud"] = new Dictionary<string, string> { ["SHOCK"] = "Shock", ["SHAKE"] = "Shake", ["DROP"] = "Drop", ["PUT"] = "Drop" },
            ["Shop"] = new Dictionary<string, string> { ["RATTLE"] = "Rattle" },
        };
        Dictionary<string, string> own = new()
        {
            ["SHOCK"] = "Rüttle",
            ["SHAKE"] = "Rüttle",
            ["RATTLE"] = "Rüttle",
            ["DROP"] = "Leg's hin",
            ["PUT"] = "Wirf’s weg",
        };
        Assert.Equal(
            [
                "says \"Rüttle\" for \"Shock\", \"Shake\"", "says \"Leg's hin\", \"Wirf’s weg\" for \"Drop\"",
                "mixes straight and curly marks: \"PUT\"",
            ],
            WordingCheck.NotesOn(english, own));
    }
}
