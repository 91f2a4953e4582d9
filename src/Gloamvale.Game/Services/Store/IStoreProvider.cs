/*
 * Lets other code poll whether the store has come up.
 */
namespace Gloamvale.Game.Services.Store;

public interface IStoreProvider
{
    bool IsInit { get; }
}
