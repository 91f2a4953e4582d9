/*
 * Receives a record by assignment, with a non-generic base so that observers of different records
 * fit in one list.
 */
namespace Gloamvale.Game.Core.Config;

public interface IBaseConfigObserver;

public interface IConfigObserver<in T> : IBaseConfigObserver
{
    T Config1 { set; }
}
