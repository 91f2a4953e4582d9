/*
 * Checks that progress outlives restarts, damage and a second device. Each TempFolder stands for
 * one device, and its "data" folder is used in turn by the real program and by a TestGame that
 * changes or reads the saves directly. The scripts are put together from the constants below, each
 * of which ends with a line break.
 */
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Records;
using Gloamvale.Tests.Game.Data;

namespace Gloamvale.Tests.Play;

[Collection(ProgramRun.SecondScreen)]
public sealed class SavesPlayTests
{
    private const string Accept = "until window PrivacyPolicy\nclick \"Accept\"\n";
    private const string InMenu = "until scene MainMenu\nuntil not window Preloader\n";
    private const string PastCalendar = "until window DailyBonusPopup\nwait 0.6\npress Escape\nuntil not window DailyBonusPopup\n";
    /// <summary>
    /// A restart has to cut this script short. Without one, the scene Nowhere is expected after 30
    /// seconds and the run fails.
    /// </summary>
    private const string AwaitRestart = "wait 30\nexpect scene Nowhere\n";

    private static string Play(TempFolder device, string script) => ProgramRun.Play(device, script, "--size", "640x360").Output;

    /// <summary>
    /// The game is disposed on return, before the real program opens the same folder.
    /// </summary>
    private static void AddApples(TempFolder device, int count)
    {
        using var game = new TestGame(device["data"]);
        game.Get<ProtectedDataHolder>().AddApples(count);
    }

    [ScreenFact]
    public void TheOptionsAndTheApplesOutliveAQuitAndADamagedFile()
    {
        using var device = new TempFolder();
        Play(device, Accept + PastCalendar + """
            click "Settings"
            click "Music"
            """);
        // Damages the save written last, so that loading has to fall back on something older.
        SaveFiles.Damage(new DirectoryInfo(device["data/AppData"]).GetFiles("ProtectedData*").MaxBy(file => file.LastWriteTimeUtc)!);

        // Start and not Play, because the damaged file is expected to leave an error in the log,
        // which Play would not accept.
        var run = ProgramRun.Start(device, InMenu + "until text \"50\" 10", "--size", "640x360");

        Assert.True(run.ExitCode == 0 && run.Output.Contains("could not be loaded") && !run.Output.Contains(" Exception "), run.Output);
        using var game = new TestGame(device["data"]);
        Assert.True(game.Get<SettingsHolder>() is { Music: false, Sounds: true });
    }

    [ScreenFact]
    public void TwoDevicesShareOneCloudFolder()
    {
        using TempFolder desk = new(), laptop = new();
        foreach (var device in (TempFolder[])[desk, laptop])
            device.Write("data/settings.json", $$"""{ "{{CloudFolder.Setting}}": "{{desk["cloud"].Replace('\\', '/')}}" }""");
        // The new player's 50 apples and these 700 make 750.
        AddApples(desk, 700);
        Play(desk, Accept + InMenu + "until text \"750\" 10");

        // A new device takes the progress over, by a restart of the real program.
        laptop.Write("script.play.next", InMenu + "until text \"750\" 10");
        Assert.Contains("applied staged cloud snapshot", Play(laptop, Accept + AwaitRestart));

        // The player is asked only when both devices have new progress.
        AddApples(laptop, 5);
        Play(laptop, InMenu + "until text \"755\" 10");
        // The laptop has brought the cloud to 755, while the desk goes from its own 750 to 777.
        // Keeping the cloud must therefore show 755 after the restart.
        AddApples(desk, 27);
        desk.Write("script.play.next", PastCalendar + """
            until text "755" 10
            click "Settings"
            click "CLOUD_MORE"
            click "CLOUD_DELETE_BUTTON"
            click "Accept"
            until text "CLOUD_DELETE_DONE" 10
            click "Close"
            until text "CLOUD_STATUS_OFF" 10
            wait 0.5
            click "CLOUD_ENABLE"
            until text "CLOUD_SYNC_NOW" 10
            until not text "CLOUD_STATUS_BUSY" 10
            """);
        var output = Play(desk, InMenu + "until text \"777\" 10\nclick CLOUD_CONFLICT_KEEP_CLOUD\n" + AwaitRestart);

        // With (?s) the dots also match line breaks, so the pattern checks the order of events
        // across the log.
        Assert.Matches("(?s)conflict window opened.*applied staged.*account deleted.*uploaded", output);
    }
}
