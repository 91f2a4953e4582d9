/*
 * Lets the registry save and clear a holder without knowing its record.
 */
namespace Gloamvale.Game.Data.Holders;

public interface IDataHolder : IDisposable
{
    string? Folder { get; }

    string TypeName { get; }

    void Save();

    void Clear();
}
