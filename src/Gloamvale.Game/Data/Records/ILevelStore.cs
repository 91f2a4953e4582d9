using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Data.Records;

/// <summary>What a story game leaves behind in its levels. A new game of the mode begins without it.</summary>
public interface ILevelStore
{
    void Delete(DifficultyMode mode);
}
