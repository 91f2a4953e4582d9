using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Store;

/// <summary>Stands in for the store, which has nothing to start yet.</summary>
public sealed class ReadyStore : IStoreProvider
{
    public bool IsInit => true;
}
