/*
 * Holds the lock states of a level, keyed by uid.
 */
namespace Gloamvale.Game.Data.Records;

public struct LockSavedData
{
    public LockSavedDataElement[]? elements;
}

public struct LockSavedDataElement
{
    public string? uid;
    public bool isUnlocked;
}
