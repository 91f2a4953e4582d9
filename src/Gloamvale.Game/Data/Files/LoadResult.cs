namespace Gloamvale.Game.Data.Files;

public enum LoadResult
{
    Loaded,
    Missing,

    /// <summary>The file held no record and has been moved out of the save folder.</summary>
    Damaged,

    /// <summary>The disk refused to read the file, which may well be sound and is left where it is.</summary>
    Refused,
}
