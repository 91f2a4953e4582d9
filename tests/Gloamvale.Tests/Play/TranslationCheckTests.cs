using Gloamvale.Scripting.Checks;

namespace Gloamvale.Tests.Play;

public sealed class TranslationCheckTests
{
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
    public void ATranslationKeepsWhatTheGameAndTheHandsNeed(string term, string text, bool isRight) =>
        Assert.Equal(isRight, !TranslationCheck.Faults(English, new Dictionary<string, string> { [term] = text }).Any());
}
