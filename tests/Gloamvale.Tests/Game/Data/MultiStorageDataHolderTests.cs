using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Data;

[MayLog("could not be loaded", "is denied", "AppData.damaged")]
public sealed class MultiStorageDataHolderTests : IDisposable
{
    private const string Ghost = "_ghost";

    private readonly SaveFiles _saves = new();

    public void Dispose() => _saves.Dispose();

    private void Run(Action<Store> play)
    {
        using var test = _saves.Start();
        play(test.Runtime.Project.Create<Store>());
    }

    [Fact]
    public void VariantsAreKeptApartAndWrittenOnlyWhenAsked()
    {
        Run(store =>
        {
            store.Put(null, 1);
            store.Put(Ghost, 2);
            store.Save(new Gems { count = 3 }, PathType.Persistent, Ghost, saveToFile: false);
            Assert.Equal(3, store.Count(Ghost));
            Assert.Contains("Persistent / _other", Assert.Throws<KeyNotFoundException>(() => store.Count("_other")).Message);
        });

        Run(store => Assert.Equal((1, 2), (store.Count(null), store.Count(Ghost))));
    }

    [Fact]
    public void ADamagedFileGivesWayToTheLastGoodOneButADeletedStoreStaysDeleted()
    {
        Run(store => Array.ForEach([1, 2], count => store.Put(Ghost, count)));
        _saves.Damage("Gems_ghost");
        Run(store =>
        {
            Assert.Equal(1, store.Count(Ghost));
            store.Put(Ghost, 3);
            store.Delete(PathType.Persistent, Ghost);
        });

        Run(store => Assert.Equal(-1, store.Count(Ghost)));
    }

    [Fact]
    public void NeitherAFullDiskNorALockedFileCostsWhatWasSaved()
    {
        Run(store => store.Put(null, 1));
        using (_saves.Lock("Gems"))
            Run(store => Array.ForEach([50, 51], count => store.Put(null, count)));
        _saves.Obstruct("Gems");
        Run(store => Array.ForEach([60, 61], count => store.Put(null, count)));

        Run(store => Assert.Equal(1, store.Count(null)));
    }

    [Fact]
    public void AFailedWriteIsMadeUpForAtQuit()
    {
        Run(store =>
        {
            var obstacle = _saves.Obstruct("Gems");
            store.Put(null, 7);
            obstacle.Delete();
        });

        Run(store => Assert.Equal(7, store.Count(null)));
    }

    [Fact]
    public void ADamagedFileThatCannotBeSetAsideDoesNotReplaceTheLastGoodOne()
    {
        Run(store => Array.ForEach([1, 2], count => store.Put(null, count)));
        File.WriteAllBytes(_saves["Gems"], [1]);
        _saves.Folder.Write(LocalDataProvider.DamagedFolder, "no room for a folder");
        _saves.Obstruct("Gems");
        Run(store => store.Put(null, 3));

        Run(store => Assert.Equal(1, store.Count(null)));
    }

    private sealed class Store(ILocalDataProvider files, FilenameHashProvider hashes) : MultiStorageDataHolder<Gems>(files, hashes)
    {
        public int Count(string? postfix) => Load(PathType.Persistent, postfix).count;

        public void Put(string? postfix, int count) => Save(new Gems { count = count }, PathType.Persistent, postfix, saveToFile: true);

        protected override Gems CreateDefault() => new() { count = -1 };

        protected override IEnumerable<DataStorageInfo> GetDataStorageInfos() => [new(null), new(Ghost)];
    }
}
