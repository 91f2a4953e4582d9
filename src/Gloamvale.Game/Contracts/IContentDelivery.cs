namespace Gloamvale.Game.Contracts;

/// <summary>Gets content onto the computer that wasn't installed with the game.</summary>
public interface IContentDelivery
{
    Task<bool> NeedsDownloadAsync(IEnumerable<string> keys);

    /// <param name="progressed">Hears how far it has come, from 0 to 1.</param>
    /// <returns>True when all that the keys need is there at the end.</returns>
    Task<bool> EnsurePacksForAsync(IEnumerable<string> keys, Action<float>? progressed);
}
