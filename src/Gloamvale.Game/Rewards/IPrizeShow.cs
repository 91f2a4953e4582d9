using Gloamvale.Game.Contracts;


namespace Gloamvale.Game.Rewards;

/// <summary>Shows what the player has been given already.</summary>
public interface IPrizeShow
{
    /// <summary>Waits until nothing covers the scene, and ends when the player has seen all prizes.</summary>
    Task Show(IEnumerable<ProductPayout> prizes);
}
