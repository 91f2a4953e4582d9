using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Tests.Game.Boot;

public sealed class CloudRoadTests
{
    // When this fails, some record changes by itself at the start or in the menu, and needs IHasBookkeeping.
    [Fact]
    public void MerelyStartingTheGameIsNoProgress()
    {
        using var folder = new TempFolder();
        string before;
        using (var first = new Road(folder).ToMenu())
        {
            first.Test.Run(1);
            before = Progress(first);
        }

        using var second = new Road(folder);
        second.Await("Play");
        second.Test.Run(1);

        Assert.Equal(before, Progress(second));

        static string Progress(Road road) => ProgressFingerprint.Of(road.Get<SaveSnapshotStorage>().Export());
    }

    // The hash is the one that the first version made of these files but the last, which an update has added. When this fails, a new field or
    // record has to go into the lists of ProgressFingerprint: players compare with what an older version has uploaded.
    [Fact]
    public void MerelyUpdatingTheGameIsNoProgress()
    {
        SaveSnapshotFile[] files =
        [
            new() { path = "GlobalData0.data", json = """{"savesVersion":2,"firstEntryRewardReceived":true}""" },
            new() { path = "VexelPassSaveData0.data", json = """{"startDate":"01.12.2026","endDate":"01.03.2027","points":40}""" },
            new() { path = "DataContainer[QuestStatus]0.data", json = """{"containers":[]}""" },
            new() { path = "DataContainer[QuestHints]0.data", json = """{"containers":[]}""" },
        ];

        Assert.Equal(
            "7ae98685e16c971aa8840e9187d529654c4afdf5bc71b8b59c1e9304251a5090",
            ProgressFingerprint.Of(new() { schemaVersion = 1, files = files }));
    }

    [Theory]
    [InlineData(StoredSettings.FileName, """{ "a": 1 "b": 2 }""", "has a mistake in it")]
    [InlineData($"{CloudFolder.DefaultName}/{FileCloudSaveBackend.MetaFileName}", """{ "schemaVersion": 2 }""", "older than the save")]
    public void TheMenuSaysOnceWhyCloudSaveRests(string file, string text, string told)
    {
        using var folder = new TempFolder();
        folder.Write(file, text);
        using var road = new Road(folder);

        road.Click("Accept").Await(told);
        road.Click("Got it", "Play", "New game", "Click to continue").BackToMenu();
        road.Test.Run(1);

        Assert.Equal(("MainMenuCenterBar", text), (road.Game.ShownWindows(), File.ReadAllText(folder[file])));
    }
}
