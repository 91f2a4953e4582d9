using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Holders;

/// <summary>Where one variant of a record is kept.</summary>
public readonly record struct DataStorageInfo(string? postfix, string? prefix = null, PathType pathType = PathType.Persistent);
