using Gloamvale.Game.Contracts;


namespace Gloamvale.Game.Rewards;

/// <summary>Shows what the player has been given already.</summary>
public interface IPrizeShow
{
    /// <summary>Waits until nothing covers the scene, and ends when he has seen them all.</summary>
    Task Show(IEnumerable<ProductPayout> prizes);
}
