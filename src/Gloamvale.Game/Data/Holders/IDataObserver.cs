/*
 * Hears of a record on attach, on detach and after each attempted save.
 */
namespace Gloamvale.Game.Data.Holders;

public interface IDataObserver<in T>
{
    void Update(T data);
}
