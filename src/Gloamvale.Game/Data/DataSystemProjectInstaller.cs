/*
 * Binds the records that modules share, each together with its holder, and a few services that go
 * with them. Some holders are also bound to a contract, so that other code can reach them without
 * knowing the record behind them.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data;

/// <summary>The records that many modules share. A module with a record of its own binds its holder itself.</summary>
public sealed class DataSystemProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<ProtectedDataHolder, ProtectedData>();
        container.BindDataHolder<SettingsHolder, SettingsData>().As<IAudioSettingsHolder>();
        container.BindDataHolder<GlobalDataHolder, GlobalData>();
        // This holder and the next two also answer to IResetGameProgressEvent; the protected,
        // settings and global records above are not bound to it here.
        container.BindDataHolder<CommonDataHolder, CommonData>().As<IResetGameProgressEvent>();
        container.BindDataHolder<SessionDataHolder, SessionData>().As<IResetGameProgressEvent>();
        container.BindDataHolder<PlayerDataHolder, PlayerData>().As<IResetGameProgressEvent>();
        container.Bind<SaveComponentDataHolder>().Eager();
        container.Bind<DeviceIdHolder>();
        container.Bind<Settlement>();
    }
}
