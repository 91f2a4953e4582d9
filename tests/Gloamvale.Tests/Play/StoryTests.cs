/*
 * Plays story.play, read from beside the test binaries, in an empty folder with a fixed seed.
 */
namespace Gloamvale.Tests.Play;

public sealed class StoryTests
{
    [Fact]
    public void TheRealProgramIsPlayedFromANewFolderToTheLastPicture()
    {
        using var folder = new TempFolder();
        ProgramRun.Play(folder, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "story.play")), "--no-window", "--seed", "2");
    }
}
