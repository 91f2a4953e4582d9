/*
 * Checks that settings outlive the object that holds them, and what becomes of the file when
 * reading or writing goes wrong. A second call of Open on the same folder stands for the next run
 * and sees only what has reached the disk. The log's entries are gathered in _errors, so the tests
 * can also count the reports. Writing goes through a ".tmp" file beside the real one, which the
 * tests use to make it fail.
 */
using Gloamvale.Engine.Storage;

namespace Gloamvale.Tests.Engine.Storage;

public sealed class StoredSettingsTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly List<string> _errors = [];
    private readonly Log _log = new();

    public StoredSettingsTests() => _log.Written += entry => _errors.Add(entry.Text);

    public void Dispose() => _folder.Dispose();

    private StoredSettings Open() => new(_folder.Path, _log);

    [Fact]
    public void ValuesAndDeletionsOutliveTheRun()
    {
        _folder.Write(StoredSettings.FileName, """{ "byHand": 7, "old": "x" }""");
        _folder.Write(StoredSettings.FileName + ".tmp", new string('?', 500)); // As a killed run leaves it.
        var settings = Open();
        settings.SetInt("launches", -3);
        settings.SetString("name", "Åsa \"B\"");
        settings.Delete("old");
        settings.Flush();

        var next = Open();

        Assert.Equal((7, -3, "Åsa \"B\""), (next.GetInt("byHand"), next.GetInt("launches"), next.GetString("name")));
        Assert.False(next.Has("old"));
        // The name holds text, so asking for a number gives the fallback 9, and without an error
        // in the log.
        Assert.Equal(9, next.GetInt("name", 9));
        Assert.Empty(_errors);
    }

    [Fact]
    public void OfTwoSettingsWithTheSameNameTheFirstCounts()
    {
        _folder.Write(StoredSettings.FileName, """{"Address": "new", "Address": "old", "Port": 5}""");

        Assert.Equal("new", Open().GetString("Address"));
        // The repeated name is reported once and does not make the file unreadable.
        Assert.Contains("\"Address\"", Assert.Single(_errors));
    }

    [Fact]
    public void AFailedWriteLeavesTheOldFileAndGoesOutWithTheNextChange()
    {
        _folder.Write(StoredSettings.FileName, """{ "a": 1 }""");
        // A folder where the temporary file should go makes the write fail without touching the
        // settings file itself.
        var obstacle = Directory.CreateDirectory(_folder[StoredSettings.FileName + ".tmp"]);
        var settings = Open();
        settings.SetInt("a", 2);
        settings.Flush();
        Assert.Single(_errors);
        // Read from the disk by a new instance: the file still has 1, while the first instance
        // holds the unsaved 2.
        Assert.Equal(1, Open().GetInt("a"));

        obstacle.Delete();
        // Only "b" changes here, yet the 2 for "a" must go out with it, so a failed write has to
        // keep its changes pending.
        settings.SetInt("b", 3);
        settings.Flush();

        Assert.Equal(2, Open().GetInt("a"));
    }

    [Fact]
    [MayLog("is denied")]
    public void AFailedWriteIsTriedAgainAtTheEndOfTheRunAndNotInEveryFrame()
    {
        var obstacle = Directory.CreateDirectory(_folder[StoredSettings.FileName + ".tmp"]);
        using (var test = new TestRuntime(_folder.Path))
        {
            test.Runtime.Settings.SetInt("a", 2);
            test.Step(5);
            // One error after five frames shows that the failed write was not repeated in each of
            // them.
            Assert.Single(test.Logged(LogKind.Error));
            // With the obstacle gone, the end of the using block disposes the runtime, which makes
            // the last attempt.
            obstacle.Delete();
        }

        Assert.Equal(2, Open().GetInt("a"));
    }

    [Theory]
    [InlineData("{ \"a\": ")]
    [InlineData("[1]")]
    [InlineData("{ \"a\": 1 }", 2_000_000)]
    public void ADamagedFileIsReportedAndLeftToBeMended(string text, int length = 0)
    {
        // The third text is valid JSON, padded with spaces to two million characters, so it is
        // refused for its size alone. A length of 0 leaves the others as they are.
        text = text.PadRight(length);
        _folder.Write(StoredSettings.FileName, text);

        var settings = Open();
        settings.SetInt("b", 2);
        settings.Flush();

        // The new value works in memory, but Flush must not overwrite the damaged file, whose text
        // stays exactly the same.
        Assert.Equal((true, false, 2), (settings.IsUnreadable, settings.Has("a"), settings.GetInt("b")));
        Assert.Single(_errors);
        Assert.Equal(text, File.ReadAllText(settings.FilePath));
    }
}
