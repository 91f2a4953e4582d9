using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins;

/// <summary>Completes the skins from the store whenever that comes up. The skins work without it meanwhile.</summary>
public sealed class BoughtSkinsRestorer(SkinsController skins, IStoreProvider store, Runtime runtime) : IInitializable
{
    public void Initialize() => Restore().Forget(runtime.Log);

    private async Task Restore()
    {
        await runtime.Scheduler.Until(() => store.IsInit);
        skins.CompleteFromStore(store);
    }
}
