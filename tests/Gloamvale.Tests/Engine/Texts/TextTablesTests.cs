/*
 * Checks how texts are looked up by language, how placeholders are filled and how a word's form
 * follows its number. The constructor writes a full English table and a German one with a single
 * entry, so a missing German text shows the fallback. TextTables gets the folder, settings and log
 * that all tests of the class set up the same way, and a second Open shows what was remembered.
 * Placeholders is also tested directly, with plain text and values.
 */
using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Tests.Engine.Texts;

public sealed class TextTablesTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly List<string> _errors = [];
    private readonly Log _log = new();
    private readonly StoredSettings _settings;

    public TextTablesTests()
    {
        _log.Written += entry => _errors.Add(entry.Text);
        // Handed to every TextTables that Open creates, which is how a remembered language passes
        // from one to the next.
        _settings = new StoredSettings(_folder.Path, _log);
        _folder.Write("Texts/en/Menu.json", """{ "PLAY": "Play", "QUIT": "Quit", "BAG": "{APPLES} of {0}, {PEARS}" }""");
        _folder.Write("Texts/de/Language.json", """{ "LANGUAGE_NAME": "German" }""");
        _folder.Write("Texts/de/Menu.json", """{ "PLAY": "Spielen" }""");
    }

    public void Dispose() => _folder.Dispose();

    private TextTables Open() => new(_folder["Texts"], _settings, _log);

    [Fact]
    public void TheLanguageChangesWhileRunningAndOnlyAChoiceIsRemembered()
    {
        var texts = Open();
        var seen = new List<string>();
        // Reads the text inside both events to pin their order: LanguageLoading still finds
        // "Play", and LanguageChanged already finds "Spielen". The refused "Thai" raises neither,
        // so only two texts are seen.
        texts.LanguageLoading += _ => seen.Add(texts.Get("PLAY"));
        texts.LanguageChanged += () => seen.Add(texts.Get("PLAY"));

        Assert.False(texts.SetLanguage("Thai"));
        Assert.True(texts.SetLanguage("German (Austria)", remember: false));
        Assert.Equal("de", texts.Match("German Standard (Austria)")?.Code);

        Assert.Equal(["Play", "Spielen"], seen);
        // QUIT is missing in German and comes from the English table; a key that no table has
        // comes back as itself.
        Assert.Equal(("Quit", "NOWHERE"), (texts.Get("QUIT"), texts.Get("NOWHERE")));
        // The German set with remember: false did not reach the settings, so a new instance starts
        // in English.
        Assert.Equal("en", Open().Language.Code);
        texts.SetLanguage("German");
        Assert.Equal("de", Open().Language.Code);
    }

    [Fact]
    public void ABrokenTableIsNamedAndTheOthersStillServe()
    {
        _folder.Write("Texts/en/Broken.json", "{ oops");

        Assert.Equal("Play", Open().Get("PLAY"));
        Assert.Contains("Broken.json", Assert.Single(_errors));
    }

    [Fact]
    public void ASourceFillsItsNamesUntilItIsRemoved()
    {
        var texts = Open();
        var apples = new Apples();
        texts.AddParameters(apples);
        // Apples answers null for PEARS, so that placeholder stays in the text, while {0} takes
        // the argument 10.
        Assert.Equal("3 of 10, {PEARS}", texts.Format("BAG", 10));

        texts.RemoveParameters(apples);
        Assert.Equal("{APPLES} of {0}, {PEARS}", texts.Get("BAG"));
    }

    /// <summary>
    /// What can't be filled stays as written: an index without a value, one too large for an int,
    /// an unclosed brace or empty braces. A format that the number doesn't know, as in {0:Q}, falls
    /// back to the plain number.
    /// </summary>
    [Theory]
    [InlineData("{0:00} and {1}", "07 and 1.5")]
    [InlineData("{2} {99999999999} {0", "{2} {99999999999} {0")]
    [InlineData("} {0:Q} {}", "} 7 {}")]
    public void PlaceholdersNeverThrow(string text, string expected) => Assert.Equal(expected, Placeholders.Fill(text, 7, 1.5));

    /// <summary>
    /// The letter after a number says which of the forms a to d is due. In Russian 21 takes the
    /// first like 1, but 11 takes the third like 5.
    /// </summary>
    [Theory]
    [InlineData("en", "1 apple, 2 apples, 5 apples, 1.5 apples")]
    [InlineData("ru", "1a 2b 5c 11c 21a 22b 112c 0c")]
    [InlineData("pl", "1a 2b 5c 12c 21c 22b 0c")]
    [InlineData("cs", "1a 4b 5c 21c 22c")]
    [InlineData("ro", "1a 0b 19b 20c 101b 120c")]
    [InlineData("ar", "1a 2b 3c 10c 11d 100d 103c")]
    [InlineData("fr", "0a 1a 2b")]
    [InlineData("ja", "1a 7b")]
    public void TheFormOfAWordFollowsItsNumberByTheRulesOfTheLanguage(string code, string expected)
    {
        _folder.Write($"Texts/{code}/Language.json", $$"""{ "LANGUAGE_NAME": "{{code}}" }""");
        var forms = code == "en" ? " apple| apples" : "a|b|c|d";
        var texts = Open();
        texts.SetLanguage(code == "en" ? "English" : code);

        Assert.All(expected.Split(code == "en" ? ", " : " "), counted =>
        {
            // Strips the word and keeps the number: "1.5 apples" gives 1.5 and "112c" gives 112.
            // The template "{0}{0:a|b|c|d}" then has to rebuild the whole piece from it.
            var number = decimal.Parse(counted.TrimEnd([.. "abcdples "]), CultureInfo.InvariantCulture);
            Assert.Equal(counted, Placeholders.FillFor(texts.Language, $"{{0}}{{0:{forms}}}", [number]));
        });
    }

    private sealed class Apples : ITextParameters
    {
        public string? GetParameterValue(string name) => name == "APPLES" ? "3" : null;
    }
}
