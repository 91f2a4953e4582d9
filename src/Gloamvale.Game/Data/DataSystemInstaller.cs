using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data;

/// <summary>The save files and their registry. Installed first, so that it is disposed last and writes what the others left.</summary>
public sealed class DataSystemInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindFunction(services =>
        {
            var runtime = services.Resolve<Runtime>();
            return new StorageRoots(runtime.DataFolder, runtime.ContentFolder ?? AppContext.BaseDirectory);
        });
        container.Bind<SaveJournal>().As<IDisposable>();
        container.Bind<SaveReserve>();
        container.Bind<SaveTroubles>().AndInterfaces();
        container.Bind<DeviceId>();
        container.Bind<DataProtectionProvider>().AndInterfaces();
        container.BindInterfaces<LocalDataWriter>();
        container.BindInterfaces<CipherDataParser>();
        container.BindInterfaces<LocalDataProvider>();
        container.Bind<FilenameHashProvider>();
        container.Bind<RegistryHolder>().AndInterfaces();
    }
}
