namespace Gloamvale.Tests.Play;

[Collection(ProgramRun.Screen)]
public sealed class RoadTests
{
    private const string Policy = """
        until text "Accept" 30
        click "Accept"

        """;

    private const string Road = """
        until text "Play" 30
        until window DailyBonusPopup 10
        wait 0.6
        press Escape
        until not window DailyBonusPopup 2
        click "Play"
        click "Normal"
        click "New game"
        until text "Click to continue" 30
        click "Click to continue"
        until not window LoadingWindow 10
        expect scene Level1
        nostory
        until ready
        press W 3
        look 600 0
        press Space
        shot walk.png
        stats walk.json
        press O
        click "Main menu"
        until text "Click to continue" 30
        click "Click to continue"
        until text "Play" 30
        quit
        """;

    [ScreenFact]
    public void TheRoadLeadsFromTheStartToAWalkAndBackWithANewFolderAndWithTheSameAgain()
    {
        using var folder = new TempFolder();
        ProgramRun.Play(folder, Policy + Road, ProgramRun.SmallWindow);
        ProgramRun.Play(folder, Road.Replace("\"New game\"", "\"Continue\"\nclick \"Play\""), ProgramRun.SmallWindow);
    }
}
