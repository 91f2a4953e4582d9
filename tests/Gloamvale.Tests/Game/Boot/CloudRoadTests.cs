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
