/*
 * Checks when saved progress counts as changed, and how the menu reports that cloud saving can't
 * work. The first two tests compare fingerprints of save snapshots, one across two starts of the
 * game and one against fixed hashes. The last one starts on a folder with a file the cloud save
 * can't use, and follows the order in which the menu opens its windows.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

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
            // Leaves time for records that change a little after the menu has opened.
            first.Test.Run(1);
            before = Progress(first);
        }

        // The first game is disposed by now, so this one starts from what it left in the folder.
        using var second = new Road(folder);
        second.Await("MENU_PLAY");
        second.Test.Run(1);

        Assert.Equal(before, Progress(second));

        static string Progress(Road road) => ProgressFingerprint.Of(road.Get<SaveSnapshotStorage>().Export());
    }

    // The hashes were made by earlier versions of the game, from all of these files but the last one, which is newer. A new version
    // compares its own hash with one that such a version has uploaded, so new records and fields must not change it.
    [Theory]
    [InlineData("7ae98685e16c971aa8840e9187d529654c4afdf5bc71b8b59c1e9304251a5090", """
        GlobalData0 {"savesVersion":2,"firstEntryRewardReceived":true}
        VexelPassSaveData0 {"startDate":"01.12.2026","endDate":"01.03.2027","points":40}
        DataContainer[QuestStatus]0 {"containers":[]}
        DataContainer[QuestHints]0 {"containers":[]}
        """)]
    [InlineData("564b9da6e56aa8d36b4837ce50e9c04e86ef290814dd090ad2c557a5fde0619d", """
        GlobalData0 {"savesVersion":2,"gameLaunchCount":4,"lastPlayedDifficulty":"Normal","isTutorialPutOff":false,"firstEntryRewardReceived":true}
        VexelPassSaveData0 {"startDate":"01.12.2026","points":40,"anchors":[{"freeClaimed":true}],"eventTasks":[{"progress":10,"status":1}],"leftSeasons":[]}
        SkinsData0 {"skinContainers":[{"id":"SKIN_NEIGHBOUR_1_BATH","state":2,"sourceOfReceipt":[]}],"seenSkinsInitialized":true}
        InventoryRentData0 {"rentItems":[{"itemType":202,"creationTime":1798606000,"expirationTime":1798606900,"duration":900,"isUtc":true}]}
        ProtectedData0 {"key":"OTYzNjc0NzE1MjIxODYyMA==","apples":"wK5f6BfJSHgUPS8jvr7KwbvdmbxO0k3WgU+uNR46pRA=","boughtSlotsNumber":"JEvMtYGDF9gaz6yqX5jT7aofkaCI2XCpzbAa/MaDJ7s="}
        Gems0 {"count":0}
        Guestbook0 {"guests":0,"names":[]}
        """)]
    public void MerelyUpdatingTheGameIsNoProgress(string hash, string files)
    {
        // Only the first space of a line divides it, so spaces inside the JSON would survive. The
        // line that begins with GlobalData0 becomes the file GlobalData0.data, and all after the
        // space is its content.
        var snapshot = new SaveSnapshot
        {
            schemaVersion = 1,
            files = [.. files.Split('\n').Select(line => line.Split(' ', 2))
                .Select(file => new SaveSnapshotFile { path = $"{file[0]}.data", json = file[1] })],
        };

        Assert.Equal(hash, ProgressFingerprint.Of(snapshot));
    }

    /// <summary>
    /// The first text lacks a comma and is no valid JSON, so the message has to name the file. The
    /// second can be read, but its schema version of 2 leads to the text about an outdated game.
    /// </summary>
    [Theory]
    [InlineData(StoredSettings.FileName, """{ "a": 1 "b": 2 }""", StoredSettings.FileName)]
    [InlineData($"{CloudFolder.DefaultName}/{FileCloudSaveBackend.MetaFileName}", """{ "schemaVersion": 2 }""", "CLOUD_OUTDATED_TEXT")]
    public void TheMenuSaysOnceWhyCloudSaveRests(string file, string text, string told)
    {
        using var folder = new TempFolder();
        folder.Write(file, text);
        using var road = new Road(folder, hasCalendar: true);
        road.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        road.Click("PRIVACY_ACCEPT").Test.Until(() => road.Game.Windows().IsOpen(WindowType.DailyBonusPopup), seconds: 60);
        road.Test.Run(1);
        // The daily bonus comes first. The message has to wait for it and not open on top of it.
        Assert.False(road.Game.Windows().IsOpen(WindowType.ErrorPopup));

        road.Test.Press(Key.Escape);
        road.Await(told);
        road.Test.Run(1);
        Assert.Equal("MainMenuCenterBar ErrorPopup", road.Game.ShownWindows());
        road.Test.Press(Key.Escape);
        // What the menu shows next must follow the message without being covered by it.
        road.Test.Until(() => road.Game.Windows().IsOpen(WindowType.MainMenuVexelPassBar));
        Assert.False(road.Game.Windows().IsCovered);

        // A level and a return open the menu a second time. The message must not come again, and
        // the unusable file must still hold the same text as at the start.
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").BackToMenu();
        road.Test.Run(1);
        road.Test.Press(Key.Escape);
        road.Test.Run(1);
        Assert.Equal(("MainMenuCenterBar", text), (road.Game.ShownWindows(), File.ReadAllText(folder[file])));
    }
}
