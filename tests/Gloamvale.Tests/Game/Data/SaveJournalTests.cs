using Gloamvale.Benchmarks.Saves;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Tests.Game.Data;

/// <summary>A copy of the folder, taken under the running game, is what a kill at that moment leaves.</summary>
public sealed class SaveJournalTests
{
    private const string Before = "key 1, lock shut, mark False, cells 0, tablet True";
    private const string After = "key 0, lock open, mark True, cells 1, tablet False";

    public enum Kill
    {
        InTheFrame,
        InALineOfTheJournal,
        InTheFrameAndTheRegistryIsLost,
        InTheFrameByAPowerCutThatTakesTheJournal,
        AfterTheFrame,
    }

    public enum Refused
    {
        Locks,
        Journal,
        RoomForLocks,
    }

    [Theory]
    [InlineData(Kill.InTheFrame, Before)]
    [InlineData(Kill.InALineOfTheJournal, Before)]
    [InlineData(Kill.InTheFrameAndTheRegistryIsLost, Before)]
    [InlineData(Kill.InTheFrameByAPowerCutThatTakesTheJournal, "key 0, lock shut, mark False, cells 0, tablet False")]
    [InlineData(Kill.AfterTheFrame, After)]
    public void WhatOneFrameWritesMakesAndDeletesCountsTogetherOrNotAtAll(Kill kill, string expected)
    {
        using var left = new TempFolder();
        using var folder = WithASaveFromTomorrow();
        using (var game = new TestGame(folder.Path))
        {
            game.Get<IInventoryProvider>().Payout(ItemType.GoldKey, 1);
            game.Get<Level3ProgressDataHolder>().SetTabletTaken();
            foreach (var isOpen in new[] { false, true, false })
            {
                game.Get<LockDataHolder>().SaveLock("iron", isOpen);
                game.Test.Step();
            }

            game.Get<IInventoryProvider>().RemoveItems(ItemType.GoldKey, ItemAttribute.None);
            game.Get<LockDataHolder>().SaveLock("iron", isUnlocked: true);
            game.Get<LockDataHolder>().Save();
            game.Get<QuestPropertyDataHolder>().SetProperty("mark", true);
            game.Get<EnergyCellDataHolder>().CollectEnergyCell(DifficultyMode.Normal, "cell");
            game.Get<Level3ProgressDataHolder>().Delete(DifficultyMode.Normal);

            // The inventory also writes its changes at this event, before the folder is copied.
            game.Get<IHoldersRegistry>().Flushing += Leave;
            game.Test.Step();
            game.Get<IHoldersRegistry>().Flushing -= Leave;

            if (kill == Kill.AfterTheFrame)
                StoryAudit.Copy(game.Runtime.DataFolder, left.Path);

            void Leave()
            {
                if (kill != Kill.AfterTheFrame)
                    StoryAudit.Copy(game.Runtime.DataFolder, left.Path);
            }
        }

        if (kill == Kill.InALineOfTheJournal)
            File.AppendAllText(left[$"AppData/{SaveJournal.FileName}"], "\n{\"Name\":\"PlayerData0.data\",\"By");
        if (kill == Kill.InTheFrameByAPowerCutThatTakesTheJournal)
            File.WriteAllBytes(left[$"AppData/{SaveJournal.FileName}"], []);
        if (kill == Kill.InTheFrameAndTheRegistryIsLost)
        {
            using (var test = new TestRuntime())
                _ = new SaveJournal(new StorageRoots(left.Path, ""), test.Runtime);
            File.Delete(left["AppData/Registries.data"]);
            File.Delete(left["AppData/safe.journal"]);
        }

        Assert.Equal(expected, Loaded(left));
        Assert.Equal(expected, Loaded(left));
    }

    [Theory]
    [InlineData(Refused.Locks, "is killed", 0.5f, "key 1, lock shut, mark False")]
    [InlineData(Refused.Locks, "is closed", 0.5f, "key 1, lock shut, mark False")]
    [InlineData(Refused.Locks, "is killed", 6, "key 0, lock shut, mark True")]
    [InlineData(Refused.Locks, "gets the file back and is killed", 0.5f, "key 0, lock open, mark True")]
    [InlineData(Refused.Journal, "is killed", 6, "key 1, lock shut, mark False")]
    [InlineData(Refused.Journal, "gets the file back and is killed", 6, "key 0, lock open, mark True")]
    [InlineData(Refused.RoomForLocks, "is killed", 6, "key 1, lock shut, mark False")]
    [InlineData(Refused.RoomForLocks, "is closed", 6, "key 1, lock shut, mark False")]
    [InlineData(Refused.RoomForLocks, "gets the file back and is killed", 6, "key 0, lock open, mark True")]
    [MayLog("is denied", "Is a directory", "No space left")]
    public void AFrameOfWhichTheDiskRefusesOneFileIsTakenBackUntilItHasBeenRefusedForLong(
        Refused refused, string end, float seconds, string expected)
    {
        using var folder = new TempFolder();
        using var left = new TempFolder();
        List<FileSystemInfo> obstacles = [];
        using (var game = new TestGame(folder.Path))
        {
            game.Get<IInventoryProvider>().Payout(ItemType.GoldKey, 1);
            game.Test.Run(0.1f);
            obstacles.AddRange(Refuse(refused, folder));

            game.Get<IInventoryProvider>().RemoveItems(ItemType.GoldKey, ItemAttribute.None);
            game.Get<LockDataHolder>().SaveLock("iron", isUnlocked: true);
            game.Get<QuestPropertyDataHolder>().SetProperty("mark", true);
            game.Test.Run(seconds);
            if (end.StartsWith("gets"))
            {
                GiveBack();
                game.Test.Run(1.5f);
            }

            if (end != "is closed")
                Leave();
        }

        if (end == "is closed")
            Leave();
        Assert.StartsWith(expected, Loaded(left));

        void GiveBack()
        {
            obstacles.ForEach(obstacle => obstacle.Delete());
            obstacles.Clear();
        }

        void Leave()
        {
            GiveBack();
            StoryAudit.Copy(folder.Path, left.Path);
        }
    }

    [Theory]
    [InlineData("empties", "InventoryDto*")]
    [InlineData("fills with zeros", "InventoryDto*")]
    [InlineData("empties", "EnergyCellContainerDto*")]
    [InlineData("deletes", "InventoryDto*")]
    [InlineData("takes back", "*.data")]
    [MayLog("could not be loaded")]
    public void AfterAPowerCutAllSavesGoBackToTheEndOfOneFrame(string cut, string files)
    {
        using var left = PlayUntilAPowerCut(cut, files);

        Assert.Equal(Before, Loaded(left));
        Assert.Single(Directory.GetDirectories(left.Path, SaveSwap.ReplacedFolderName + "*"));

        // Once is enough: what is played from here on stays, also after a kill.
        using var later = new TempFolder();
        using (var game = new TestGame(left.Path))
        {
            game.Get<IInventoryProvider>().Payout(ItemType.GoldKey, 5);
            game.Test.Step();
            StoryAudit.Copy(left.Path, later.Path);
        }

        Assert.Equal(Before.Replace("key 1", "key 6"), Loaded(later));
    }

    [Fact]
    [MayLog("could not be loaded")]
    public void ASafeCopyThatTheSavesHaveLeftFarBehindTakesNothingBack()
    {
        using var left = PlayUntilAPowerCut("empties", "Gems*");
        var copy = File.ReadAllText(left["AppData/safe.journal"]);

        // The clock is behind now.
        foreach (var file in LocalDataProvider.FindSaves(left["AppData"]))
        {
            var saved = File.GetLastWriteTimeUtc(file);
            if (!copy.Contains($"{saved.Ticks}"))
                File.SetLastWriteTimeUtc(file, saved.AddHours(12));
        }

        Assert.Equal(After, Loaded(left));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [MayLog("can't go back", "could not be loaded")]
    public void ASafeCopyForWhichThereIsNoRoomIsKeptAndCanBePutBackByHand(bool isOnAnotherDisk)
    {
        using var left = PlayUntilAPowerCut("empties", "InventoryDto*");
        var disk = Directory.CreateTempSubdirectory("gloamvale-");
        if (isOnAnotherDisk)
        {
            StoryAudit.Copy(left["AppData"], disk.FullName);
            Directory.Delete(left["AppData"], recursive: true);
            Directory.CreateSymbolicLink(left["AppData"], disk.FullName);
        }

        left.Write(SaveSwap.StagedFolderName, "no room for a folder");
        Assert.NotEqual(Before, Loaded(left));

        File.Delete(left[SaveSwap.StagedFolderName]);
        Directory.Delete(left["AppData"], recursive: true);
        Directory.CreateDirectory(left["AppData"]);
        File.Move(Directory.GetFiles(left.Path, SaveSwap.ReplacedFolderName + "*").Single(), left["AppData/safe.journal"]);

        Assert.Equal(Before, Loaded(left));
        disk.Delete(recursive: true);
    }

    [Fact]
    [MayLog("could not be loaded")]
    public void OnAFullDiskTheGameDoesNotStartUntilTheSafeCopyHasRoom()
    {
        using var left = PlayUntilAPowerCut("empties", "InventoryDto*");
        using var test = new TestRuntime();

        // By this name one of them is written to the device that is always full.
        var copy = File.ReadAllText(left["AppData/safe.journal"]);
        File.WriteAllText(left["AppData/safe.journal"], copy.Replace("\"Registries.data", "\"../AppData/Registries.data"));
        File.CreateSymbolicLink(left["AppData/Registries.data.tmp"], "/dev/full");
        Assert.Throws<IOException>(() => new SaveJournal(new StorageRoots(left.Path, ""), test.Runtime));

        File.WriteAllText(left["AppData/safe.journal"], copy);
        Assert.Equal(Before, Loaded(left));
    }

    [Fact]
    public void ASaveThatCannotBeReadDoesNotPreventTheSafeCopy()
    {
        using var folder = new TempFolder();
        folder.Write("AppData/Stranger0.data", "");
        using var locked = File.Open(folder["AppData/Stranger0.data"], FileMode.Open, FileAccess.Read, FileShare.None);

        new TestGame(folder.Path).Dispose();

        Assert.True(File.Exists(folder["AppData/safe.journal"]));
    }

    [Fact]
    public void NotesThatCannotBePutBackStayAndTheGameDoesNotStart()
    {
        using var folder = new TempFolder();
        using var test = new TestRuntime();
        folder.Write($"AppData/{SaveJournal.FileName}", """{"Name":"Gems0.data","WrittenAt":0,"Bytes":"AQID"}""");
        folder.Write("AppData/Gems0.data/obstacle", "");

        Assert.Throws<IOException>(Start);
        Directory.Delete(folder["AppData/Gems0.data"], recursive: true);
        Start();

        Assert.Equal([1, 2, 3], File.ReadAllBytes(folder["AppData/Gems0.data"]));

        void Start() => _ = new SaveJournal(new StorageRoots(folder.Path, ""), test.Runtime);
    }

    [Fact]
    public void AJournalCannotReachOutOfTheSaves()
    {
        using var folder = new TempFolder();
        folder.Write("letter.txt", "mine");
        folder.Write($"AppData/{SaveJournal.FileName}", """{"Name":"../letter.txt","WrittenAt":0,"Bytes":null}""");

        using var game = new TestGame(folder.Path);

        Assert.True(File.Exists(folder["letter.txt"]));
    }

    /// <summary>What lies on the disk afterwards. The safe copy is some seconds old.</summary>
    private static TempFolder PlayUntilAPowerCut(string cut, string files)
    {
        using var older = new TempFolder();
        var left = new TempFolder();
        using var folder = WithASaveFromTomorrow();
        using (var game = new TestGame(folder.Path))
        {
            StoryAudit.Copy(game.Runtime.DataFolder, older.Path);
            game.Get<IInventoryProvider>().Payout(ItemType.GoldKey, 1);
            game.Get<Level3ProgressDataHolder>().SetTabletTaken();
            game.Test.Run(12);

            game.Get<IInventoryProvider>().RemoveItems(ItemType.GoldKey, ItemAttribute.None);
            game.Get<LockDataHolder>().SaveLock("iron", isUnlocked: true);
            game.Get<QuestPropertyDataHolder>().SetProperty("mark", true);
            game.Get<EnergyCellDataHolder>().CollectEnergyCell(DifficultyMode.Normal, "cell");
            game.Get<Level3ProgressDataHolder>().Delete(DifficultyMode.Normal);
            game.Test.Step();
            StoryAudit.Copy(game.Runtime.DataFolder, left.Path);
        }

        foreach (var file in Directory.GetFiles(left["AppData"], files))
        {
            var saved = File.GetLastWriteTimeUtc(file);
            File.Delete(file);
            if (cut is "empties" or "fills with zeros")
            {
                File.WriteAllBytes(file, new byte[cut == "empties" ? 0 : 100]);
                File.SetLastWriteTimeUtc(file, saved);
            }
            else if (cut == "takes back" && File.Exists(older[$"AppData/{Path.GetFileName(file)}"]))
            {
                File.Copy(older[$"AppData/{Path.GetFileName(file)}"], file);
            }
        }

        return left;
    }

    /// <summary>The clock was ahead then.</summary>
    private static TempFolder WithASaveFromTomorrow()
    {
        var folder = new TempFolder();
        folder.Write("AppData/Stranger0.data", "{}");
        File.SetLastWriteTimeUtc(folder["AppData/Stranger0.data"], DateTime.UtcNow.AddDays(1));
        return folder;
    }

    private static IEnumerable<FileSystemInfo> Refuse(Refused refused, TempFolder folder)
    {
        if (refused == Refused.Journal)
            return [Directory.CreateDirectory(folder[$"AppData/{SaveJournal.FileName}"])];

        // Linux has a device that is always full.
        var drafts = Enumerable.Range(0, 3).Select(slot => folder[$"AppData/LockSavedData{slot}.data.tmp"]);
        return [.. drafts.Select(draft =>
            refused == Refused.Locks ? Directory.CreateDirectory(draft) : File.CreateSymbolicLink(draft, "/dev/full"))];
    }

    private static string Loaded(TempFolder folder)
    {
        using var game = new TestGame(folder.Path);
        return $"key {game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.GoldKey)}, "
            + $"lock {(game.Get<LockDataHolder>().IsUnlocked("iron") ? "open" : "shut")}, "
            + $"mark {game.Get<QuestPropertyDataHolder>().HasProperty("mark")}, "
            + $"cells {game.Get<EnergyCellDataHolder>().Load(DifficultyMode.Normal).EnergyCellsDto.Count}, "
            + $"tablet {game.Get<Level3ProgressDataHolder>().IsTabletTaken}";
    }
}
