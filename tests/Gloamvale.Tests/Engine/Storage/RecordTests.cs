/*
 * Checks that records made of public fields survive a trip through JSON and that Records.Equal
 * compares them by content. Full supplies the sample: a Chest with a null array, an empty array,
 * two kinds of prize, non-ASCII text and a NaN. One test pins the exact text, others feed in loose
 * or unfit text, and the last ones vary the sample and measure the cost of comparing.
 */
using System.Text.Json;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Tests.Engine.Storage;

public sealed class RecordTests
{
    /// <summary>
    /// Green is 5 and not 1, so a writer that used the position instead of the value would be
    /// noticed.
    /// </summary>
    public enum Colour { Red, Green = 5 }

    [JsonKinds(typeof(Coins), typeof(Hat))]
    public interface IPrize;

    public struct Coins : IPrize
    {
        public int count;
    }

    public sealed class Hat(string title) : IPrize
    {
        public readonly string name = title;
    }

    public sealed record Note(string Text);

    public struct Chest
    {
        public float weight;
        public Colour colour;
        public int[]? absent;
        public List<IPrize> prizes;
        public Dictionary<Colour, int[]> keys;
        public Vector3? place;
        public Note note;

        /// <summary>
        /// A computed property, absent from the expected text: only the fields of Chest are
        /// written.
        /// </summary>
        public readonly int PrizeCount => prizes.Count;
    }

    /// <summary>
    /// Builds new lists, arrays and objects on every call, so two results are equal only if their
    /// contents are compared and not their references.
    /// </summary>
    private static Chest Full() => new()
    {
        weight = 0.36f,
        colour = Colour.Green,
        prizes = [new Coins { count = 3 }, new Hat("Żółw")],
        keys = new() { [Colour.Green] = [] },
        place = new Vector3(1, 2, float.NaN),
        note = new Note("hi"),
    };

    [Fact]
    public void WritesFieldsInDeclaredOrderAndReadsAnEqualRecordBack()
    {
        var json = Json.Write(Full());

        Assert.Equal(
            """{"weight":0.36,"colour":5,"absent":null,"prizes":[{"$kind":"Coins","count":3},{"$kind":"Hat","name":"Żółw"}],"""
            + """ "keys":{"5":[]},"place":{"x":1,"y":2,"z":"NaN"},"note":{"Text":"hi"}}""".TrimStart(), json);
        // The place holds a NaN, which == finds unequal to itself, so the comparison has to treat
        // two NaNs as the same value.
        Assert.True(Records.Equal(Full(), Json.Read<Chest>(json)));
    }

    [Fact]
    public void ReadsHandWrittenText()
    {
        // Goes through what a person may type: a comment, an unknown "lid" with nested content,
        // enum names as value and as key, and a trailing comma. The missing weight stays 0.
        var chest = Json.Read<Chest>("""{ "colour": "Green", /* gone */ "lid": {"a": [1]}, "keys": {"Red": [7]}, }""");

        Assert.Equal((Colour.Green, 7, 0f), (chest.colour, chest.keys[Colour.Red][0], chest.weight));
    }

    /// <summary>
    /// The unfit texts are a kind that IPrize does not list, a missing kind, an unknown name, a
    /// fraction and a boolean for an enum, text that breaks off, a bare null for a struct, and
    /// nothing at all.
    /// </summary>
    [Theory]
    [InlineData("""{"prizes":[{"$kind":"System.Diagnostics.Process"}]}""")]
    [InlineData("""{"prizes":[{}]}""")]
    [InlineData("""{"colour":"Mauve"}""")]
    [InlineData("""{"colour":1.5}""")]
    [InlineData("""{"colour":true}""")]
    [InlineData("""{"weight":""")]
    [InlineData("null")]
    [InlineData("")]
    public void RefusesWhatDoesNotFit(string json) => Assert.ThrowsAny<JsonException>(() => Json.Read<Chest>(json));

    [Fact]
    public void RecordsThatDifferInAnyFieldAreNotEqual()
    {
        // Differs from Full in one field at a time, including null against empty, the same prizes
        // in another order, a shorter list, and the same empty array under another key.
        Chest[] others =
        [
            Full() with { colour = Colour.Red },
            Full() with { absent = [] },
            Full() with { prizes = [new Coins { count = 4 }, new Hat("Żółw")] },
            Full() with { prizes = [new Hat("Żółw"), new Coins { count = 3 }] },
            Full() with { prizes = [new Coins { count = 3 }] },
            Full() with { keys = new() { [Colour.Green] = [0] } },
            Full() with { keys = new() { [Colour.Red] = [] } },
            Full() with { place = null },
            Full() with { note = new Note("ho") },
        ];

        Assert.All(others, other => Assert.False(Records.Equal(Full(), other)));
    }

    [Fact]
    public void ComparingAllocatesNothing()
    {
        var (a, b) = (Full(), Full());
        // A first comparison before the measuring, so that memory taken once on first use is not
        // counted.
        Records.Equal(a, b);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Records.Equal(a, b);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
