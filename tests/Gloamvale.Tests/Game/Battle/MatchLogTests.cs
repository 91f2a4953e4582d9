/*
 * Checks the log file that a PvP match leaves behind: its name, its columns, the lines carried
 * over from before the match, and the clearing away of old files. Lines logged before BeginMatch
 * are held back and reach the file when it opens. A second BeginMatch with the same name and role
 * appends to that file without a new header.
 */
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Tests.Game.Battle;

public sealed class MatchLogTests
{
    [Fact]
    public void AMatchsFileBeginsWithTheLinesBeforeTheMatchAndARejoinGoesOnWithIt()
    {
        using var game = new TestGame();
        var log = game.Get<PvPLog>();
        for (var i = 0; i <= 500; i++)
            log.Info($"line {i}");
        // The outer blanks are trimmed, and the slash and inner blank become underscores, which
        // gives the same file as the rejoin below.
        log.BeginMatch(" arena-A/B C ", PvPRole.Client);
        log.Context = new Context();
        // Tab and line breaks would split the row, so each becomes one blank: \r\n leaves two.
        log.Warn("one\ttwo\r\nthree");
        log.EndMatch();
        log.Context = null;
        log.Info("between");
        log.BeginMatch("arena-A_B_C", PvPRole.Client);

        var path = Path.Combine(game.Runtime.DataFolder, "pvp", "arena-A_B_C_client.log");
        // The log may still have the file open for writing, so the reader has to allow that.
        using var file = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        var lines = file.ReadToEnd().Split('\n');

        Assert.Equal(path, log.CurrentFilePath);
        Assert.Equal("utc\ttick\trole\trtt_ms\tlevel\tmessage", lines[0]);
        Assert.Matches(@"^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z\t-1\tnone\t-1\tINFO\tline 1$", lines[1]);
        // The time stamp has 24 characters and a tab follows, so the tick begins at 25.
        Assert.Equal("7\tclient\t85\tWARN\tone two  three", lines[501][25..]);
        Assert.EndsWith("\tbetween", lines[502]);
        Assert.Equal("", Assert.Single(lines[503..]));
    }

    [Fact]
    public void WithoutAPlaceForItsFileTheMatchGoesOn()
    {
        using var game = new TestGame();
        var log = game.Get<PvPLog>();
        // A file where the directory should be makes it impossible to create the log.
        File.WriteAllText(log.DefaultDirectory, "in the way");

        log.BeginMatch("arena", PvPRole.Host);
        log.Info("still here");

        Assert.Null(log.MatchId);
        Assert.Contains(game.Test.Logged(LogKind.Warning), line => line.Contains("no file for match arena"));
        Assert.Throws<ArgumentException>(() => log.BeginMatch(" ", PvPRole.Host));
    }

    [Fact]
    public void AThousandMatchesLeaveOnlyTheLogsOfTheLast()
    {
        using var game = new TestGame();
        var log = game.Get<PvPLog>();
        Directory.CreateDirectory(log.DefaultDirectory);
        for (var day = 1; day <= 1000; day++)
        {
            var file = Path.Combine(log.DefaultDirectory, $"{day}_host.log");
            File.WriteAllText(file, "");
            // A higher number means an older file, so 1_host is the newest of them.
            File.SetLastWriteTimeUtc(file, new DateTime(2026, 1, 1).AddDays(-day));
        }

        var notes = Path.Combine(log.DefaultDirectory, "my notes.txt");
        File.WriteAllText(notes, "");
        // This is older than all the logs, so it survives by not being a log, not by its age.
        File.SetLastWriteTimeUtc(notes, new DateTime(2020, 1, 1));

        log.BeginMatch("now", PvPRole.Host);

        Assert.True(File.Exists(notes));
        string[] kept = [.. Directory.GetFiles(log.DefaultDirectory, "*.log").Select(Path.GetFileNameWithoutExtension)!];
        Assert.Equal(PvPLog.MatchesKept, kept.Length);
        Assert.Contains("now_host", kept);
        Assert.Contains("1_host", kept);
    }

    private sealed class Context : IPvPLogContext
    {
        public int Tick => 7;

        public PvPRole Role => PvPRole.Client;

        public int RttMs => 85;
    }
}
