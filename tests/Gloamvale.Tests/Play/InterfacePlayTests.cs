/*
 * Plays scripts in the real program and checks single pixels of the pictures they take. The pixel
 * places are fixed, so they hold for a window of 1280x720 and for the scenes' present layout;
 * whoever moves a camera, a canvas or a dialog must look them up again.
 */
using SkiaSharp;

namespace Gloamvale.Tests.Play;

[Collection(ProgramRun.Screen)]
public sealed class InterfacePlayTests
{
    [ScreenFact]
    public void WindowsAreStackedBlockedAndClosedAndLeaveNoTrace()
    {
        using var folder = new TempFolder();
        ProgramRun.Play(folder, """
            until text "Escape closes"
            wait 0.5
            shot before.png
            click "Stack of three"
            until window AlertPopup
            until not text "Play the catapult" 2
            shot stacked.png
            press Return
            until text "Play the catapult" 2
            press PadEast
            wait 0.5
            press PadEast
            expect not window NoInternetRestriction
            press Escape
            click "Stay"
            expect not window ExitAppPopup
            shot after.png
            """, "--scene", "Gallery/Windows", "--size", "1280x720");

        using SKBitmap before = Shot(folder, "before"), stacked = Shot(folder, "stacked"), after = Shot(folder, "after");
        // The same point at the left edge, without and with the windows. It must first be clearly
        // redder than the sky above, or its darkening would prove little: a red of 120 has to fall
        // below 60.
        var (horizon, besideDialog) = (before.GetPixel(10, 470), stacked.GetPixel(10, 470));
        Assert.True(horizon.Red > before.GetPixel(10, 10).Red + 60 && besideDialog.Red < horizon.Red / 2, $"{horizon} {besideDialog}");
        // Exact equality, so even a faint rest of the shade fails, and nothing may move behind
        // this point.
        Assert.Equal(horizon, after.GetPixel(10, 470));
    }

    [ScreenFact]
    public void ACanvasIsSeenAndWorkedInTheWorldAndACamerasPictureOnTheScreen()
    {
        using var folder = new TempFolder();
        ProgramRun.Play(folder, """
            click "Knock"
            until text "Nobody answers" 2
            shot world.png
            """, "--scene", "Gallery/WorldInterface", "--size", "1280x720");

        using var shot = Shot(folder, "world");
        var (button, crate) = (shot.GetPixel(392, 402), shot.GetPixel(1110, 130));
        Assert.True(button.Red > 200 && button.Blue < 130, $"The amber button is {button}.");
        Assert.True(crate.Red > crate.Green + 30, $"The crate in the preview is {crate}.");
    }

    private static SKBitmap Shot(TempFolder folder, string name) => SKBitmap.Decode(Path.Combine(folder.Path, $"{name}.png"));
}
