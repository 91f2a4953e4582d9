/*
 * Plays the way from the program's start through the menu into the level and back, twice in one
 * data folder.
 */
namespace Gloamvale.Tests.Play;

[Collection(ProgramRun.Screen)]
public sealed class RoadTests
{
    /// <summary>
    /// The empty last line ends this text with a line break, so that Road can follow directly.
    /// </summary>
    private const string Policy = """
        until text "PRIVACY_ACCEPT" 30
        click "Accept"

        """;

    private const string Road = """
        until text "MENU_PLAY" 30
        until window DailyBonusPopup 10
        wait 0.6
        press Escape
        until not window DailyBonusPopup 2
        click "Play"
        click "DIFFICULTY_Normal"
        click "DIFFICULTY_NEW_GAME"
        until text "LOADING_CONTINUE" 30
        nostory
        click "LOADING_CONTINUE"
        until not window LoadingWindow 10
        expect scene Level1
        until ready
        press W 3
        look 600 0
        press Space
        shot walk.png
        stats walk.json
        press O
        click "SETTINGS_TO_MENU"
        until text "LOADING_CONTINUE" 30
        click "LOADING_CONTINUE"
        until text "MENU_PLAY" 30
        quit
        """;

    [ScreenFact]
    public void TheRoadLeadsFromTheStartToAWalkAndBackWithANewFolderAndWithTheSameAgain()
    {
        using var folder = new TempFolder();
        ProgramRun.Play(folder, Policy + Road, ProgramRun.SmallWindow);
        // The privacy question is left out, as it was answered in the first run. The replacement
        // puts two clicks in place of one: continue, then play.
        ProgramRun.Play(folder, Road.Replace("\"DIFFICULTY_NEW_GAME\"", "\"DIFFICULTY_CONTINUE\"\nclick \"Play\""), ProgramRun.SmallWindow);
    }
}
