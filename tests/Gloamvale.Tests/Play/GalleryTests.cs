/*
 * Finds the gallery's scenes by their name prefix, so a new corner is tested without a change
 * here. One test presses keys in each corner in memory, the other draws them all in one run of the
 * real program.
 */
namespace Gloamvale.Tests.Play;

public sealed class GalleryTests
{
    public static TheoryData<string> Corners => [.. Names()];

    [Theory]
    [MemberData(nameof(Corners))]
    public void ACornerRunsWithoutAFaultWhateverIsPressed(string name)
    {
        using var game = new TestGame();
        game.Test.Load(name);
        game.Test.Run(2);
        // The range goes by the numeric values of Key, so the enum's order decides which keys are
        // pressed.
        foreach (var key in Enum.GetValues<Key>().Where(key => key is >= Key.A and <= Key.Digit0 or Key.Space))
            game.Test.Press(key);
        game.Test.Run(2);

        Assert.Empty(game.Test.Logged(LogKind.Error));
    }

    internal static List<string> Names()
    {
        using var game = new TestGame(startServices: false);
        return [.. game.Runtime.Scenes.Names.Where(name => name.StartsWith("Gallery/"))];
    }
}

[Collection(ProgramRun.ThirdScreen)]
public sealed class GalleryPictureTests
{
    [ScreenFact]
    public void EveryCornerDrawsAPicture()
    {
        using var folder = new TempFolder();
        var names = GalleryTests.Names();
        // Each corner adds three lines. Its name has a slash, so its picture lands in a subfolder.
        ProgramRun.Play(
            folder, string.Concat(names.Select(name => $"load {name}\nwait 0.5\nshot {name}.png\n")),
            ["--scene", "Gallery/Interface", .. ProgramRun.SmallWindow]);

        foreach (var name in names)
        {
            using var picture = SkiaSharp.SKBitmap.Decode(folder[$"{name}.png"]);
            Assert.True(picture.Pixels.Distinct().Count() > 100, $"{name} is blank.");
        }
    }
}
