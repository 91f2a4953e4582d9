/*
 * The saved table of which slot is current, by record type and folder.
 */
namespace Gloamvale.Game.Data.Holders;

public struct Registries
{
    public List<RegistryUnit>? registry;
}

public struct RegistryUnit
{
    public int backupIndex;
    public string? type;
    public string? folder;
}
