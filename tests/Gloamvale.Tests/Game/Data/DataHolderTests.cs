/*
 * Checks how records survive on disk between runs of the game, each kept in three numbered slots
 * that are written in turn. The tests start a runtime on a shared save folder, change a record,
 * step a frame to have it written, and start again to see which version loads. In between they
 * damage, delete, lock or block slots, so most expected values follow from which slot held which
 * version. A slot that can't be used is either passed over or set aside, and the tests count the
 * files set aside.
 */
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Tests.Game.Data;

[MayLog("could not be loaded", "is denied")]
public sealed class DataHolderTests : IDisposable
{
    private readonly SaveFiles _saves = new();

    /// <summary>
    /// TwoDeviceTests saves this record too, as one that the game itself doesn't bind.
    /// </summary>
    public struct Bag
    {
        public int apples;
        public List<string>? keys;
    }

    public struct Ring
    {
        public List<string>? keys;
    }

    public void Dispose() => _saves.Dispose();

    private static DataHolder<Bag> Holder(TestRuntime test) => test.Runtime.Project.Resolve<DataHolder<Bag>>();

    /// <summary>
    /// Each start uses the same folder, so a later runtime reads what an earlier one left.
    /// </summary>
    private TestRuntime Start() => _saves.Start(project => project.BindDataHolder<Bag>());

    /// <summary>After the default in slot 1, they go to the slots 2, 0, 1 and so on.</summary>
    private void SaveInTurn(params int[] counts)
    {
        using var test = Start();
        foreach (var count in counts)
        {
            Holder(test).Data.apples = count;
            // A step after each count makes it a version of its own; several changes within one
            // frame would be written as one.
            test.Step();
        }
    }

    private int ApplesAtNextStart()
    {
        using var test = Start();
        return Holder(test).Data.apples;
    }

    [Fact]
    public void OnlyChangesAreWrittenOnceAFrameAndThoseInsideListsCount()
    {
        using var test = Start();
        var holder = Holder(test);
        var observer = new Observer();
        holder.Attach(observer);

        holder.Data.keys = [];
        holder.Data.keys!.Add("gate");
        test.Step();
        _ = holder.Data;
        test.Step();
        holder.Data.keys!.Add("attic");
        test.Step();
        holder.Detach(observer);
        holder.Clear();
        test.Step();

        // Attach reports 0, the first step 1, the third 2, and Detach reports 2 once more. The
        // second step adds nothing because the record was merely read, and Clear comes after the
        // observer has left.
        Assert.Equal([0, 1, 2, 2], observer.KeyCounts);
    }

    [Fact]
    public void ReadingARecordEveryFrameAllocatesNothing()
    {
        using var test = Start();
        var (holder, registry) = (Holder(test), test.Runtime.Project.Resolve<RegistryHolder>());
        holder.Data.keys = ["gate"];
        // This flush gets the pending write out of the way, so the measured one meets an unchanged
        // record.
        registry.Flush();
        Assert.True(holder.IsSaved);

        var before = GC.GetAllocatedBytesForCurrentThread();
        _ = holder.Data;
        registry.Flush();

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void AChangeInTheLastFrameIsSavedAtQuit()
    {
        // No step follows the change, so it can be written only while the runtime is being
        // disposed.
        using (var test = Start())
            Holder(test).Data.apples = 9;

        Assert.Equal(9, ApplesAtNextStart());
    }

    [Theory]
    [InlineData("", "", 4)]
    [InlineData("Bag2", "", 3)]
    [InlineData("Bag2 Bag1", "", 2)]
    [InlineData("Bag2 Bag1 Bag0", "", 0)]
    [InlineData("", "Bag2", 3)]
    [InlineData("Bag2", "Bag1", 2)]
    [InlineData("", "Registries", 4)]
    [InlineData("Registries Bag2", "", 3)]
    public void TheNewestSoundVersionLoads(string damaged, string deleted, int expected)
    {
        // Leaves 4 in slot 2, 3 in slot 1 and 2 in slot 0. With Bag2 damaged 3 loads, with Bag1
        // gone as well 2, and with none left the default 0.
        SaveInTurn(1, 2, 3, 4);
        var names = damaged.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Array.ForEach(names, _saves.Damage);
        File.Delete(_saves[deleted]);
        File.Delete(_saves.Folder["AppData/safe.journal"]);

        Assert.Equal(expected, ApplesAtNextStart());
        // The second start must find the same version and set nothing aside again, hence one file
        // for each damaged name.
        Assert.Equal(expected, ApplesAtNextStart());
        Assert.Equal(names.Length, _saves.SetAside.Length);
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("""{"keys":null}""")]
    [InlineData("""{"count":3}""")]
    public void AFileWithNoneOfTheRecordsFieldsGivesWayToTheOneBefore(string json)
    {
        using (var test = _saves.Start(project => project.BindDataHolder<RingHolder, Ring>()))
        {
            test.Runtime.Project.Resolve<RingHolder>().Data.keys = ["gate"];
            test.Step();
            test.Runtime.Project.Resolve<RingHolder>().Data.keys = ["gate", "attic"];
            test.Step();
            // The default went to slot 1 and the two changes to 2 and 0, so this overwrites the
            // newest version and leaves the single key in slot 2 to load.
            File.WriteAllBytes(_saves["Ring0"], test.Runtime.Project.Resolve<IRawDataParser>().FromJson(json));
        }

        using var next = _saves.Start(project => project.BindDataHolder<RingHolder, Ring>());

        Assert.Equal(["gate"], next.Runtime.Project.Resolve<RingHolder>().Data.keys);
        Assert.Single(_saves.SetAside);
    }

    [Fact]
    public void ARecordThatTheGameEmptiesStaysEmpty()
    {
        using (var test = _saves.Start(project => project.BindDataHolder<RingHolder, Ring>()))
        {
            test.Runtime.Project.Resolve<RingHolder>().Data.keys = ["gate"];
            test.Step();
            test.Runtime.Project.Resolve<RingHolder>().Data = default;
        }

        using var next = _saves.Start(project => project.BindDataHolder<RingHolder, Ring>());

        // Emptying the list is a real change. It must not be mistaken for a file without the
        // record's fields, which would bring the gate back.
        Assert.Empty(next.Runtime.Project.Resolve<RingHolder>().Data.keys!);
    }

    [Theory]
    [InlineData("Bag2", 0)]
    [InlineData("Bag0 Bag2", 0)]
    [InlineData("Bag0 Bag1 Bag2", 1)]
    [InlineData("Registries", 1)]
    public void AFolderInAFilesPlaceDoesNotEndTheSaving(string names, int setAside)
    {
        foreach (var name in names.Split(' '))
            Directory.CreateDirectory(_saves[name]);

        // While one Bag slot is free, saves go there and the folders stay. With all three taken,
        // one folder has to be set aside to make room.
        SaveInTurn(1, 2, 3, 4);

        Assert.Equal(4, ApplesAtNextStart());
        Assert.Equal(setAside, _saves.SetAside.Length);
    }

    [Fact]
    public void AFailedWriteIsNotTakenForASave()
    {
        SaveInTurn(1, 2, 3);
        // The counts 1, 2 and 3 went to slots 2, 0 and 1, so Bag2 is the next to be written.
        var obstacle = _saves.Obstruct("Bag2");
        SaveInTurn(4);
        Assert.Equal(3, ApplesAtNextStart());

        using var test = Start();
        for (var frame = 0; frame < 5; frame++)
        {
            Holder(test).Data.apples = 5;
            test.Step();
        }

        // Five frames fail to save, but the error is logged once and not in every frame.
        Assert.Single(test.Logged(LogKind.Error));
        obstacle.Delete();
        // Nothing changes after the obstacle is gone, so the holder must have kept the failed
        // write as pending and tried again.
        test.Run(2);
        Assert.True(Holder(test).IsSaved);
    }

    [Fact]
    public void ALockedFileIsKeptWhileTheGameGoesOnFromTheOneBefore()
    {
        SaveInTurn(1, 2, 3);
        var newest = File.ReadAllBytes(_saves["Bag1"]);
        // Slot 1 holds the newest version, 3. With it locked the game loads 2 from slot 0, and its
        // next save would fall on slot 1 again.
        var locked = _saves.Lock("Bag1");
        using var test = Start();
        locked.Dispose();
        Assert.Equal(2, Holder(test).Data.apples);

        Holder(test).Data.apples = 7;
        test.Step();

        // The file that could not be read is moved aside with its bytes unchanged instead of being
        // overwritten by the 7.
        Assert.Equal(newest, File.ReadAllBytes(Assert.Single(_saves.SetAside)));
    }

    [Fact]
    public void ARunThatCouldReadNothingWritesNothing()
    {
        SaveInTurn(1, 2, 3);
        using (_saves.Lock("Bag0"))
        using (_saves.Lock("Bag1"))
        using (_saves.Lock("Bag2"))
            SaveInTurn(100, 101, 102);

        Assert.Equal(3, ApplesAtNextStart());
    }

    [Fact]
    public void KillingTheProgramWhileItSavesLosesNothing() => Assert.Empty(KillExperiment.Faults(_saves.Folder.Path, kills: 6));

    private sealed class RingHolder(ILocalDataProvider files, IHoldersRegistry registry) : DataHolder<Ring>(files, registry)
    {
        /// <summary>
        /// The default is an empty list, not null, so a null list in a file can be told from a
        /// record that is merely empty.
        /// </summary>
        protected override Ring CreateDefault() => new() { keys = [] };
    }

    private sealed class Observer : IDataObserver<Bag>
    {
        public List<int> KeyCounts { get; } = [];

        public void Update(Bag data) => KeyCounts.Add(data.keys?.Count ?? 0);
    }
}
