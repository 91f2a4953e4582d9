/*
 * Checks text from markup to finished label: RichText takes tags out, TextBlock breaks and
 * balances lines, WritingDirection puts glyphs in the order they are seen, and Label fits its size
 * and follows terms. The tests of parsing and breaking use these types directly with a FontSet,
 * while those of labels go through a TestRuntime. Widths given to TextBlock and FontSet are in
 * units of the font size, so a full-width character takes about 1.
 */
using Gloamvale.Engine.Interface.Typography;
using SkiaSharp;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class TextTests
{
    /// <summary>
    /// A tag with an unknown name or value stays as text, as does a lone bracket. A closing tag
    /// with nothing to close is still taken out, and a Windows line end becomes a single \n.
    /// </summary>
    [Theory]
    [InlineData("<b>Run</b> <color=red>now</color><color=#00FF0080>!</color>", "Run now!")]
    [InlineData("1 < 2 > 0 <i> <color=nonsense> <", "1 < 2 > 0 <i> <color=nonsense> <")]
    [InlineData("</color></b>a\r\nb", "a\nb")]
    public void KnownTagsAreTakenOutAndEverythingElseStays(string source, string shown) =>
        Assert.Equal(shown, RichText.Parse(source).Characters);

    [Fact]
    public void ColoursNest()
    {
        // Markup has one entry for each character left, here a, b, c and d. The last two digits of
        // the colour are its alpha, and closing a colour returns to the one around it, or to null
        // when there is none.
        var markup = RichText.Parse("<color=red>a<color=#0000FF80><b>b</b></color>c</color>d").Markup;

        Assert.Equal([SKColors.Red, SKColors.Blue.WithAlpha(0x80), SKColors.Red, null], markup.Select(m => m.Color));
        Assert.Equal([false, true, false, false], markup.Select(m => m.Bold));
    }

    /// <summary>
    /// A space at a break is dropped, but a hyphen or zero-width space stays at the end of its
    /// line. A comma may not begin a line, so 庭 moves down with it although two would fit in 2.1. A
    /// word too wide is cut between letters, and even at width 0 each line takes one. The first
    /// word sets the direction of the line; numbers keep their digits in order within Hebrew.
    /// </summary>
    [Theory]
    [InlineData("one two three", 4.5f, "one two|three")]
    [InlineData("one\n\ntwo", 100, "one||two")]
    [InlineData("well-known", 4, "well-|known")]
    [InlineData("กขค\u200Bงจฉ", 2.9f, "กขค\u200B|งจฉ")]
    [InlineData("庭庭, 庭庭", 2.1f, "庭|庭,|庭庭")]
    [InlineData("mmmmm", 1.9f, "mm|mm|m")]
    [InlineData("ab", 0, "a|b")]
    [InlineData("go אבג 12 דה!", 100, "go הד 12 גבא!")]
    [InlineData("אב go 1.5!", 100, "!go 1.5 בא")]
    public void LinesBreakAndRunAsTheyAreRead(string text, float width, string expected)
    {
        // The machine may have no font for these letters.
        using var fonts = new FontSet { Fallbacks = [ContentFont("th_main.ttf"), ContentFont("ja_main.otf")] };
        var block = new TextBlock();
        block.Set(RichText.Parse(text), TextStyle.Plain, fonts);

        block.Wrap(width);

        // Reorder works in place, so each line is copied first and the block keeps its reading
        // order.
        var lines = Enumerable.Range(0, block.LineCount).Select(i => block.Line(i).ToArray()).ToList();
        lines.ForEach(line => WritingDirection.Reorder(line));
        Assert.Equal(expected, string.Join('|', lines.Select(line => string.Concat(line.Select(glyph => glyph.Character)))));
    }

    /// <summary>
    /// The limit is a width and not a count: nineteen Latin letters and spaces fit into 12, but
    /// only twelve characters of full width do.
    /// </summary>
    [Theory]
    [InlineData("Marmaduke the Third", "Marmaduke the Third")]
    [InlineData("庭庭庭庭庭庭庭庭庭庭庭庭庭", "庭庭庭庭庭庭庭庭庭庭庭庭")]
    [InlineData("", "")]
    public void ALineIsCutByItsWidth(string text, string expected)
    {
        using var fonts = new FontSet { Fallbacks = [ContentFont("ja_main.otf")] };

        Assert.Equal(expected, fonts.Cut(text, 12));
    }

    /// <summary>
    /// Filling lines one by one would leave "dd" alone on the last. Balance evens out each
    /// paragraph by itself and adds no line to a text that fits on one.
    /// </summary>
    [Theory]
    [InlineData("aaaa bbbb cccc dd", "aaaa bbbb|cccc dd")]
    [InlineData("one\naaaa bbbb cccc dd", "one|aaaa bbbb|cccc dd")]
    [InlineData("aa bb", "aa bb")]
    public void BalancedLinesLeaveNoLastWordAlone(string text, string expected)
    {
        using var fonts = new FontSet();
        var block = new TextBlock();
        block.Set(RichText.Parse(text), TextStyle.Plain, fonts);
        block.Wrap(8.5f);

        // Works on the lines that Wrap has made, so it has to come after it.
        block.Balance();

        Assert.Equal(expected, string.Join('|', Enumerable.Range(0, block.LineCount)
            .Select(i => string.Concat(block.Line(i).ToArray().Select(glyph => glyph.Character)))));
    }

    [Fact]
    public void ThePackagedFontHasLatinCyrillicGreekAndVietnameseInEveryWeight()
    {
        foreach (var weight in Enum.GetValues<FontWeight>())
        {
            using var face = new FontFace(PackagedFont.Load(weight));
            // One letter stands for each script, in the order of the test's name.
            Assert.All("aЖλệ", letter => Assert.True(face.Has(letter)));
        }
    }

    [Fact]
    public void TextTakesTheLargestSizeThatFitsWithoutCuttingAWord()
    {
        using var test = new TestRuntime();
        var label = test.AddCanvas().AddLabel("Text", "Go", 60).Sized(200, 400).With(l => l.MinFontSize = 12);
        label.LayOutNow();
        Assert.Equal(60, label.FittedFontSize);

        label.Text = "Extraordinary";

        // The ruler has font size 1, so its width is what the word takes for each unit of size.
        // The size is rounded down with half a unit of tolerance: a width of 6 would give 200.5 /
        // 6 = 33.4, so 33.
        var widthAtOne = test.AddCanvas().AddLabel("Ruler", label.Text, 1).Measure().X;
        Assert.Equal(MathF.Floor(200.5f / widthAtOne), label.FittedFontSize);
    }

    [Fact]
    public void AWordTooLongForItsLineAsksForSmallerLettersNotForASecondLine()
    {
        using var test = new TestRuntime();
        var label = test.AddCanvas().AddLabel("Text", "Go", 60).With(l => l.MinFontSize = 12);
        // The height of a single line at the full size of 60, since "Go" fits into 200 without
        // shrinking. The long word may be lower than this but not higher.
        var line = label.Measure(200).Y;

        label.Text = "Extraordinary";
        Assert.InRange(label.Measure(200).Y, 1, line);
    }

    [Fact]
    public void ATermIsSeenWhenItsWholeTextIsAndNotAsAPartOfAnother()
    {
        using var test = new TestRuntime();
        var label = test.AddCanvas().AddLabel("Text", "Play it again");
        test.Step();
        // Plain words are found inside a longer text, but a term is not found merely because a
        // label holds similar words.
        Assert.Equal((true, false), (test.Runtime.Interface.Shows("Play"), test.Runtime.Interface.Shows("MENU_PLAY")));

        label.Term = "MENU_PLAY";
        test.Step();
        Assert.True(test.Runtime.Interface.Shows("MENU_PLAY"));
    }

    [Fact]
    public void ATermFollowsTheLanguageAlsoWhileHidden()
    {
        using var content = new TempFolder();
        foreach (var (code, name, text) in new[] { ("en", "English", "Apple"), ("de", "German", "Apfel") })
        {
            var folder = Directory.CreateDirectory(Path.Combine(content.Path, "Texts", code)).FullName;
            File.WriteAllText(Path.Combine(folder, "Language.json"), $$"""{ "LANGUAGE_NAME": "{{name}}", "A": "{{text}}" }""");
        }

        using var test = new TestRuntime(contentFolder: content.Path);
        var canvas = test.AddCanvas();
        canvas.Add<Label>("Shown").Term = "A";
        var hidden = canvas.Add<Label>("Hidden").With(label => label.Term = "A");
        test.Step();
        // Hidden only after a step, so the label has already taken its English text and must
        // replace it when it returns.
        hidden.Shown = false;

        test.Runtime.Texts.SetLanguage("German");
        hidden.Shown = true;
        test.Step();

        Assert.Equal(["Apfel", "Apfel"], test.Texts());
    }

    /// <summary>
    /// Path.Combine throws on null, so a test that needs these fonts fails here if the content
    /// folder is not found.
    /// </summary>
    private static FallbackFont ContentFont(string file) => new(SKTypeface.FromFile(Path.Combine(ContentFolder.Find()!, "Fonts", file)));
}
